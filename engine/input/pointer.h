#pragma once

#include <array>
#include <utility>

#include "engine/base/vector.h"
#include "engine/input/button_state.h"

namespace Engine {

enum class PointerButton { Left, Right, Middle };

// The mouse, or the finger on a touch screen. Positions are in pixels from the lower left corner.
class Pointer {
public:
    Vector2 Position() const { return position_; }
    Vector2 Movement() const { return movement_; }  // Since the last frame.
    Vector2 Wheel() const { return wheel_; }        // In notches; up and right are positive.
    const ButtonState& State(PointerButton button = PointerButton::Left) const {
        return buttons_[static_cast<std::size_t>(button)];
    }

    // What the device tells.
    void MoveTo(Vector2 position) { nextPosition_ = position; }
    void Turn(Vector2 wheel) { nextWheel_ += wheel; }
    void Press(PointerButton button = PointerButton::Left) { Set(button, true); }
    void Release(PointerButton button = PointerButton::Left) { Set(button, false); }
    void Set(PointerButton button, bool down) { buttons_[static_cast<std::size_t>(button)].Set(down); }

    void NextFrame() {
        movement_ = nextPosition_ - position_;
        position_ = nextPosition_;
        wheel_ = std::exchange(nextWheel_, {});
        for (ButtonState& button : buttons_) button.NextFrame();
    }

private:
    Vector2 position_, movement_, wheel_, nextPosition_, nextWheel_;
    std::array<ButtonState, 3> buttons_;
};

}  // namespace Engine
