#pragma once

#include <string>
#include <vector>

#include "engine/scene/curve.h"
#include "engine/scene/template.h"

namespace Engine {

// Moves one number of one component: `path` leads from the animated object to a child, "" to itself. The
// component "Transform" stands for the object's own "position", "rotation" and "scale".
struct ClipCurve {
    std::string path, component, field;
    Curve keys;

    void Fields(auto& io) {
        io("path", path);
        io("component", component);
        io("field", field);
        io("keys", keys);
    }
};

// Calls an operation of the animated object when the clip gets there.
struct ClipEvent {
    float time = 0;
    std::string operation, text;

    void Fields(auto& io) {
        io("time", time);
        io("operation", operation);
        io("text", text);
    }
};

class AnimationClip : public Asset {
public:
    // Errors name the clip and the place in it.
    static Ref<AnimationClip> Read(std::string_view text, const std::string& name, const AssetFinder& = {});
    Ref<AnimationClip> Copy() const;

    bool loop = false;
    std::vector<ClipCurve> curves;

    float Length() const;  // That of its longest curve, unless it is told to be longer.
    void SetLength(float seconds) { length_ = seconds; }

    void AddEvent(ClipEvent event);
    const std::vector<ClipEvent>& Events() const { return events_; }  // In the order of time.

    void Fields(auto& io) {
        io("loop", loop);
        io("length", length_);
        io("curves", curves);
        io("events", events_);
    }

private:
    float length_ = 0;
    std::vector<ClipEvent> events_;
};

}  // namespace Engine
