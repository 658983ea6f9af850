#pragma once

#include "engine/ui/layout.h"
#include "engine/ui/selectable.h"
#include "engine/ui/widget_event.h"

namespace Engine {

// A value between two others, set by dragging a handle. Its fill and its handle lie in rectangles as long as
// the way, whose anchors it moves.
class Slider : public Selectable, public DragHandler {
public:
    WidgetEvent<float> onValueChanged;

    float Value() const { return value_; }
    void SetValue(float value) { Set(value, true); }
    void SetValueSilently(float value) { Set(value, false); }
    float Least() const { return least_; }
    void SetLeast(float least) { SetLimit(least_, least, true); }
    void SetLeastSilently(float least) { SetLimit(least_, least, false); }
    float Most() const { return most_; }
    void SetMost(float most) { SetLimit(most_, most, true); }
    void SetMostSilently(float most) { SetLimit(most_, most, false); }
    float Share() const;  // The value as a part of the way, from 0 to 1.

    void OnPointerDown(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEnabled() override;

    void Fields(auto& io) {
        Selectable::Fields(io);
        io("value", value_);
        io("least", least_);
        io("most", most_);
        io("wholeNumbers", wholeNumbers_);
        io("axis", axis_);
        io("fill", fill_);
        io("handle", handle_);
        io("onValueChanged", onValueChanged.bindings);
    }

private:
    void Set(float value, bool tells);
    void SetLimit(float& limit, float value, bool tells);
    void ShowValue();

    float value_ = 0, least_ = 0, most_ = 1;
    bool wholeNumbers_ = false;
    Axis axis_ = Axis::Horizontal;
    Ref<LayoutRect> fill_, handle_;
};

}  // namespace Engine
