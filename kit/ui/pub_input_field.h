#pragma once

#include "engine/ui/input_field.h"
#include "kit/ui/gamepad/gamepad_widget.h"

namespace BKPublic::UI {

// The kit's text field. It takes only what players may write, and a gamepad opens it like a tap.
class PubInputField : public GamepadWidget<Engine::InputField> {
public:
    // Leaves out of a text what players may not write. Whoever knows that fills it in.
    static inline Engine::Delegate<std::string(const std::string&)> replaceSymbol;

    BindBtn bindExBtn = BindBtn::Null;
    bool respondA = true;  // Not bindExBtn but A opens it.

    bool InputCallback(std::string_view key, PressEvent type) override;

    void Fields(auto& io) {
        GamepadWidget::Fields(io);
        io("bindExBtn", bindExBtn);
        io("respondA", respondA);
    }

protected:
    std::string Allowed(const std::string& text) const override;
};

}  // namespace BKPublic::UI
