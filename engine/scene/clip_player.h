#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/clip_playback.h"

namespace Engine {

// Plays clips by name on its object and everything below it. Several run together; where two move the same
// number, the one that was started last wins.
class ClipPlayer : public Component {
public:
    std::map<std::string, Ref<AnimationClip>> clips;
    std::string playAtStart;  // The name of a clip.

    void Fields(auto& io) {
        io("clips", clips);
        io("playAtStart", playAtStart);
    }
    static void Operations(auto& list) { list("Play", &ClipPlayer::Play); }

    // Replaces the one of that name, which stops.
    void AddClip(const std::string& name, Ref<AnimationClip> clip);
    void Play(const std::string& name);  // From its beginning.
    void Stop(const std::string& name);
    void Stop() { playing_.clear(); }
    bool IsPlaying(const std::string& name) const;

    void OnEnabled() override;
    void OnStart() override;

private:
    struct Playing {
        std::string name;
        std::shared_ptr<ClipPlayback> playback;
    };

    void Begin();
    bool Advance(float step);

    std::vector<Playing> playing_;
    bool animating_ = false;
};

}  // namespace Engine
