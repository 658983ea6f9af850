/*
 * Bends a progress from 0 to 1 along one of a few curves. Only the slow start of each is stored;
 * Eased mirrors it for the other ways.
 */
#include "engine/scene/ease.h"

#include <cmath>
#include <iterator>
#include <numbers>

namespace Engine {
namespace {

using Shape = float (*)(float);

// Each of them as it starts; the other ways are its mirror images.
constexpr Shape shapes[] = {
    [](float t) { return 1 - std::cos(t * std::numbers::pi_v<float> / 2); },
    [](float t) { return t * t; },
    [](float t) { return t * t * t; },
    [](float t) { return t * t * t * t; },
    [](float t) { return 1 - std::sqrt(1 - t * t); },
    [](float t) { return t * t * (2.70158f * t - 1.70158f); },
};

}  // namespace

float Eased(Ease ease, float progress) {
    // Relies on the enum listing In, Out and InOut for each shape, in the order of the table.
    // InOutQuad is 6, so number is 5: shape 1, way 2. Progress 0.25 then gives 0.125, and 0.75
    // gives 0.875. Linear gives -1 and passes through.
    int number = static_cast<int>(ease) - 1;
    if (number < 0 || number >= 3 * static_cast<int>(std::size(shapes))) return progress;
    Shape in = shapes[number / 3];
    auto out = [in](float t) { return 1 - in(1 - t); };
    if (number % 3 == 0) return in(progress);
    if (number % 3 == 1) return out(progress);
    return progress < 0.5f ? in(2 * progress) / 2 : 0.5f + out(2 * progress - 1) / 2;
}

}  // namespace Engine
