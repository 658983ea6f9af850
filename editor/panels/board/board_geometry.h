#pragma once

#include "editor/level/coord.h"

namespace LevelEditor {

// The middle of the cells from one corner to the other, on a board whose cells have that size.
inline Engine::Vector2 MiddleOf(Coord first, Coord last, float size) {
    return Engine::Vector2{static_cast<float>(first.x + last.x + 1),
                           static_cast<float>(first.y + last.y + 1)} *
           (size / 2);
}

// How large the cells from the lower left to the upper right corner are together.
inline Engine::Vector2 ExtentOf(Coord first, Coord last, float size) {
    return Engine::Vector2{static_cast<float>(last.x - first.x + 1),
                           static_cast<float>(last.y - first.y + 1)} *
           size;
}

inline Coord Neighbour(Coord cell, Side side) {
    switch (side) {
        case Side::Top:
            return cell + Coord{0, 1};
        case Side::Bottom:
            return cell + Coord{0, -1};
        case Side::Right:
            return cell + Coord{1, 0};
        case Side::Left:
            return cell + Coord{-1, 0};
        default:
            return noCell;
    }
}

}  // namespace LevelEditor
