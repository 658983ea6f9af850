#pragma once

#include "engine/ui/toggle.h"
#include "kit/ui/gamepad/gamepad_widget.h"

namespace BKPublic::UI {

// The kit's toggle. Fingers switch it like any other, and a gamepad with A or a key of its own.
class PubToggle : public GamepadWidget<Engine::Toggle> {
public:
    BindBtn bindExBtn = BindBtn::Null;
    bool respondA = true;  // Not bindExBtn but A switches it.

    bool InputCallback(std::string_view key, PressEvent type) override;

    void Fields(auto& io) {
        GamepadWidget::Fields(io);
        io("bindExBtn", bindExBtn);
        io("respondA", respondA);
    }
};

}  // namespace BKPublic::UI
