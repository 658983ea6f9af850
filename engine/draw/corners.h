#pragma once

#include <vector>

#include "engine/draw/draw_list.h"

namespace Engine {

// A vertex as the graphics device gets it.
struct Corner {
    Vector3 position;
    Vector2 texturePoint;  // From 0 to 1.
    std::uint32_t color;   // Multiplied by its alpha.
    Vector4 part;    // Of the texture, from its lower left to its upper right: nothing beyond it may show.
    float halvings;  // Of the texture, before it shows.
};

// The first pixel whose centre lies beyond the edge, or next to nothing before it: the characters of a text
// that stands between two pixels all go the same way.
int FirstPixel(float edge);

class Corners {
public:
    const std::vector<Corner>& Of(const DrawList& list);
    // Whether it shows a texture smaller than it is.
    bool Shrunk(std::size_t batch) const { return shrunk_[batch]; }

private:
    bool Add(const DrawList& list, const DrawList::Batch& batch);

    std::vector<Corner> corners_;
    std::vector<bool> shrunk_;
};

}  // namespace Engine
