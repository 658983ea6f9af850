/*
 * Evaluates a curve by finding the keys around a time.
 */
#include "engine/scene/curve.h"

#include <algorithm>

namespace Engine {

float Curve::At(float time) const {
    if (keys.empty()) return 0;
    auto after = std::ranges::upper_bound(keys, time, {}, &Vector2::x);
    if (after == keys.begin()) return keys.front().y;
    if (after == keys.end()) return keys.back().y;
    Vector2 before = *std::prev(after);
    // after is strictly later than time, so the divisor is above 0 even where keys share a time.
    return Lerp(before.y, after->y, (time - before.x) / (after->x - before.x));
}

}  // namespace Engine
