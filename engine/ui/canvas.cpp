#include "engine/ui/canvas.h"

#include "engine/draw/screen_picture.h"
#include "engine/ui/event_system.h"

namespace Engine {

Ref<Canvas> Canvas::Of(const SceneObject& object) { return object.GetAbove<Canvas>(); }

Ref<Canvas> Canvas::RootOf(const SceneObject& object) {
    Ref<Canvas> root;
    for (const SceneObject* above = &object; above; above = above->Parent())
        if (auto canvas = above->Get<Canvas>()) root = canvas;
    return root;
}

bool Canvas::IsRoot() const { return RootOf(Owner()).Get() == this; }

void Canvas::SetReference(Vector2 size) {
    reference_ = size;
    Fit();
}

void Canvas::SetCamera(Ref<Engine::Camera> camera) {
    camera_ = std::move(camera);
    Fit();
}

Vector2 Canvas::Picture() const {
    if (camera_) return camera_->PictureSize();
    Rect screen = ScreenPicture::Area();
    return {screen.width, screen.height};
}

float Canvas::ScaleFactor() const {
    if (!IsRoot()) return RootOf(Owner())->ScaleFactor();
    if (reference_.x <= 0 || reference_.y <= 0) return 1;
    Vector2 picture = Picture();
    return std::max(0.01f, std::min(picture.x / reference_.x, picture.y / reference_.y));
}

void Canvas::Fit() {
    if (!IsRoot()) return;
    float scale = ScaleFactor();
    Transform& place = Owner().transform;
    if (place.localScale.x != scale)  // Texts measure a little different in other sizes.
        for (const auto& rect : Owner().GetAllInside<LayoutRect>()) Layout::Mark(*rect);
    place.localScale = {scale, scale, scale};
    Vector2 picture = Picture();
    Frame().SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    Frame().SetPivot({0.5f, 0.5f});
    Frame().SetSize(picture / scale);
    place.SetPosition({picture.x / 2, picture.y / 2, 0});
}

void Canvas::OnEnabled() {
    Frame().parts.canvas = this;
    Layout::Add(*this);
    EventSystem::Current();  // From now on there is something to touch.
    Fit();
}

void Canvas::OnDisabled() {
    Frame().parts.canvas = nullptr;
    Layout::Remove(*this);
}

}  // namespace Engine
