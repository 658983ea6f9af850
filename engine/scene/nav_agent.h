#pragma once

#include <vector>

#include "engine/scene/component.h"

namespace Engine {

// Walks its object over the ground, towards wherever it was sent.
class NavAgent : public Component {
public:
    float speed = 3.5f;  // In units a second.

    void Fields(auto& io) { io("speed", speed); }

    // As near to it as the ground leads. False when the object or the target isn't on any.
    bool SetDestination(Vector3 target);
    void Stop() { path_.clear(), velocity_ = {}; }
    bool Arrived() const { return path_.empty(); }
    Vector3 Velocity() const { return velocity_; }

    void OnFrame(float step) override;

private:
    std::vector<Vector3> path_;  // What is left of it, the next turn last.
    Vector3 velocity_;
};

}  // namespace Engine
