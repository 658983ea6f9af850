#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/input/gamepad.h"
#include "engine/input/keyboard.h"
#include "engine/input/pointer.h"
#include "engine/scene/world.h"

namespace Engine {

// Everything by which the player speaks to the game, as it stands in the current frame. There is one beside
// the world; a test moves its devices by hand:
//
//     input.pointer.MoveTo({100, 50});
//     input.pointer.Press();
//     world.Step(0.02f);
//
// Pointer and keyboard tell how things stand at the end of the frame; `events` tells how it came to that.
class Input {
public:
    explicit Input(World& world);
    Input(const Input&) = delete;
    ~Input();
    static Input& Current();  // Throws when there is none.
    static bool Exists();

    InputEvents events;
    Pointer pointer{events};
    Keyboard keyboard{events};

    // Where the caret stands on the screen while the player types a text. Without one, input methods leave
    // the keys to the game.
    static inline Delegate<std::optional<Rect>()> caret;

    using GamepadEvent = Event<const std::shared_ptr<Gamepad>&>;
    GamepadEvent gamepadAttached, gamepadDetached;
    // In the order in which they were attached.
    const std::vector<std::shared_ptr<Gamepad>>& Gamepads() const { return gamepads_; }
    // The one that was touched last; none when no gamepad is attached.
    std::shared_ptr<Gamepad> ActiveGamepad() const { return active_; }

    std::shared_ptr<Gamepad> AttachGamepad(std::string name, GamepadStyle style);
    void DetachGamepad(const std::shared_ptr<Gamepad>& gamepad);

private:
    void NextFrame();

    World& world_;
    std::vector<std::shared_ptr<Gamepad>> gamepads_;
    std::shared_ptr<Gamepad> active_;
};

// A name for one control of whichever gamepad is in use.
struct GamepadAction {
    std::string name;
    GamepadControl control;

    const ButtonState& State() const;
};

}  // namespace Engine
