#include "engine/input/gamepad.h"

#include <cmath>
#include <numbers>
#include <utility>

namespace Engine {
namespace {

// Sticks never rest exactly in the middle, nor anywhere else: one that trembles is pressed once.
constexpr float rest = 0.2f, pressedFrom = 0.5f, heldFrom = 0.4f;

float AngleOf(Vector2 direction) {
    if (direction.Length() < rest) return 0;
    float degrees = std::atan2(direction.x, direction.y) * 180 / std::numbers::pi_v<float>;
    return degrees < 0 ? degrees + 360 : degrees;
}

}  // namespace

float Gamepad::StickAngle(Stick stick) const { return AngleOf(StickPosition(stick)); }

float Gamepad::DirectionAngle() const {
    using enum GamepadControl;
    auto held = [this](GamepadControl control) { return State(control).Held() ? 1.0f : 0.0f; };
    Vector2 pad{held(DPadRight) - held(DPadLeft), held(DPadUp) - held(DPadDown)};
    return pad == Vector2() ? StickAngle(Stick::Left) : AngleOf(pad);
}

void Gamepad::Set(GamepadControl control, bool down) {
    controls_.Set(control, down);
    touched_ = true;
}

void Gamepad::MoveStick(Stick stick, Vector2 position) {
    using enum GamepadControl;
    nextSticks_[static_cast<std::size_t>(stick)] = position;
    auto press = [&](GamepadControl ofLeft, GamepadControl ofRight, float way) {
        const GamepadControl control = stick == Stick::Left ? ofLeft : ofRight;
        controls_.Set(control, way >= (State(control).Held() ? heldFrom : pressedFrom));
    };
    press(LeftStickUp, RightStickUp, position.y);
    press(LeftStickDown, RightStickDown, -position.y);
    press(LeftStickLeft, RightStickLeft, -position.x);
    press(LeftStickRight, RightStickRight, position.x);
    if (position.Length() >= rest) touched_ = true;
}

bool Gamepad::NextFrame() {
    controls_.NextFrame();
    sticks_ = nextSticks_;
    return std::exchange(touched_, false);
}

}  // namespace Engine
