#pragma once

#include "engine/ui/slider.h"
#include "kit/ui/gamepad/gamepad_widget.h"
#include "kit/ui/gamepad/stopwatch.h"

namespace BKPublic::UI {

// The kit's slider. Fingers drag it like any other; while it is selected, two keys of a gamepad move it.
class PubSlider : public GamepadWidget<Engine::Slider> {
public:
    BindBtn bindUpBtn = BindBtn::Null, bindDownBtn = BindBtn::Null;
    float step = 0.1f;
    float interval = 0.8f;  // Seconds between two steps while a key is held.

    bool InputCallback(std::string_view key, PressEvent type) override;
    void OnDeselect() override;

    void Fields(auto& io) {
        GamepadWidget::Fields(io);
        io("bindUpBtn", bindUpBtn);
        io("bindDownBtn", bindDownBtn);
        io("step", step);
        io("interval", interval);
    }

private:
    std::string heldKey_;  // It went down here. No other key gets through before it is let go.
    Stopwatch sinceStep_;
};

}  // namespace BKPublic::UI
