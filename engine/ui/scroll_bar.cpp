/*
 * Turns a value from 0 to 1 and a size into anchors for the handle within its parent rectangle,
 * and drags back into a value. The setters share Set, which redraws on a change and tells
 * listeners only if asked. A press stores in grip_ where the handle is held and later drags
 * subtract it, so OnPointerDown has to come before OnDrag.
 */
#include "engine/ui/scroll_bar.h"

namespace Engine {

void ScrollBar::Set(float value, bool tells) {
    if (std::isnan(value)) return;
    value = std::clamp(value, 0.0f, 1.0f);
    if (std::exchange(value_, value) == value) return;
    ShowValue();
    if (tells) onValueChanged(value_);
}

void ScrollBar::SetSize(float size) {
    size_ = std::clamp(size, 0.0f, 1.0f);
    ShowValue();
}

float ScrollBar::ShownSize() const {
    auto way = handle_ ? handle_->Above() : nullptr;
    if (!way) return size_;
    float length = way->Width(), width = way->Height();
    if (axis_ == Axis::Vertical) std::swap(length, width);
    // No shorter than twice the way's width: on a way of 400 by 20, a size_ of 0.02 shows as 40 /
    // 400 = 0.1.
    return std::clamp(2 * width / std::max(1.0f, length), size_, 1.0f);
}

void ScrollBar::ShowValue() {
    if (!handle_) return;
    float size = ShownSize(), start = value_ * (1 - size);
    if (axis_ == Axis::Horizontal)
        handle_->SetAnchors({start, 0}, {start + size, 1});
    else
        handle_->SetAnchors({0, start}, {1, start + size});
}

void ScrollBar::OnEnabled() {
    Selectable::OnEnabled();
    ShowValue();
}

float ScrollBar::ShareAt(Vector2 pointer) const {
    auto way = handle_ ? handle_->Above() : nullptr;
    if (!way) return 0;
    return axis_ == Axis::Horizontal ? way->ShareAt(pointer).x : way->ShareAt(pointer).y;
}

void ScrollBar::OnPointerDown(PointerEvent& event) {
    Selectable::OnPointerDown(event);
    // Beside the handle it takes the handle by its middle.
    float size = ShownSize();
    // With size 0.2 and value 0.5 the handle starts at 0.4, so a press at 0.45 grips it at 0.05.
    grip_ = ShareAt(event.position) - value_ * (1 - size);
    if (grip_ < 0 || grip_ > size) grip_ = size / 2;
    OnDrag(event);
}

void ScrollBar::OnDrag(PointerEvent& event) {
    float size = ShownSize();
    // A handle that fills the way has no room to move, and 1 - size would divide by zero.
    if (event.button != PointerButton::Left || !CanInteract() || !handle_ || size >= 1) return;
    SetValue((ShareAt(event.position) - grip_) / (1 - size));
}

}  // namespace Engine
