/*
 * Turns anchors, pivot, size and the parent's area into a rectangle, and keeps that in step with
 * the local position of its object. Setters first call Place, which takes in moves made on the
 * object directly, then change their field, then call Spread. Spread places the rectangle again,
 * goes down to the children if its area changed, and tells Layout and the listeners if its
 * measures did.
 */
#include "engine/ui/layout_rect.h"

#include "engine/ui/layout.h"

namespace Engine {

Ref<LayoutRect> LayoutRect::Above() const {
    SceneObject* parent = Owner().Parent();
    return parent ? parent->Get<LayoutRect>() : nullptr;
}

Rect LayoutRect::ParentArea() const {
    auto parent = Above();
    return parent ? parent->Area() : Rect{};
}

Rect LayoutRect::Area() const {
    Rect parent = ParentArea();
    // With a parent 400 wide, anchors at 0 and 1 and a size of -20, this gives 380. Without a
    // parent only the size counts.
    float width = parent.width * (anchorMax_.x - anchorMin_.x) + size_.x;
    float height = parent.height * (anchorMax_.y - anchorMin_.y) + size_.y;
    return {-pivot_.x * width, -pivot_.y * height, width, height};
}

Vector2 LayoutRect::AnchorPoint(const Rect& parent) const {
    auto along = [](float start, float length, float min, float max, float pivot) {
        return start + length * (min + (max - min) * pivot);
    };
    return {along(parent.x, parent.width, anchorMin_.x, anchorMax_.x, pivot_.x),
            along(parent.y, parent.height, anchorMin_.y, anchorMax_.y, pivot_.y)};
}

void LayoutRect::Place() const {
    Vector3& local = Owner().transform.localPosition;
    Vector2 anchor = AnchorPoint(ParentArea());
    // A local position other than the one last written here was set by other code, so it becomes
    // the new position. Otherwise the position stays and the object follows its anchor.
    if (local.x != placed_.x || local.y != placed_.y) position_ = Vector2{local.x, local.y} - anchor;
    placed_ = anchor + position_;
    local.x = placed_.x;
    local.y = placed_.y;
}

void LayoutRect::Spread() {
    Place();
    Rect area = Area();
    // Children depend on the area alone, which is counted from the pivot. A mere move therefore
    // ends here, while a new pivot places them again without counting as a resize.
    if (area == known_) return;
    bool resized = area.width != known_.width || area.height != known_.height;
    known_ = area;
    for (std::size_t i = 0; i < Owner().ChildCount(); ++i)
        if (auto child = Owner().Child(i).Get<LayoutRect>()) child->Spread();
    if (!resized) return;
    Layout::Resized(*this);
    sizeChanged();
}

void LayoutRect::OnEnabled() {
    Spread();
    Layout::Mark(*this);
}

void LayoutRect::OnDisabled() {
    if (auto parent = Above()) Layout::Mark(*parent);
}

void LayoutRect::OnChildrenChanged() {
    for (std::size_t i = 0; i < Owner().ChildCount(); ++i)
        if (auto child = Owner().Child(i).Get<LayoutRect>()) child->Spread();
    Layout::Mark(*this);
}

void LayoutRect::SetAnchors(Vector2 min, Vector2 max) {
    // Must come before the anchors change, or a move of the object would be measured from the new
    // anchor point.
    Place();
    anchorMin_ = min;
    anchorMax_ = max;
    Spread();
}

void LayoutRect::SetPivot(Vector2 pivot) {
    Place();
    pivot_ = pivot;
    Spread();
}

void LayoutRect::SetSize(Vector2 size) {
    Place();
    size_ = size;
    Spread();
}

Vector2 LayoutRect::Position() const {
    Place();
    return position_;
}

void LayoutRect::SetPosition(Vector2 position) {
    Place();
    position_ = position;
    Spread();
}

Vector2 LayoutRect::OffsetMin() const { return Position() - Vector2{size_.x * pivot_.x, size_.y * pivot_.y}; }
Vector2 LayoutRect::OffsetMax() const { return OffsetMin() + size_; }

void LayoutRect::SetOffsets(Vector2 min, Vector2 max) {
    Place();
    size_ = max - min;
    // Offsets of 10 and -10 give a size of -20, and with a pivot of 0.5 a position of 10 - 10 = 0.
    position_ = min + Vector2{size_.x * pivot_.x, size_.y * pivot_.y};
    Spread();
}

void LayoutRect::FillParent() {
    SetAnchors({0, 0}, {1, 1});
    SetOffsets({0, 0}, {0, 0});
}

// Keeps what the anchors span: from 580 wide with a size of -20, a width of 100 needs 100 - 580 -
// 20 = -500.
void LayoutRect::SetWidth(float width) { SetSize({width - Width() + size_.x, size_.y}); }
void LayoutRect::SetHeight(float height) { SetSize({size_.x, height - Height() + size_.y}); }

std::array<Vector3, 4> LayoutRect::Corners() const {
    Place();
    Rect area = Area();
    const Transform& place = Owner().transform;
    return {place.ToWorld({area.x, area.y, 0}), place.ToWorld({area.x, area.Top(), 0}),
            place.ToWorld({area.Right(), area.Top(), 0}), place.ToWorld({area.Right(), area.y, 0})};
}

Vector2 LayoutRect::FromScreen(Vector2 point) const {
    Vector3 local = Owner().transform.ToLocal({point.x, point.y, 0});
    return {local.x, local.y};
}

Vector2 LayoutRect::ShareAt(Vector2 screenPoint) const {
    Rect area = Area();
    Vector2 point = FromScreen(screenPoint);
    // The lower bound of 1 keeps an empty rectangle from dividing by zero.
    return {(point.x - area.x) / std::max(1.0f, area.width),
            (point.y - area.y) / std::max(1.0f, area.height)};
}

bool LayoutRect::Contains(Vector2 screenPoint) const { return Area().Contains(FromScreen(screenPoint)); }

}  // namespace Engine
