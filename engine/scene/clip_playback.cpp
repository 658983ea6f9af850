/*
 * Plays one clip over a scene object: it writes curve values into float fields and calls the
 * object's operations at the clip's events. Time moves only in Advance, while Show and TellEvents
 * read it, so a frame advances first. Show binds before its first write and again after Rebind,
 * turning the names in the curves into plain float pointers. These point into components, the
 * object's transform or the angles in turns_.
 */
#include "engine/scene/clip_playback.h"

#include <algorithm>
#include <cmath>

#include "engine/base/log.h"

namespace Engine {

// told_ starts a hair below time_, because TellEvents takes only events later than told_ and would
// otherwise miss one right at the start.
ClipPlayback::ClipPlayback(SceneObject& object, Ref<AnimationClip> clip, float start)
    : object_(object), clip_(std::move(clip)), time_(start), told_(std::nextafter(time_, -1)) {}

void ClipPlayback::Advance(float step) {
    if (std::exchange(started_, true)) time_ += step;
}

// Without a clip or a length the answer is 1, so Over holds at once unless the clip loops.
float ClipPlayback::NormalizedTime() const {
    float length = clip_ ? clip_->Length() : 0;
    return length > 0 ? static_cast<float>(time_ / length) : 1;
}

void ClipPlayback::Show(float weight) {
    if (!clip_) return;
    if (!std::exchange(bound_, true)) Bind();
    float length = clip_->Length();
    float time = clip_->loop && length > 0 ? static_cast<float>(std::fmod(time_, length))
                                           : static_cast<float>(std::min<double>(time_, length));
    for (const Target& target : targets_) {
        // The number lies inside the owner, so it must not be touched once the owner is empty. The
        // list of curves may also have become shorter since Bind.
        if (!target.owner || target.curve >= clip_->curves.size()) continue;
        float value = Lerp(*target.number, clip_->curves[target.curve].keys.At(time), weight);
        if (std::exchange(*target.number, value) != value && target.component) target.component->OnAnimated();
    }
    // Angles are set in one go, after the curves for x, y and z have written their parts.
    for (const Turn& turn : turns_)
        if (turn.object) turn.object->transform.SetLocalAngles(turn.angles);
}

void ClipPlayback::TellEvents() {
    if (!clip_ || !object_) return;
    std::vector<ClipEvent> due;
    double length = clip_->loop ? clip_->Length() : 0;
    auto round = [&](double time) { return length > 0 ? std::max(0.0, std::floor(time / length)) : 0; };
    constexpr double mostRounds = 1000;  // A clip may be so short that a frame never got to their end.
    const double last = round(time_);
    // With a length of 2, told_ at 1.5 and time_ at 4.5 this visits rounds 0, 1 and 2. An event at
    // 1 falls on 1, 3 and 5, and only 3 is due. A clip that doesn't loop has length 0 here and
    // gets a single pass.
    for (double before = std::min(mostRounds, last - round(told_)); before >= 0; --before)
        for (const ClipEvent& event : clip_->Events())
            if (double at = (last - before) * length + event.time; at > told_ && at <= time_)
                due.push_back(event);
    told_ = time_;

    // Each call may change or destroy anything, this run of the clip too.
    Ref<SceneObject> object = object_;
    for (const ClipEvent& event : due) {
        try {
            if (object && !object->Send(event.operation, event.text))
                Log::Warning(object->Name() + " has no operation " + event.operation);
        } catch (...) {
            Log::Exception(std::current_exception());
        }
    }
}

void ClipPlayback::Bind() {
    targets_.clear();
    turns_.clear();
    for (std::size_t i = 0; i < clip_->curves.size(); ++i) {
        const std::string& path = clip_->curves[i].path;
        if (auto object = path.empty() ? object_ : object_->Child(path)) Bind(i, *object);
    }
}

void ClipPlayback::Bind(std::size_t curve, SceneObject& object) {
    const ClipCurve& told = clip_->curves[curve];
    if (told.component == "Transform") {
        if (float* number = FindInPlace(object, told.field))
            return targets_.push_back({Ref<Object>(object), nullptr, number, curve});
    }
    for (const auto& component : object.GetAll<Component>()) {
        if (component->ClassName() != told.component) continue;
        if (float* number = component->Class().Number(*component, told.field))
            return targets_.push_back({Ref<Object>(*component), component.Get(), number, curve});
    }
    Log::Warning(clip_->name + " moves " + told.component + '.' + told.field + ", which " + object.Name() +
                 " doesn't have");
}

float* ClipPlayback::FindInPlace(SceneObject& object, std::string_view field) {
    auto turn = std::ranges::find(turns_, Ref<SceneObject>(object), &Turn::object);
    // Only an animated rotation gets a turn, so Show leaves other rotations alone. There is one
    // for each object, shared by its curves, and growth at the end of a deque keeps the pointers
    // into it valid.
    if (field.starts_with("rotation") && turn == turns_.end())
        turn = turns_.insert(turns_.end(), {object, object.transform.LocalAngles()});
    Detail::NumberFinder finder{field};
    finder("position", object.transform.localPosition);
    finder("scale", object.transform.localScale);
    if (turn != turns_.end()) finder("rotation", turn->angles);
    return finder.found;
}

}  // namespace Engine
