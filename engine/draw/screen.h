#pragma once

#include "engine/base/vector.h"

namespace Engine {

// How large the game's picture is, in pixels. The window tells it, or who starts the game without one.
class Screen {
public:
    static Vector2 Size() { return size_; }
    static void SetSize(Vector2 size) { size_ = size; }
    static Rect Area() { return {0, 0, size_.x, size_.y}; }

private:
    static inline Vector2 size_{1334, 750};
};

}  // namespace Engine
