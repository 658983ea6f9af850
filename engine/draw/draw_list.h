#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "engine/draw/material.h"
#include "engine/draw/mesh.h"
#include "engine/draw/render_texture.h"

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

// All that one frame shows, from back to front: triangles in pixels of their target, y upwards from the lower
// left. The target is the screen until another begins.
class DrawList {
public:
    // What a material adds to the triangles that it lies on.
    struct Look {
        std::shared_ptr<const Material::State> material, global;
        int pass = 0;
        float pixelsPerUnit = 1;
        std::optional<Matrix> toTarget;  // For corners that aren't pixels.
        bool replaces = false;           // What lay there before doesn't shine through.
        float time = 0;                  // Only for shaders that look at it.
        bool operator==(const Look&) const = default;
    };
    struct Batch {
        Ref<Texture> texture;  // None for plain colour.
        Rect clip;
        std::size_t firstIndex, indexCount;
        std::shared_ptr<const Look> look;  // None without a material.
    };
    struct Pass {
        Ref<RenderTexture> target;  // None for the screen.
        std::optional<Color> background;
        std::size_t firstBatch = 0;
    };

    void Clear();

    // What follows is drawn there. Without a background it lies over what is there already.
    void Begin(const Ref<RenderTexture>& target, std::optional<Color> background = {});
    const Ref<RenderTexture>& Target() const { return passes_.back().target; }

    void Add(const Mesh& mesh, const Placement& place, const Ref<Texture>& texture, const Rect& clip,
             float alpha = 1, const Ref<Material>& material = nullptr, float pixelsPerUnit = 1);
    void Add(std::span<const Vertex> vertices, std::span<const std::uint32_t> triangles,
             const Ref<Texture>& texture, const Rect& clip, const Ref<Material>& material = nullptr);
    // The matrix leads to the target, which reaches from (-1, -1) to (1, 1).
    void Add(std::span<const Vertex> vertices, std::span<const std::uint32_t> triangles,
             const Ref<Texture>& texture, const Matrix& toTarget, const Ref<Material>& material,
             int pass = 0);
    // Fills the second picture with the first one as the material shows it. It is the target from then on.
    void Copy(const Ref<Texture>& from, const Ref<RenderTexture>& to, const Ref<Material>& material = nullptr,
              int pass = 0);

    const std::vector<Vertex>& Vertices() const { return vertices_; }
    const std::vector<std::uint32_t>& Indices() const { return indices_; }
    const std::vector<Batch>& Batches() const { return batches_; }
    const std::vector<Pass>& Passes() const { return passes_; }

private:
    void Append(std::span<const Vertex> vertices, std::span<const std::uint32_t> triangles);
    void Join(const Ref<Texture>& texture, const Rect& clip, std::size_t indexCount,
              std::shared_ptr<const Look> look);
    static std::shared_ptr<const Look> LookOf(const Ref<Material>& material, float pixelsPerUnit);

    std::vector<Vertex> vertices_;
    std::vector<std::uint32_t> indices_;
    std::vector<Batch> batches_;
    std::vector<Pass> passes_{{}};  // The first one is on the screen.
};

}  // namespace Engine
