#include "kit/ui/pub_input_field.h"

namespace BKPublic::UI {

bool PubInputField::InputCallback(std::string_view key, PressEvent type) {
    if (stickController.IsRespondStick(key)) return stickController.Move(key, type);
    if (type != PressEvent::WasPressed || !Owner().Active()) return false;
    if (key != (respondA ? EventDef::A : HandleBind::BtnToString(bindExBtn))) return false;
    Focus();
    return true;
}

// A password is never shown to others, and has to stay what it was when it was chosen.
std::string PubInputField::Allowed(const std::string& text) const {
    return replaceSymbol && Content() != Engine::InputContent::Password ? replaceSymbol(text) : text;
}

}  // namespace BKPublic::UI
