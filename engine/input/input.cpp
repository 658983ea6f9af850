#include "engine/input/input.h"

#include <algorithm>

namespace Engine {
namespace {

Input* current = nullptr;

}  // namespace

Input::Input(World& world) : world_(world) {
    if (current) throw Error("there is an input already");
    current = this;
    world_.polling.Add({this, &Input::NextFrame});
}

Input::~Input() {
    world_.polling.Remove({this, &Input::NextFrame});
    current = nullptr;
}

Input& Input::Current() {
    if (!current) throw Error("there is no input");
    return *current;
}
bool Input::Exists() { return current != nullptr; }

void Input::NextFrame() {
    events.NextFrame(world_.time.unscaledSinceStart);
    pointer.NextFrame();
    keyboard.NextFrame();
    for (const auto& gamepad : gamepads_)
        if (gamepad->NextFrame()) active_ = gamepad;
}

std::shared_ptr<Gamepad> Input::AttachGamepad(std::string name, GamepadStyle style) {
    auto gamepad = std::make_shared<Gamepad>(std::move(name), style);
    gamepads_.push_back(gamepad);
    if (!active_) active_ = gamepad;
    gamepadAttached(gamepad);
    return gamepad;
}

void Input::DetachGamepad(const std::shared_ptr<Gamepad>& gamepad) {
    auto held = gamepad;  // It may be our own entry that the caller passed.
    if (!std::erase(gamepads_, held)) return;
    if (active_ == held) active_ = gamepads_.empty() ? nullptr : gamepads_.front();
    gamepadDetached(held);
}

const ButtonState& GamepadAction::State() const {
    static const ButtonState free;
    auto gamepad = Input::Current().ActiveGamepad();
    return gamepad ? gamepad->State(control) : free;
}

}  // namespace Engine
