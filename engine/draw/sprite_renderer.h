/*
 * Adds a sprite, its tint and its mirroring to a renderer. Fill passes the object's own place to
 * FillAt, and derived classes can pass another one instead.
 */
#pragma once

#include "engine/draw/renderer.h"

namespace Engine {

// A sprite that stands in the scene.
class SpriteRenderer : public Renderer {
public:
    Ref<Engine::Sprite> sprite;
    Color color;
    bool flipX = false, flipY = false;

    void Fill(Shape& shape) const override { FillAt(shape, Place()); }

    void Fields(auto& io) {
        io("sprite", sprite);
        io("color", color);
        io("flipX", flipX);
        io("flipY", flipY);
        Renderer::Fields(io);
    }

protected:
    void FillAt(Shape& shape, const Transform& place) const;
};

}  // namespace Engine
