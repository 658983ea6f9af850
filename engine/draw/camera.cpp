#include "engine/draw/camera.h"

#include <algorithm>
#include <array>
#include <numbers>

#include "engine/device/screen.h"
#include "engine/draw/painter.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/scene/world.h"

namespace Engine {
namespace {

struct Seen {
    Ref<SpriteRenderer> renderer;
    int layer, order;
    float distance;
};

// Top left, top right, bottom right, bottom left, around the pivot.
std::array<Vector3, 4> CornersOf(const SpriteRenderer& renderer) {
    const Sprite& sprite = *renderer.sprite;
    float left = -sprite.pivot.x, right = 1 - sprite.pivot.x, bottom = -sprite.pivot.y,
          top = 1 - sprite.pivot.y;
    if (renderer.flipX) std::swap(left = -left, right = -right);
    if (renderer.flipY) std::swap(bottom = -bottom, top = -top);
    Vector2 size = Vector2{sprite.area.width, sprite.area.height} / sprite.pixelsPerUnit;
    std::array<Vector3, 4> corners{{{left, top, 0}, {right, top, 0}, {right, bottom, 0}, {left, bottom, 0}}};
    for (Vector3& corner : corners) corner = renderer.Place().ToWorld(corner.Scaled({size.x, size.y, 0}));
    return corners;
}

std::array<Vector2, 4> TexturePoints(const SpriteRenderer& renderer) {
    const Rect& area = renderer.sprite->area;
    std::array<Vector2, 4> points{
        {{area.x, area.Top()}, {area.Right(), area.Top()}, {area.Right(), area.y}, {area.x, area.y}}};
    if (renderer.flipX) std::swap(points[0], points[1]), std::swap(points[3], points[2]);
    if (renderer.flipY) std::swap(points[0], points[3]), std::swap(points[1], points[2]);
    return points;
}

}  // namespace

int SpriteRenderer::SortingLayer() const {
    auto found = std::ranges::find(sortingLayers, sortingLayerName);
    return found == sortingLayers.end() ? 0 : static_cast<int>(found - sortingLayers.begin());
}

Ref<Camera> Camera::Main() {
    for (const auto& camera : World::Current().FindAll<Camera>())
        if (camera->Owner().tag == "MainCamera" && camera->Enabled()) return camera;
    return nullptr;
}

Vector2 Camera::PictureSize() const {
    if (target) return {static_cast<float>(target->Width()), static_cast<float>(target->Height())};
    return {static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height())};
}

float Camera::UnitsHigh(float distance) const {
    if (orthographic) return orthographicSize * 2;
    return 2 * distance * std::tan(fieldOfView / 360 * std::numbers::pi_v<float>);
}

Vector3 Camera::WorldToScreen(Vector3 point) const {
    Vector3 seen = Place().Rotation().Inverse() * (point - Place().Position());
    Vector2 picture = PictureSize();
    float scale = picture.y / UnitsHigh(seen.z);
    return {seen.x * scale + picture.x / 2, seen.y * scale + picture.y / 2, seen.z};
}

Vector3 Camera::ScreenToWorld(Vector3 point) const {
    Vector2 picture = PictureSize();
    float scale = UnitsHigh(point.z) / picture.y;
    Vector3 seen{(point.x - picture.x / 2) * scale, (point.y - picture.y / 2) * scale, point.z};
    return Place().Position() + Place().Rotation() * seen;
}

Ray Camera::ScreenRay(Vector2 point) const {
    Vector3 origin = ScreenToWorld({point.x, point.y, nearest});
    return {origin, (ScreenToWorld({point.x, point.y, nearest + 1}) - origin).Normalized()};
}

void Camera::Draw(DrawList& list) const {
    std::vector<Seen> all;
    for (const auto& renderer : World::Current().FindAll<SpriteRenderer>()) {
        if (!renderer->Running() || !renderer->sprite || !(layers >> renderer->Owner().layer & 1)) continue;
        float distance = WorldToScreen(renderer->Place().Position()).z;
        if (distance < nearest || distance > farthest) continue;
        all.push_back({renderer, renderer->SortingLayer(), renderer->sortingOrder, distance});
    }
    std::ranges::stable_sort(all, [](const Seen& a, const Seen& b) {
        return std::tuple(a.layer, a.order, -a.distance) < std::tuple(b.layer, b.order, -b.distance);
    });
    Vector2 picture = PictureSize();
    for (const Seen& seen : all) {
        auto corners = CornersOf(*seen.renderer);
        auto points = TexturePoints(*seen.renderer);
        std::array<Vertex, 4> quad;
        for (std::size_t i = 0; i < 4; ++i) {
            Vector3 place = WorldToScreen(corners[i]);
            quad[i] = {{place.x, place.y}, seen.renderer->color, points[i]};
        }
        constexpr std::uint32_t triangles[] = {0, 1, 2, 0, 2, 3};
        list.Add(quad, triangles, seen.renderer->sprite->texture, {0, 0, picture.x, picture.y});
    }
}

void Camera::Render() {
    if (!target) throw NullReferenceError("the camera has no picture to render into");
    DrawList list;
    Draw(list);
    Painter painter;
    painter.Paint(list, target->Width(), target->Height(), background);
    target->SetPixels(painter.Picture()->Pixels());
}

void Camera::DrawAll(DrawList& list) {
    auto cameras = World::Current().FindAll<Camera>();
    std::erase_if(cameras, [](const Ref<Camera>& camera) { return !camera->Running(); });
    std::ranges::stable_sort(cameras, {}, [](const Ref<Camera>& camera) { return camera->depth; });
    for (const auto& camera : cameras) {
        if (camera->target)
            camera->Render();
        else
            camera->Draw(list);
    }
}

}  // namespace Engine
