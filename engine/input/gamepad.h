#pragma once

#include <array>
#include <string>

#include "engine/base/vector.h"
#include "engine/input/button_state.h"

namespace Engine {

// clang-format off
enum class GamepadControl {
    Action1, Action2, Action3, Action4,  // From the lower one to the right, left and upper one.
    LeftBumper, RightBumper, LeftTrigger, RightTrigger,
    LeftStickUp, LeftStickDown, LeftStickLeft, LeftStickRight,
    RightStickUp, RightStickDown, RightStickLeft, RightStickRight,
    DPadUp, DPadDown, DPadLeft, DPadRight,
    Menu, View, Plus, Minus
};
// clang-format on

enum class Stick { Left, Right };

// The make of a gamepad. 3 to 7 are of the PlayStation family and 13 to 19 of the Nintendo family.
enum class GamepadStyle {
    Unknown = 0,
    Xbox360 = 1,
    XboxOne = 2,
    PlayStation3 = 4,
    PlayStation4 = 5,
    PlayStation5 = 6,
    Other = 8,
    NintendoSwitch = 18
};

class Gamepad {
public:
    Gamepad(std::string name, GamepadStyle style) : name_(std::move(name)), style_(style) {}

    const std::string& Name() const { return name_; }
    GamepadStyle Style() const { return style_; }
    const ButtonState& State(GamepadControl control) const { return controls_.Of(control); }

    // Each part from -1 to 1; up and right are positive.
    Vector2 StickPosition(Stick stick) const { return sticks_[static_cast<std::size_t>(stick)]; }
    // In degrees: 0 up, 90 right, 180 down, 270 left; 0 at rest too.
    float StickAngle(Stick stick) const;
    float DirectionAngle() const;  // Of the d-pad, or of the left stick while that is free.

    // What the device tells. A stick that is moved far enough presses its directions.
    void Press(GamepadControl control) { Set(control, true); }
    void Release(GamepadControl control) { Set(control, false); }
    void Set(GamepadControl control, bool down);
    void MoveStick(Stick stick, Vector2 position);

    bool NextFrame();  // Whether anything was touched since the last one.

private:
    std::string name_;
    GamepadStyle style_;
    ButtonStates<GamepadControl, GamepadControl::Minus> controls_;
    std::array<Vector2, 2> sticks_, nextSticks_;
    bool touched_ = false;
};

}  // namespace Engine
