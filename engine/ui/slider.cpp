/*
 * Keeps a value between two limits and shows it as anchors of the fill and the handle. Set clamps
 * and rounds, and redraws and tells listeners only if the value changed. A press acts like a drag,
 * so the value jumps to the pointer at once.
 */
#include "engine/ui/slider.h"

namespace Engine {

void Slider::Set(float value, bool tells) {
    if (std::isnan(value)) return;
    // The upper bound must not lie below the lower one in std::clamp; with least_ above most_ the
    // value becomes least_.
    value = std::clamp(value, least_, std::max(least_, most_));
    if (wholeNumbers_) value = std::round(value);
    if (std::exchange(value_, value) == value) return;
    ShowValue();
    if (tells) onValueChanged(value_);
}

void Slider::SetLimit(float& limit, float value, bool tells) {
    if (std::isnan(value)) return;
    limit = value;
    Set(value_, tells);
    // Set draws nothing if the value stays, but its share may differ: 5 is half of 0 to 10 and a
    // quarter of 0 to 20.
    ShowValue();
}

float Slider::Share() const { return most_ > least_ ? (value_ - least_) / (most_ - least_) : 0; }

void Slider::ShowValue() {
    bool across = axis_ == Axis::Horizontal;
    float share = Share();
    if (fill_) fill_->SetAnchors({0, 0}, across ? Vector2{share, 1} : Vector2{1, share});
    if (handle_)
        handle_->SetAnchors(across ? Vector2{share, 0} : Vector2{0, share},
                            across ? Vector2{share, 1} : Vector2{1, share});
}

void Slider::OnEnabled() {
    Selectable::OnEnabled();
    ShowValue();
}

void Slider::OnPointerDown(PointerEvent& event) {
    Selectable::OnPointerDown(event);
    OnDrag(event);
}

void Slider::OnDrag(PointerEvent& event) {
    if (event.button != PointerButton::Left || !CanInteract()) return;
    // The way is what holds the handle, or the fill.
    auto moving = handle_ ? handle_ : fill_;
    auto way = moving ? moving->Above() : Ref<LayoutRect>(Frame());
    if (!way) return;
    Vector2 place = way->ShareAt(event.position);
    float share = axis_ == Axis::Horizontal ? place.x : place.y;
    // From 10 to 20, a share of 0.25 gives 12.5.
    SetValue(least_ + std::clamp(share, 0.0f, 1.0f) * (most_ - least_));
}

}  // namespace Engine
