#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "engine/draw/mesh.h"
#include "engine/draw/texture.h"

namespace Engine {

// Where the points of a surface come to lie on the screen.
struct Placement {
    Vector2 origin, right{1, 0}, up{0, 1};

    Vector2 operator()(Vector2 p) const { return origin + right * p.x + up * p.y; }
    // First the inner one, then this.
    Placement Around(const Placement& inner) const {
        return {(*this)(inner.origin), right * inner.right.x + up * inner.right.y,
                right * inner.up.x + up * inner.up.y};
    }
};

// All that one frame shows, from back to front: triangles in screen pixels, y upwards from the lower left.
class DrawList {
public:
    struct Batch {
        Ref<Texture> texture;  // None for plain colour.
        Rect clip;
        std::size_t firstIndex, indexCount;
    };

    void Clear();
    void Add(const Mesh& mesh, const Placement& place, const Ref<Texture>& texture, const Rect& clip,
             float alpha = 1);
    void Add(std::span<const Vertex> vertices, std::span<const std::uint32_t> triangles,
             const Ref<Texture>& texture, const Rect& clip);

    const std::vector<Vertex>& Vertices() const { return vertices_; }
    const std::vector<std::uint32_t>& Indices() const { return indices_; }
    const std::vector<Batch>& Batches() const { return batches_; }

private:
    void Join(const Ref<Texture>& texture, const Rect& clip, std::size_t indexCount);

    std::vector<Vertex> vertices_;
    std::vector<std::uint32_t> indices_;
    std::vector<Batch> batches_;
};

}  // namespace Engine
