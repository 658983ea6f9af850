#pragma once

#include "engine/device/gyroscope.h"

// The turn of a camera that sees the scene as if through the phone. The phone lies flat when it isn't turned,
// and the camera then looks down.
inline Engine::Quaternion ThroughThePhone() {
    Engine::Quaternion q = Engine::Gyroscope::Attitude();
    const Engine::Quaternion converted{q.x, q.y, -q.z, -q.w};  // Into the scene's left-handed space.
    return Engine::Quaternion::AngleAxis(90, {1, 0, 0}) * converted;
}
