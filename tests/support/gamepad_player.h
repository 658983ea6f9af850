/*
 * Attaches a gamepad to a world and steps that world after each change of a button or the stick,
 * so a press and its release fall into separate frames. Constructing it also admits the pad
 * through the settings.
 */
#pragma once

#include "engine/base/settings.h"
#include "engine/input/input.h"
#include "kit/ui/gamepad/handle_input_manager.h"

// A player who holds a gamepad, and settings that let it in.
class GamepadPlayer {
public:
    explicit GamepadPlayer(Engine::World& world) : input(world), world_(world) { LetIn(true); }

    static void LetIn(bool in) {
        // LoadBlueType has to follow, so that the manager reads the list just set.
        Engine::Settings::Set("gamepad.activeHandles", *Engine::Json::Parse(in ? "[1280]" : "[]"));
        BKPublic::UI::HandleInputManager::LoadBlueType();
    }

    Engine::Input input;
    // Made from input, so it must stay declared below it.
    std::shared_ptr<Engine::Gamepad> gamepad = input.AttachGamepad("test", Engine::GamepadStyle::XboxOne);

    void Press(Engine::GamepadControl control) {
        Hold(control);
        LetGo(control);
    }
    // One single step of that length; the button stays down until LetGo.
    void Hold(Engine::GamepadControl control, float seconds = 0.02f) {
        gamepad->Press(control);
        world_.Step(seconds);
    }
    void LetGo(Engine::GamepadControl control) {
        gamepad->Release(control);
        world_.Step(0.02f);
    }
    // The left stick, there and back.
    void Push(Engine::Vector2 way) {
        gamepad->MoveStick(Engine::Stick::Left, way);
        world_.Step(0.02f);
        // Back to the middle in a step of its own, so the next Push starts from rest.
        gamepad->MoveStick(Engine::Stick::Left, {});
        world_.Step(0.02f);
    }
    void Up() { Push({0, 1}); }
    void Down() { Push({0, -1}); }
    void Left() { Push({-1, 0}); }
    void Right() { Push({1, 0}); }

private:
    Engine::World& world_;
};
