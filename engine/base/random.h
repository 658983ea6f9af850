/*
 * Draws every value from one shared engine, so the results depend on the order of the calls as
 * well as on the seed.
 */
#pragma once

#include <random>

#include "engine/base/vector.h"

namespace Engine {

// The game's one source of chance. The same seed gives the same game.
class Random {
public:
    static void Seed(unsigned seed) { engine_.seed(seed); }
    static int Range(int from, int below) {
        // The distribution includes both ends, hence the - 1: Range(0, 3) gives 0, 1 or 2. An
        // empty range gives its start.
        return from < below ? std::uniform_int_distribution(from, below - 1)(engine_) : from;
    }
    static float Range(float from, float to) { return from + (to - from) * Value(); }
    static float Value() { return std::uniform_real_distribution<float>()(engine_); }  // From 0 to 1.
    static Vector2 InsideUnitCircle() {
        // Points of the square are drawn until one lies in the circle, which spreads them evenly.
        for (;;)
            if (Vector2 point{Range(-1.0f, 1.0f), Range(-1.0f, 1.0f)}; point.Length() <= 1) return point;
    }
    static Vector3 InsideUnitSphere() {
        for (;;)
            if (Vector3 point{Range(-1.0f, 1.0f), Range(-1.0f, 1.0f), Range(-1.0f, 1.0f)};
                point.Length() <= 1)
                return point;
    }

private:
    static inline std::mt19937 engine_;
};

}  // namespace Engine
