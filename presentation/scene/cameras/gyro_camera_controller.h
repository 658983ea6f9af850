#pragma once

#include "engine/scene/component.h"

// Sees the scene as if through the phone. In the editor it is turned by hand.
class GyroCameraController : public Engine::Component {
public:
    bool IsDebug = false;
    Engine::Vector3 DebugRotation;  // Degrees.

    void OnStart() override;
    void OnFrame(float step) override;
    void Fields(auto& io) {
        io("IsDebug", IsDebug);
        io("DebugRotation", DebugRotation);
    }
};
