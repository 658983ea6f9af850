/*
 * Plays the states of a controller on one object, with cross-fades and transitions between them.
 * Once switched on, Advance runs in every animation phase: it follows a transition if one applies,
 * moves and shows the current clip, blends the next one over it, and only then tells their events.
 * `current_` is the state shown; `next_` has a playback only while a fade lasts. Play, transitions
 * and SetController all change states through CrossFade.
 */
#include "engine/scene/animator.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/scene/animation_phase.h"

namespace Engine {

// FNV-1a in 32 bits. The bytes are taken as unsigned so that those above 127 aren't sign-extended,
// and the result may be negative.
int Animator::Hash(std::string_view name) {
    std::uint32_t hash = 2166136261u;
    for (unsigned char c : name) hash = (hash ^ c) * 16777619u;
    return static_cast<int>(hash);
}

AnimatorStateInfo Animator::Info(const Active& active) {
    if (!active.playback) return {};
    return {active.state.name, Hash(active.state.name), active.playback->NormalizedTime()};
}

// Starts the controller that came in through the fields.
void Animator::OnCreated() { SetController(controller_); }

void Animator::SetController(Ref<AnimatorController> controller) {
    controller_ = std::move(controller);
    current_ = next_ = {};
    // A copy, so that SetParameter changes this animator alone.
    parameters_ = controller_ ? controller_->parameters : decltype(parameters_)();
    if (controller_ && !controller_->states.empty()) Play(controller_->states.front().name);
}

void Animator::CrossFade(const std::string& name, float seconds, std::optional<float> start) {
    if (!controller_) return;
    auto found = std::ranges::find(controller_->states, name, &AnimatorState::name);
    if (found == controller_->states.end())
        return Log::Warning(Owner().Name() + " has no animation state \"" + name + '"');
    // During a fade its destination counts as the running state, so asking for that one again
    // doesn't disturb the fade.
    const Active& goal = next_.playback ? next_ : current_;
    if (!start && goal.playback && goal.state.name == name) return;

    float length = found->clip ? found->clip->Length() : 0;
    // Turns the normalized start into seconds: 0.5 in a clip of 2 seconds starts at 1.
    Active active{*found, std::make_shared<ClipPlayback>(Owner(), found->clip, start.value_or(0) * length)};
    // A fade under way is cut short: its destination becomes the state from which the new one
    // fades.
    if (next_.playback) current_ = std::exchange(next_, {});
    // Only a positive length gets in here, so Advance can divide by it.
    if (seconds > 0 && current_.playback) {
        next_ = std::move(active);
        fadeTime_ = 0;
        fadeLength_ = seconds;
    } else {
        current_ = std::move(active);
    }
}

bool Animator::HasParameter(int hash) const {
    return std::ranges::any_of(parameters_, [&](const auto& entry) { return Hash(entry.first) == hash; });
}

float Animator::Parameter(const std::string& name) const {
    auto found = parameters_.find(name);
    return found == parameters_.end() ? 0 : found->second;
}

void Animator::SetParameter(const std::string& name, float value) {
    auto found = parameters_.find(name);
    if (found != parameters_.end())
        found->second = value;
    else if (controller_)
        Log::Warning(Owner().Name() + " has no animation parameter \"" + name + '"');
}

void Animator::Rebind() {
    for (const Active* active : {&current_, &next_})
        if (active->playback) active->playback->Rebind();
}

void Animator::OnEnabled() {
    // The flag prevents a second registration when it is switched off and on again between two
    // frames.
    if (!std::exchange(animating_, true)) Animate({this, &Animator::Advance}, pace);
}

bool Animator::Advance(float step) {
    // Switched off, it answers false and leaves the phase; OnEnabled registers it again. Without a
    // state it stays registered and waits.
    animating_ = Running();
    if (!animating_ || !current_.playback) return animating_;
    // Before advancing, so that a state entered now is shown in this same frame.
    FollowTransitions();
    step *= speed;
    current_.playback->Advance(step * current_.state.speed);
    current_.playback->Show();
    // These copies keep both playbacks alive when the fade ends or an event changes the state
    // below.
    auto before = current_.playback, after = next_.playback;
    if (after) {
        fadeTime_ += step;
        after->Advance(step * next_.state.speed);
        after->Show(fadeTime_ / fadeLength_);
        // The weight has reached 1, so the next state takes over in this frame.
        if (fadeTime_ >= fadeLength_) current_ = std::exchange(next_, {});
    }
    // An event may lead to another state.
    before->TellEvents();
    if (after) after->TellEvents();
    return true;
}

void Animator::FollowTransitions() {
    // A running fade is never interrupted by a transition. Otherwise the first one in the
    // controller's order that applies wins.
    if (next_.playback || !controller_) return;
    auto found = std::ranges::find_if(controller_->transitions,
                                      [this](const auto& transition) { return Applies(transition); });
    if (found != controller_->transitions.end()) CrossFade(found->to, found->seconds);
}

bool Animator::Applies(const AnimatorTransition& transition) const {
    // Keeps a transition with an empty `from` from leading a state to itself.
    if (transition.to == current_.state.name) return false;
    if (!transition.from.empty() && transition.from != current_.state.name) return false;
    // Needs a current playback, which Advance has checked before it comes here.
    return transition.parameter.empty() ? current_.playback->NormalizedTime() >= 1
                                        : Parameter(transition.parameter) == transition.value;
}

}  // namespace Engine
