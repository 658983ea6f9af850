#pragma once

#include "engine/base/delegate.h"
#include "engine/draw/texture.h"

namespace Engine {

// How large the game's picture is, in pixels. The window tells it, or who starts the game without one.
class Screen {
public:
    static Vector2 Size() { return size_; }
    static void SetSize(Vector2 size) { size_ = size; }
    static Rect Area() { return {0, 0, size_.x, size_.y}; }

    // The frame's picture as it stands. Whoever paints it fills this in.
    static inline Delegate<Ref<Texture>()> picture;

private:
    static inline Vector2 size_{1334, 750};
};

}  // namespace Engine
