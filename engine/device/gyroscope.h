#pragma once

#include "engine/base/vector.h"

namespace Engine {

// How the phone is turned in its player's hand. The settings say it, in the group "device", and a phone of
// which they say nothing lies still: {"gyroscope": {"attitude": [0, 0, 0, 1], "rate": [0, 0.5, 0]}}.
class Gyroscope {
public:
    static inline bool enabled = false;  // While it is off it tells of no movement.

    static Quaternion Attitude();   // In its own space, which is right-handed.
    static Vector3 RotationRate();  // Radians in a second, about each of its axes.
};

}  // namespace Engine
