/*
 * Keeps what pointer and selection do to a control and tints its target accordingly. The handlers
 * change one flag each, and ShowState then works out the tint anew from all that counts. Disabling
 * clears the flags and gives up the selection if this object holds it.
 */
#include "engine/ui/selectable.h"

#include "engine/ui/event_system.h"
#include "engine/ui/fade_group.h"

namespace Engine {

void Selectable::SetInteractable(bool interactable) {
    interactable_ = interactable;
    ShowState();
}

bool Selectable::CanInteract() const { return Running() && interactable_ && FadeGroup::Allows(Owner()); }

void Selectable::Select() { EventSystem::Current().Select(Owner()); }

void Selectable::OnDisabled() {
    hovered_ = pressed_ = selected_ = false;
    ShowState();
    if (EventSystem::Current().Selected() == Ref<SceneObject>(Owner()))
        EventSystem::Current().Select(nullptr);
}

void Selectable::OnPointerDown(PointerEvent& event) {
    if (event.button == PointerButton::Left) SetState(pressed_, CanInteract());
}

void Selectable::ShowState() {
    auto target = tinted_ ? tinted_ : Owner().Get<Graphic>();
    if (!target) return;
    bool isOff = !interactable_ || !FadeGroup::Allows(Owner());
    // Off goes before pressed, and pressed before hovered. Being selected does not change the
    // tint.
    target->SetTint(isOff ? offTint_ : pressed_ ? pressTint_ : hovered_ ? hoverTint_ : Color{});
}

}  // namespace Engine
