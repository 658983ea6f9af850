#include "engine/draw/draw_list.h"

namespace Engine {

void DrawList::Clear() {
    vertices_.clear();
    indices_.clear();
    batches_.clear();
}

void DrawList::Add(const Mesh& mesh, const Placement& place, const Ref<Texture>& texture, const Rect& clip,
                   float alpha) {
    std::size_t before = indices_.size();
    for (std::size_t quad = 0; quad + 4 <= mesh.vertices.size(); quad += 4) {
        const Vertex* corner = &mesh.vertices[quad];
        if (corner[0].position == corner[2].position) continue;  // A blank of a text.
        auto first = static_cast<std::uint32_t>(vertices_.size());
        for (int i = 0; i < 4; ++i) {
            Vertex& vertex = vertices_.emplace_back(corner[i]);
            vertex.position = place(vertex.position);
            vertex.color.a *= alpha;
        }
        for (std::uint32_t i : {0, 1, 2, 0, 2, 3}) indices_.push_back(first + i);
    }
    Join(texture, clip, indices_.size() - before);
}

void DrawList::Add(std::span<const Vertex> vertices, std::span<const std::uint32_t> triangles,
                   const Ref<Texture>& texture, const Rect& clip) {
    auto first = static_cast<std::uint32_t>(vertices_.size());
    vertices_.insert(vertices_.end(), vertices.begin(), vertices.end());
    for (std::uint32_t index : triangles) indices_.push_back(first + index);
    Join(texture, clip, triangles.size());
}

void DrawList::Join(const Ref<Texture>& texture, const Rect& clip, std::size_t indexCount) {
    if (!indexCount) return;
    if (!batches_.empty() && batches_.back().texture == texture && batches_.back().clip == clip)
        batches_.back().indexCount += indexCount;
    else
        batches_.push_back({texture, clip, indices_.size() - indexCount, indexCount});
}

}  // namespace Engine
