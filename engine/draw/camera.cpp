#include "engine/draw/camera.h"

#include <algorithm>
#include <numbers>

#include "engine/base/log.h"
#include "engine/device/screen.h"
#include "engine/draw/camera_step.h"
#include "engine/draw/painter.h"
#include "engine/scene/known.h"

namespace Engine {
namespace {

struct Seen {
    const Renderer* renderer;
    bool transparent;
    int layer, order;
    float distance;

    auto Rank() const { return std::tuple(transparent, layer, order, -distance); }
};

Rect Whole(Vector2 size) { return {0, 0, size.x, size.y}; }

}  // namespace

Ref<Camera> Camera::Main() {
    for (const auto& camera : Known<Camera>())
        if (camera->Owner().tag == "MainCamera" && camera->Running()) return camera;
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

Matrix Camera::View() const {
    Vector2 picture = PictureSize();
    float half = UnitsHigh(1) / 2, aspect = picture.x / picture.y;
    Matrix view;
    view.At(0, 0) = 1 / (half * aspect);
    view.At(1, 1) = 1 / half;
    if (orthographic) {
        view.At(2, 2) = 2 / (farthest - nearest);
        view.At(2, 3) = -(farthest + nearest) / (farthest - nearest);
    } else {
        view.At(2, 2) = (farthest + nearest) / (farthest - nearest);
        view.At(2, 3) = -2 * farthest * nearest / (farthest - nearest);
        view.At(3, 2) = 1;
        view.At(3, 3) = 0;
    }
    const Quaternion turn = Place().Rotation().Inverse();
    const Vector3 shift = turn * -Place().Position();
    const Vector3 columns[] = {turn * Vector3{1, 0, 0}, turn * Vector3{0, 1, 0}, turn * Vector3{0, 0, 1},
                               shift};
    return view * Matrix::FromColumns(columns);
}

void Camera::AddCommandList(CameraPoint point, std::shared_ptr<CommandList> commands) {
    if (!commands) throw ArgumentError("there is no command list to add");
    commandLists_.emplace_back(point, std::move(commands));
}

void Camera::RunCommandLists(CameraPoint wanted, DrawList& list, const Matrix& view) const {
    const Ref<RenderTexture> target = list.Target();
    for (const auto& [point, commands] : commandLists_)
        if (point == wanted && !commands->Empty()) {
            commands->Run(list, view);
            list.Begin(target);
        }
}

void Camera::Draw(DrawList& list) const {
    std::vector<Seen> all;
    for (const auto& renderer : Known<Renderer>()) {
        if (!renderer->Running() || !(layers >> renderer->Owner().layer & 1)) continue;
        float distance = WorldToScreen(renderer->Place().Position()).z;
        if (distance < nearest || distance > farthest) continue;
        bool opaque = renderer->SharedMaterial() && renderer->SharedMaterial()->opaque;
        all.push_back({renderer.Get(), !opaque, renderer->SortingLayer(), renderer->sortingOrder, distance});
    }
    std::ranges::stable_sort(all, {}, &Seen::Rank);

    const Matrix view = View();
    const Vector2 picture = PictureSize();
    bool afterOpaque = false;
    Renderer::Shape shape;
    for (const Seen& seen : all) {
        if (seen.transparent && !std::exchange(afterOpaque, true))
            RunCommandLists(CameraPoint::AfterOpaque, list, view);
        shape.Clear();
        seen.renderer->Fill(shape);
        for (Vertex& vertex : shape.vertices) {
            Vector4 at = view * Vector4{vertex.position.x, vertex.position.y, vertex.depth, 1};
            vertex.position = {(at.x / at.w + 1) / 2 * picture.x, (at.y / at.w + 1) / 2 * picture.y};
            vertex.depth = 0;
        }
        list.Add(shape.vertices, shape.triangles, shape.texture, Whole(picture),
                 seen.renderer->SharedMaterial());
    }
    if (!afterOpaque) RunCommandLists(CameraPoint::AfterOpaque, list, view);
    if (drawWidgets) drawWidgets(*this, list);
    RunCommandLists(CameraPoint::AfterAll, list, view);
}

std::vector<CameraStep*> Camera::Steps() const {
    std::vector<CameraStep*> steps;
    for (const auto& step : Owner().GetAll<CameraStep>())
        if (dynamic_cast<Component&>(*step).Running()) steps.push_back(step.Get());
    return steps;
}

// One over the other. The steps of each change what is there by then, and the last one leaves it where it
// belongs.
void Camera::DrawInto(const Ref<RenderTexture>& target, const std::vector<Ref<Camera>>& cameras,
                      DrawList& list) {
    std::size_t stepsLeft = 0;
    for (const auto& camera : cameras) stepsLeft += camera->Steps().size();
    auto next = [&] {
        if (!stepsLeft) return target;
        Vector2 size = cameras.front()->PictureSize();
        return RenderTexture::Temporary(static_cast<int>(size.x), static_cast<int>(size.y));
    };
    Ref<RenderTexture> picture = next();
    Color back = cameras.front()->background;
    if (!target) back = {back.r * back.a, back.g * back.a, back.b * back.a, 1};  // A screen itself is black.
    list.Begin(picture, back);
    for (const auto& camera : cameras) {
        camera->Draw(list);
        for (CameraStep* step : camera->Steps()) {
            --stepsLeft;
            auto changed = next();
            std::size_t before = list.Passes().size();
            try {
                step->OnCameraPicture(list, picture, changed);
            } catch (...) {
                Log::Exception(std::current_exception());
            }
            if (list.Passes().size() == before) list.Copy(picture, changed);
            list.Begin(changed);
            RenderTexture::Release(picture);
            picture = changed;
        }
    }
}

void Camera::Render() {
    if (!target) throw NullReferenceError("the camera has no picture to render into");
    DrawList list;
    DrawInto(target, {this}, list);
    Painter::PaintTargets(list);
    target->Painted();
}

void Camera::DrawAll(DrawList& list) {
    RenderTexture::ReleaseAll();
    auto cameras = Known<Camera>();
    std::erase_if(cameras, [](const Ref<Camera>& camera) { return !camera->Running(); });
    std::ranges::stable_sort(cameras, {}, [](const Ref<Camera>& camera) { return camera->depth; });
    for (const auto& camera : cameras)
        if (camera->target) DrawInto(camera->target, {camera}, list);
    std::erase_if(cameras, [](const Ref<Camera>& camera) { return camera->target; });
    if (!cameras.empty())
        DrawInto(nullptr, cameras, list);
    else if (list.Target())
        list.Begin(nullptr);  // For what follows.
}

}  // namespace Engine
