#pragma once

#include <array>
#include <vector>

#include "engine/base/vector.h"

namespace Engine {

struct Vertex {
    Vector2 position;
    Color color;
    Vector2 texturePoint;  // In pixels of the texture.
    float depth = 0;       // The third part of a position in the world.
    float pixelSize = 0;   // Of the texture around a quad that stretches or squeezes its part of it.
};

// A surface of quads. Each owns four vertices in a row: top left, top right, bottom right, bottom left.
class Mesh {
public:
    std::vector<Vertex> vertices;

    void Clear() { vertices.clear(); }
    void AddQuad(const std::array<Vertex, 4>& corners) {
        vertices.insert(vertices.end(), corners.begin(), corners.end());
    }
    void AddRectangle(const Rect& place, const Rect& texturePart, Color color) {
        const Rect &p = place, &t = texturePart;
        AddQuad({{{{p.x, p.Top()}, color, {t.x, t.Top()}},
                  {{p.Right(), p.Top()}, color, {t.Right(), t.Top()}},
                  {{p.Right(), p.y}, color, {t.Right(), t.y}},
                  {{p.x, p.y}, color, {t.x, t.y}}}});
    }
};

}  // namespace Engine
