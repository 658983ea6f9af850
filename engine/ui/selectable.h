#pragma once

#include "engine/ui/graphic.h"
#include "engine/ui/pointer_event.h"

namespace Engine {

// Base of the controls that a player can press, select and be denied. It tints its target by its state.
class Selectable : public Widget, public HoverHandler, public PressHandler, public SelectHandler {
public:
    bool Interactable() const { return interactable_; }
    void SetInteractable(bool interactable);
    // On, and in no fade group that is off.
    bool CanInteract() const;
    bool IsPressed() const { return pressed_; }

    void Select();  // As if the player had chosen it.

    void OnEnabled() override { ShowState(); }
    void OnDisabled() override;
    void OnPointerEnter(PointerEvent&) override { SetState(hovered_, true); }
    void OnPointerLeave(PointerEvent&) override { SetState(hovered_, false); }
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent&) override { SetState(pressed_, false); }
    void OnSelect() override { SetState(selected_, true); }
    void OnDeselect() override { SetState(selected_, false); }

    void Fields(auto& io) {
        io("interactable", interactable_);
        io("tinted", tinted_);
        io("hoverTint", hoverTint_);
        io("pressTint", pressTint_);
        io("offTint", offTint_);
    }

protected:
    bool IsSelected() const { return selected_; }

private:
    friend class FadeGroup;
    void ShowState();
    void SetState(bool& part, bool on) {
        part = on;
        ShowState();
    }

    bool interactable_ = true, hovered_ = false, pressed_ = false, selected_ = false;
    Ref<Graphic> tinted_;  // Its own graphic unless told.
    Color hoverTint_{0.96f, 0.96f, 0.96f, 1}, pressTint_{0.78f, 0.78f, 0.78f, 1},
        offTint_{0.78f, 0.78f, 0.78f, 0.5f};
};

}  // namespace Engine
