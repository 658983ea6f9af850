#pragma once

namespace Engine {

// Where something stands in a larger area; row by row.
enum class Alignment {
    UpperLeft,
    UpperCenter,
    UpperRight,
    MiddleLeft,
    MiddleCenter,
    MiddleRight,
    LowerLeft,
    LowerCenter,
    LowerRight
};

}  // namespace Engine
