#include "engine/ui/canvas.h"

#include "engine/draw/screen.h"
#include "engine/ui/layout.h"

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

float Canvas::ScaleFactor() const {
    if (!IsRoot()) return RootOf(Owner())->ScaleFactor();
    if (reference_.x <= 0 || reference_.y <= 0) return 1;
    Vector2 screen = Screen::Size();
    return std::max(0.01f, std::min(screen.x / reference_.x, screen.y / reference_.y));
}

void Canvas::Fit() {
    if (!IsRoot()) return;
    float scale = ScaleFactor();
    Transform& place = Owner().transform;
    place.localScale = {scale, scale, scale};
    Vector2 screen = Screen::Size();
    Frame().SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    Frame().SetPivot({0.5f, 0.5f});
    Frame().SetSize(screen / scale);
    place.SetPosition({screen.x / 2, screen.y / 2, 0});
}

void Canvas::OnEnabled() {
    Frame().parts.canvas = this;
    Layout::Add(*this);
    Fit();
}

void Canvas::OnDisabled() {
    Frame().parts.canvas = nullptr;
    Layout::Remove(*this);
}

}  // namespace Engine
