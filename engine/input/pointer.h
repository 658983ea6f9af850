#pragma once

#include <utility>

#include "engine/input/button_state.h"
#include "engine/input/input_events.h"

namespace Engine {

// The mouse, or the finger on a touch screen, as it is at the end of the frame. Positions are in pixels from
// the lower left corner.
class Pointer {
public:
    explicit Pointer(InputEvents& events) : events_(events) {}

    Vector2 Position() const { return position_; }
    Vector2 Movement() const { return movement_; }  // Since the last frame.
    Vector2 Wheel() const { return wheel_; }        // In notches; up and right are positive.
    const ButtonState& State(PointerButton button = PointerButton::Left) const { return buttons_.Of(button); }

    // What the device tells.
    void MoveTo(Vector2 position) {
        if (position == nextPosition_) return;
        nextPosition_ = position;
        events_.Add({.kind = InputEvent::Kind::Moved, .position = position});
    }
    void Turn(Vector2 wheel) {
        nextWheel_ += wheel;
        events_.Add({.kind = InputEvent::Kind::Turned, .wheel = wheel});
    }
    void Press(PointerButton button = PointerButton::Left) { Set(button, true); }
    void Release(PointerButton button = PointerButton::Left) { Set(button, false); }
    void Set(PointerButton button, bool down) {
        buttons_.Set(button, down);
        events_.Add(
            {.kind = down ? InputEvent::Kind::Pressed : InputEvent::Kind::Released, .button = button});
    }
    void Lose() { events_.Add({.kind = InputEvent::Kind::Lost}); }  // The window is no longer in front.

    void NextFrame() {
        movement_ = nextPosition_ - position_;
        position_ = nextPosition_;
        wheel_ = std::exchange(nextWheel_, {});
        buttons_.NextFrame();
    }

private:
    InputEvents& events_;
    Vector2 position_, movement_, wheel_, nextPosition_, nextWheel_;
    ButtonStates<PointerButton, PointerButton::Middle> buttons_;
};

}  // namespace Engine
