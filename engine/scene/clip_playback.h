#pragma once

#include <deque>
#include <vector>

#include "engine/scene/animation_clip.h"
#include "engine/scene/scene_object.h"

namespace Engine {

// One run of a clip over an object.
class ClipPlayback {
public:
    ClipPlayback(SceneObject& object, Ref<AnimationClip> clip, float start = 0);

    void Advance(float step);  // The first step shows the start and doesn't count.
    double Time() const { return time_; }
    // How often the clip has run through, with the part of the current round.
    float NormalizedTime() const;
    bool Over() const { return !(clip_ && clip_->loop) && NormalizedTime() >= 1; }

    // Weighs the clip's values against what stands in the fields.
    void Show(float weight = 1);
    // Calls the operations that the clip passed since the last time.
    void TellEvents();
    // Looks its targets up again, because children came or went.
    void Rebind() { bound_ = false; }

private:
    struct Target {
        Ref<Object> owner;
        Component* component;  // None for the object's own place.
        float* number;
        std::size_t curve;
    };
    struct Turn {
        Ref<SceneObject> object;
        Vector3 angles;
    };

    void Bind();
    void Bind(std::size_t curve, SceneObject& object);
    float* FindInPlace(SceneObject& object, std::string_view field);

    Ref<SceneObject> object_;
    Ref<AnimationClip> clip_;
    std::vector<Target> targets_;
    std::deque<Turn> turns_;  // Rotations are animated as angles; others point into these.
    double time_, told_;
    bool bound_ = false, started_ = false;
};

}  // namespace Engine
