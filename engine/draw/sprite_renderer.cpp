/*
 * Turns a sprite into triangles in the world, either from the sprite's own outline or as a
 * rectangle. The shape must come in empty: corners are appended, but the triangles count them from
 * 0.
 */
#include "engine/draw/sprite_renderer.h"

namespace Engine {

void SpriteRenderer::FillAt(Shape& shape, const Transform& place) const {
    if (!sprite) return;
    shape.texture = sprite->texture;
    const Rect& area = sprite->area;
    auto add = [&](Vector2 corner) {  // In pixels from the sprite's lower left.
        // The pivot is the origin, so flipping mirrors around it. In an area of 200 x 100 with the
        // pivot in the middle and 100 pixels per unit, the corner (200, 100) lands at (1, 0.5), or
        // at (-1, 0.5) with flipX.
        Vector2 point = (corner - Vector2{area.width * sprite->pivot.x, area.height * sprite->pivot.y}) /
                        sprite->pixelsPerUnit;
        Vector3 at = place.ToWorld({flipX ? -point.x : point.x, flipY ? -point.y : point.y, 0});
        shape.vertices.push_back({{at.x, at.y}, color, Vector2{area.x, area.y} + corner, at.z});
    };
    if (sprite->vertices.empty()) {
        for (Vector2 corner : {Vector2{0, area.height}, {area.width, area.height}, {area.width, 0}, {0, 0}})
            add(corner);
        shape.triangles = {0, 1, 2, 0, 2, 3};
    } else {
        for (Vector2 corner : sprite->vertices) add(corner);
        shape.triangles.assign(sprite->triangles.begin(), sprite->triangles.end());
    }
}

}  // namespace Engine
