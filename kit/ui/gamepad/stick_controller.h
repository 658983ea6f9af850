#pragma once

#include "kit/ui/gamepad/ui_control.h"

namespace BKPublic::UI {

// Moves the selection from its owner to the neighbour in the direction in which the player pushes a stick.
// Nobody looks for neighbours: a move leads to the one that is named here, or nowhere.
class StickController {
public:
    bool ResponeLeftStick = false, ResponeRightStick = false;
    Engine::Ref<Engine::SceneObject> LeftSelectable, RightSelectable, UpSelectable, DownSelectable;
    float invokeInterval = 0.2f;  // Seconds between two moves while the stick is held.

    void Init(Engine::SceneObject& owner) { parentObject_ = owner; }
    bool IsRespondStick(std::string_view key) const;
    bool Move(std::string_view key, PressEvent phase);  // Whether it used the key.

    void Fields(auto& io) {
        io("ResponeLeftStick", ResponeLeftStick);
        io("ResponeRightStick", ResponeRightStick);
        io("LeftSelectable", LeftSelectable);
        io("RightSelectable", RightSelectable);
        io("UpSelectable", UpSelectable);
        io("DownSelectable", DownSelectable);
        io("invokeInterval", invokeInterval);
    }

private:
    std::optional<Dir> DirectionOf(std::string_view key) const;
    Engine::Ref<Engine::SceneObject>& Neighbour(Dir dir);
    bool SelectInvoke(Dir dir, std::string_view key, PressEvent phase);

    Engine::Ref<Engine::SceneObject> parentObject_;
};

}  // namespace BKPublic::UI
