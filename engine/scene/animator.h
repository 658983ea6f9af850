#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/scene/animator_controller.h"
#include "engine/scene/clip_playback.h"
#include "engine/scene/pace.h"

namespace Engine {

struct AnimatorStateInfo {
    std::string name;
    int hash = 0;              // Animator::Hash of the name; 0 without a state.
    float normalizedTime = 0;  // Whole rounds and the part of the current one.
};

// Keeps its object in one state of a controller after the other, each with its clip. Without a controller it
// does nothing.
class Animator : public Component {
public:
    float speed = 1;
    Pace pace = Pace::Game;  // To be chosen before it is switched on.

    void Fields(auto& io) {
        io("controller", controller_);
        io("speed", speed);
        io("pace", pace);
    }
    static void Operations(auto& list) {
        list("Play", static_cast<void (Animator::*)(const std::string&)>(&Animator::Play));
    }

    const Ref<AnimatorController>& Controller() const { return controller_; }
    void SetController(Ref<AnimatorController> controller);  // Begins with its first state.

    // The state that it is in already goes on from where it is, unless `start` tells a normalized time.
    void Play(const std::string& state) { CrossFade(state, 0); }
    void CrossFade(const std::string& state, float seconds, std::optional<float> start = std::nullopt);
    AnimatorStateInfo CurrentState() const { return Info(current_); }
    AnimatorStateInfo NextState() const { return Info(next_); }  // While a cross-fade lasts.

    bool HasParameter(const std::string& name) const { return parameters_.contains(name); }
    bool HasParameter(int hash) const;
    float Parameter(const std::string& name) const;
    void SetParameter(const std::string& name, float value);

    // Finds the objects that its clips move again, because children came or went.
    void Rebind();

    static int Hash(std::string_view name);

    void OnCreated() override;
    void OnEnabled() override;

private:
    // A state and the run of its clip.
    struct Active {
        AnimatorState state;
        std::shared_ptr<ClipPlayback> playback;
    };

    static AnimatorStateInfo Info(const Active& active);
    bool Advance(float step);
    void FollowTransitions();
    bool Applies(const AnimatorTransition& transition) const;

    Ref<AnimatorController> controller_;
    std::map<std::string, float> parameters_;
    Active current_, next_;
    float fadeTime_ = 0, fadeLength_ = 0;
    bool animating_ = false;
};

}  // namespace Engine
