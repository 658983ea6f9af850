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

float Canvas::ScaleFactor() const {
    if (!IsRoot()) return RootOf(Owner())->ScaleFactor();
    if (reference_.x <= 0 || reference_.y <= 0) return 1;
    Rect screen = ScreenPicture::Area();
    return std::max(0.01f, std::min(screen.width / reference_.x, screen.height / reference_.y));
}

void Canvas::Fit() {
    if (!IsRoot()) return;
    float scale = ScaleFactor();
    Transform& place = Owner().transform;
    if (place.localScale.x != scale)  // Texts measure a little different in other sizes.
        for (const auto& rect : Owner().GetAllInside<LayoutRect>()) Layout::Mark(*rect);
    place.localScale = {scale, scale, scale};
    Rect screen = ScreenPicture::Area();
    Frame().SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    Frame().SetPivot({0.5f, 0.5f});
    Frame().SetSize(Vector2{screen.width, screen.height} / scale);
    place.SetPosition({screen.width / 2, screen.height / 2, 0});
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
