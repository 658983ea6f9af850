/*
 * Switches the toggle when its key goes down, provided it is active and can be used. The stick is
 * handled before any of that.
 */
#include "kit/ui/pub_toggle.h"

namespace BKPublic::UI {

bool PubToggle::InputCallback(std::string_view key, PressEvent type) {
    if (stickController.IsRespondStick(key)) return stickController.Move(key, type);
    if (!Owner().Active()) return false;
    if (type != PressEvent::WasPressed) return true;
    if (!CanInteract() || key != (respondA ? EventDef::A : HandleBind::BtnToString(bindExBtn))) return false;
    SetIsOn(!IsOn());
    return true;
}

}  // namespace BKPublic::UI
