#pragma once

#include "engine/ui/selectable.h"
#include "engine/ui/widget_event.h"

namespace Engine {

class Button : public Selectable, public ClickHandler, public KeyHandler {
public:
    WidgetEvent<> onClick;

    void OnPointerClick(PointerEvent& event) override {
        if (event.button == PointerButton::Left && CanInteract()) onClick();
    }
    void OnKey(const KeyPress& press) override {
        if (press.key == Key::Enter && CanInteract()) onClick();
    }

    void Fields(auto& io) {
        Selectable::Fields(io);
        io("onClick", onClick.bindings);
    }
};

}  // namespace Engine
