#pragma once

#include <map>

#include "engine/scene/clip_playback.h"
#include "engine/scene/timeline_asset.h"

namespace Engine {

// Plays a timeline. A track animates the object that is bound to it; what its clips move they move after all
// other animations.
class TimelineDirector : public Component {
public:
    float initialTime = 0;  // Where it begins.
    bool playAtStart = false;

    const Ref<TimelineAsset>& Asset() const { return asset_; }
    void SetAsset(Ref<TimelineAsset> asset);  // The one before stops.

    // By the place of the track in the asset. Another asset begins without any.
    Ref<Component> Binding(std::size_t track) const;
    void SetBinding(std::size_t track, Ref<Component> bound);

    void Play();  // From where it paused, or from the beginning.
    void Pause();
    void Stop();
    bool IsPlaying() const { return state_ == State::Playing; }
    float Time() const { return time_; }

    void Fields(auto& io) {
        io("asset", asset_);
        io("initialTime", initialTime);
        io("playAtStart", playAtStart);
    }
    static void Operations(auto& list) {
        list("Play", &TimelineDirector::Play);
        list("Pause", &TimelineDirector::Pause);
        list("Stop", &TimelineDirector::Stop);
    }
    void OnStart() override {
        if (playAtStart) Play();
    }
    void OnLateFrame(float step) override;
    void OnDisabled() override { Stop(); }

private:
    enum class State { Stopped, Paused, Playing };
    struct Run;  // Of one clip.
    using Runs = std::vector<std::shared_ptr<Run>>;

    void Start();
    void Advance(Run& run, const FrameInfo& frame);
    static void TellRunning(const Runs& runs, State state);

    Ref<TimelineAsset> asset_;
    std::map<std::size_t, Ref<Component>> bindings_;
    Runs runs_;
    State state_ = State::Stopped;
    bool fresh_ = false;  // Its first frame shows the beginning.
    float time_ = 0;
};

}  // namespace Engine
