/*
 * Keeps a list of running playbacks and drives them from one frame callback, Advance. Play puts a
 * clip at the end of the list and Begin registers the callback if none is active. Advance gives it
 * up when nothing is left to play or the component stops running; the list stays, so OnEnabled can
 * carry on from there.
 */
#include "engine/scene/clip_player.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/scene/animation_phase.h"

namespace Engine {

void ClipPlayer::AddClip(const std::string& name, Ref<AnimationClip> clip) {
    Stop(name);
    clips[name] = std::move(clip);
}

void ClipPlayer::Play(const std::string& name) {
    auto found = clips.find(name);
    if (found == clips.end() || !found->second)
        return Log::Warning(Owner().Name() + " has no clip \"" + name + '"');
    // Keeps a name in the list at most once, and moves a restarted clip to the end, where it is
    // shown last.
    Stop(name);
    playing_.push_back({name, std::make_shared<ClipPlayback>(Owner(), found->second)});
    Begin();
}

void ClipPlayer::Stop(const std::string& name) {
    std::erase_if(playing_, [&](const Playing& playing) { return playing.name == name; });
}

bool ClipPlayer::IsPlaying(const std::string& name) const {
    return std::ranges::count(playing_, name, &Playing::name) > 0;
}

void ClipPlayer::OnEnabled() {
    if (!playing_.empty()) Begin();
}

void ClipPlayer::OnStart() {
    if (!playAtStart.empty()) Play(playAtStart);
}

void ClipPlayer::Begin() {
    if (Running() && !std::exchange(animating_, true)) Animate({this, &ClipPlayer::Advance});
}

bool ClipPlayer::Advance(float step) {
    if (Running()) {
        for (const auto& [name, playback] : playing_) {
            playback->Advance(step);
            playback->Show();
        }
        // An event may start or stop clips.
        auto shown = playing_;
        // Finished clips leave before their last events are told, so an event can play the same
        // clip again without losing the new run. animating_ is still true then, which keeps Begin
        // from registering twice.
        std::erase_if(playing_, [](const Playing& playing) { return playing.playback->Over(); });
        for (const auto& [name, playback] : shown) playback->TellEvents();
    }
    return animating_ = Running() && !playing_.empty();
}

}  // namespace Engine
