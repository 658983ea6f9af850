/*
 * Turns angles into rotations and back, and eases a value towards a target. Euler and ToEuler rely
 * on the same order of axes, so a change to one needs its counterpart in the other.
 */
#include "engine/base/vector.h"

#include <numbers>

namespace Engine {
namespace {

constexpr float ToRadians = std::numbers::pi_v<float> / 180;

float Positive(float degrees) { return degrees < 0 ? degrees + 360 : degrees; }

}  // namespace

Quaternion Quaternion::AngleAxis(float degrees, Vector3 axis) {
    float half = degrees * ToRadians / 2;
    Vector3 v = axis.Normalized() * std::sin(half);
    return {v.x, v.y, v.z, std::cos(half)};
}

Quaternion Quaternion::Euler(Vector3 degrees) {
    return AngleAxis(degrees.y, {0, 1, 0}) * AngleAxis(degrees.x, {1, 0, 0}) *
           AngleAxis(degrees.z, {0, 0, 1});
}

Vector3 Quaternion::ToEuler() const {
    // Rounding can push this just past 1, where asin would give NaN.
    float sinX = std::clamp(2 * (w * x - y * z), -1.0f, 1.0f);
    Vector3 radians;
    radians.x = std::asin(sinX);
    // z stays 0 here, and y takes the whole turn.
    if (std::abs(sinX) > 0.99999f) {  // Straight up or down: y and z turn about the same axis.
        radians.y = std::atan2(2 * (w * y - x * z), 1 - 2 * (y * y + z * z));
    } else {
        radians.y = std::atan2(2 * (x * z + w * y), 1 - 2 * (x * x + y * y));
        radians.z = std::atan2(2 * (x * y + w * z), 1 - 2 * (x * x + z * z));
    }
    Vector3 degrees = radians / ToRadians;
    return {Positive(degrees.x), Positive(degrees.y), Positive(degrees.z)};
}

float SmoothDamp(float current, float target, float& velocity, float seconds, float step) {
    float speed = 2 / std::max(0.0001f, seconds), x = speed * step;
    // Approximates exp(-x).
    float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
    float distance = current - target, push = (velocity + speed * distance) * step;
    velocity = (velocity - speed * push) * decay;
    float result = target + (distance + push) * decay;
    // Both comparisons agree once the step has gone too far, as from 8 to 10.2 with the target at
    // 10. The velocity is dropped too, or the next step would carry on beyond.
    if ((target > current) == (result > target)) {
        velocity = 0;
        return target;
    }
    return result;
}

}  // namespace Engine
