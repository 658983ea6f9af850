#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace BKPublic::UI {

enum class PressEvent {
    WasPressed,   // Went down in this frame.
    IsPressed,    // Is down, in its first frame too.
    WasReleased,  // Went up in this frame.
};

enum class Dir { Up, Down, Left, Right, Count };

// What a widget's template binds to: "bindExBtn": "X".
// clang-format off
enum class BindBtn {
    A, B, X, Y, Plus, Minus, LeftTrigger, LeftBumper, RightTrigger, RightBumper,
    RightStickUp, RightStickDown, RightStickLeft, RightStickRight,
    LeftStickUp, LeftStickDown, LeftStickLeft, LeftStickRight,
    DPadUp, DPadDown, DPadLeft, DPadRight, Menu,
    Null,  // No button.
    RTLT, Back
};
// clang-format on

// The keys that players press, by name.
namespace EventDef {
inline constexpr std::string_view A = "A", B = "B", Menu = "Menu", Back = "Back";
}

class HandleBind {
public:
    // The key to which a button answers, none for Null. Plus answers to "Menu" and Minus to "Back".
    static std::string_view BtnToString(BindBtn button);
    static std::optional<Dir> BtnToDir(BindBtn button);  // For the directions of the sticks only.

    // The picture of a key, and the folder that holds it for the gamepad in use.
    static std::string_view BtnToName(std::string_view key);
    static std::string GetCurPlatTexturePath();
    // Those that aren't empty replace the folder for that make.
    static void SetCurPlatTexturePath(const std::string& nsPath, const std::string& xboxPath,
                                      const std::string& ps4Path);
};

}  // namespace BKPublic::UI
