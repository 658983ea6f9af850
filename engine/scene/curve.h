#pragma once

#include <vector>

#include "engine/base/fields.h"

namespace Engine {

// A number that changes over time: straight lines between its keys, and level outside them. In data files it
// is the list of its keys, [[0, 1], [0.5, 0]].
struct Curve {
    std::vector<Vector2> keys;  // x is the time and y the value; in the order of time.

    static Curve Line(float from, float to, float seconds) { return {{{0, from}, {seconds, to}}}; }

    float At(float time) const;
    float Length() const { return keys.empty() ? 0 : keys.back().x; }
    bool operator==(const Curve&) const = default;
};

template <>
struct FieldValue<Curve> {
    static void Read(const Json& from, Curve& to) { ReadValue(from, to.keys); }
    static Json Write(const Curve& curve) { return WriteValue(curve.keys); }
};

}  // namespace Engine
