#include "engine/draw/draw_list.h"

namespace Engine {
namespace {

constexpr Rect everywhere{0, 0, 1e6f, 1e6f};

bool Same(const std::shared_ptr<const DrawList::Look>& a, const std::shared_ptr<const DrawList::Look>& b) {
    return a == b || (a && b && *a == *b);
}

bool IsBeside(const Rect& clip, std::span<const Vertex, 4> quad) {
    auto all = [&](auto isOutside) {
        return std::ranges::all_of(quad, isOutside, [](const Vertex& vertex) { return vertex.position; });
    };
    return all([&](Vector2 p) { return p.x <= clip.x; }) ||
           all([&](Vector2 p) { return p.x >= clip.Right(); }) ||
           all([&](Vector2 p) { return p.y <= clip.y; }) || all([&](Vector2 p) { return p.y >= clip.Top(); });
}

}  // namespace

void DrawList::Clear() {
    vertices_.clear();
    indices_.clear();
    batches_.clear();
    passes_.assign(1, {});
}

void DrawList::Begin(const Ref<RenderTexture>& target, std::optional<Color> background) {
    passes_.push_back({target, background, batches_.size()});
}

void DrawList::Add(const Mesh& mesh, const Placement& place, const Ref<Texture>& texture, const Rect& clip,
                   float alpha, const Ref<Material>& material, float pixelsPerUnit) {
    const std::size_t before = indices_.size();
    const float scale = place.right.Length();
    for (std::size_t quad = 0; quad + 4 <= mesh.vertices.size(); quad += 4) {
        const Vertex* corner = &mesh.vertices[quad];
        if (corner[0].position == corner[2].position) continue;  // A blank of a text.
        Vertex placed[] = {corner[0], corner[1], corner[2], corner[3]};
        for (Vertex& vertex : placed) {
            vertex.position = place(vertex.position);
            vertex.color.a *= alpha;
            vertex.pixelSize *= scale;
        }
        if (!material && IsBeside(clip, placed)) continue;  // A shader may move it into sight.
        auto first = static_cast<std::uint32_t>(vertices_.size());
        vertices_.insert(vertices_.end(), std::begin(placed), std::end(placed));
        for (std::uint32_t i : {0, 1, 2, 0, 2, 3}) indices_.push_back(first + i);
    }
    Join(texture, clip, indices_.size() - before, LookOf(material, pixelsPerUnit));
}

void DrawList::Add(std::span<const Vertex> vertices, std::span<const std::uint32_t> triangles,
                   const Ref<Texture>& texture, const Rect& clip, const Ref<Material>& material) {
    Append(vertices, triangles);
    Join(texture, clip, triangles.size(), LookOf(material, 1));
}

void DrawList::Add(std::span<const Vertex> vertices, std::span<const std::uint32_t> triangles,
                   const Ref<Texture>& texture, const Matrix& toTarget, const Ref<Material>& material,
                   int pass) {
    Append(vertices, triangles);
    auto known = LookOf(material, 1);
    Look look = known ? *known : Look{};
    look.pass = pass;
    look.toTarget = toTarget;
    Join(texture, everywhere, triangles.size(), std::make_shared<Look>(std::move(look)));
}

void DrawList::Copy(const Ref<Texture>& from, const Ref<RenderTexture>& to, const Ref<Material>& material,
                    int pass) {
    Begin(to);
    auto width = static_cast<float>(from->Width()), height = static_cast<float>(from->Height());
    const Vertex corners[] = {{{-1, 1}, {}, {0, height}},
                              {{1, 1}, {}, {width, height}},
                              {{1, -1}, {}, {width, 0}},
                              {{-1, -1}, {}, {0, 0}}};
    constexpr std::uint32_t triangles[] = {0, 1, 2, 0, 2, 3};
    Add(corners, triangles, from, Matrix{}, material, pass);
    Look look = *batches_.back().look;
    look.replaces = true;
    batches_.back().look = std::make_shared<Look>(std::move(look));
}

void DrawList::Append(std::span<const Vertex> vertices, std::span<const std::uint32_t> triangles) {
    auto first = static_cast<std::uint32_t>(vertices_.size());
    vertices_.insert(vertices_.end(), vertices.begin(), vertices.end());
    for (std::uint32_t index : triangles) indices_.push_back(first + index);
}

std::shared_ptr<const DrawList::Look> DrawList::LookOf(const Ref<Material>& material, float pixelsPerUnit) {
    if (!material || !material->Shader()) return nullptr;
    float time = material->Shader()->Moves() ? Shader::Time() : 0;
    return std::make_shared<Look>(material->Now(), Shader::Global().Now(), 0, pixelsPerUnit, std::nullopt,
                                  false, time);
}

void DrawList::Join(const Ref<Texture>& texture, const Rect& clip, std::size_t indexCount,
                    std::shared_ptr<const Look> look) {
    if (!indexCount) return;
    bool joins = !batches_.empty() && passes_.back().firstBatch < batches_.size() &&
                 batches_.back().texture == texture && batches_.back().clip == clip &&
                 Same(batches_.back().look, look);
    if (joins)
        batches_.back().indexCount += indexCount;
    else
        batches_.push_back({texture, clip, indices_.size() - indexCount, indexCount, std::move(look)});
}

}  // namespace Engine
