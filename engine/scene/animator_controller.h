#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/scene/animation_clip.h"

namespace Engine {

struct AnimatorState {
    std::string name;
    Ref<AnimationClip> clip;
    float speed = 1;

    void Fields(auto& io) {
        io("name", name);
        io("clip", clip);
        io("speed", speed);
    }
};

// Leads from one state to another by itself: when the parameter has the value, or, without a parameter, when
// the state's clip has run through. An empty `from` stands for every state.
struct AnimatorTransition {
    std::string from, to;
    std::string parameter;
    float value = 1;
    float seconds = 0;  // Of cross-fade.

    void Fields(auto& io) {
        io("from", from);
        io("to", to);
        io("parameter", parameter);
        io("value", value);
        io("seconds", seconds);
    }
};

// The states that an Animator can be in. The first one is where it begins.
class AnimatorController : public Asset {
public:
    // Errors name the controller and the place in it.
    static Ref<AnimatorController> Read(std::string_view text, const std::string& name,
                                        const AssetFinder& assets);

    std::vector<AnimatorState> states;
    std::map<std::string, float> parameters;  // With their first values; true is 1.
    std::vector<AnimatorTransition> transitions;

    void Fields(auto& io) {
        io("states", states);
        io("parameters", parameters);
        io("transitions", transitions);
    }

    std::vector<Ref<AnimationClip>> Clips() const;  // Each once.
    // Its clips are copies too, so that events can be added for one object alone.
    Ref<AnimatorController> CopyWithClips() const;
};

}  // namespace Engine
