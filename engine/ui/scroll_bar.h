#pragma once

#include "engine/ui/layout.h"
#include "engine/ui/selectable.h"
#include "engine/ui/widget_event.h"

namespace Engine {

// Shows which part of something long is in sight. Its handle is as long as that part and lies in a rectangle
// as long as the whole.
class ScrollBar : public Selectable, public DragHandler {
public:
    WidgetEvent<float> onValueChanged;

    float Value() const { return value_; }  // From 0, at the left or at the bottom, to 1.
    void SetValue(float value) { Set(value, true); }
    void SetValueSilently(float value) { Set(value, false); }
    float Size() const { return size_; }  // Of the handle, as a part of the whole.
    void SetSize(float size);

    void OnPointerDown(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEnabled() override;

    void Fields(auto& io) {
        Selectable::Fields(io);
        io("value", value_);
        io("size", size_);
        io("axis", axis_);
        io("handle", handle_);
        io("onValueChanged", onValueChanged.bindings);
    }

private:
    void Set(float value, bool tells);
    void ShowValue();
    float ShownSize() const;  // Enough to be seen and taken, however long the whole is.
    float ShareAt(Vector2 pointer) const;

    float value_ = 0, size_ = 0.2f, grip_ = 0;  // Where on the handle the pointer holds it.
    Axis axis_ = Axis::Vertical;
    Ref<LayoutRect> handle_;
};

}  // namespace Engine
