#pragma once

#include "engine/scene/component.h"

// Drifts within its bounds as the phone is turned.
class RollCamera : public Engine::Component {
public:
    float maxX = 0, minX = 0, maxY = 0, minY = 0;
    float section = 0.3f;                         // How far it goes in a frame at most.
    bool isReverseX = false, isReverseY = false;  // Kept for scripts; they change nothing.

    void OnStartRoll();
    void OnStopRoll();

    void OnFrame(float step) override;
    void Fields(auto& io) {
        io("maxX", maxX);
        io("minX", minX);
        io("maxY", maxY);
        io("minY", minY);
        io("section", section);
        io("isReverseX", isReverseX);
        io("isReverseY", isReverseY);
    }

private:
    static float Tool(float origin, float max, float min);

    bool bRollCamera = false;
};
