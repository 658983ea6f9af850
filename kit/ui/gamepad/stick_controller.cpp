/*
 * Turns a stick key into a direction and hands the selection to the neighbour set for it. Move
 * sorts out releases and held keys that come too soon, DirectionOf reads the key, and SelectInvoke
 * makes the change. The time since the last move is kept in HandleInputManager and not here, so a
 * move by one controller also holds back the others.
 */
#include "kit/ui/gamepad/stick_controller.h"

#include "engine/ui/event_system.h"
#include "engine/ui/scroll_rect.h"
#include "kit/ui/gamepad/handle_input_manager.h"
#include "kit/ui/gamepad/ui_group.h"

namespace BKPublic::UI {

std::optional<Dir> StickController::DirectionOf(std::string_view key) const {
    using enum BindBtn;
    auto find = [&](std::initializer_list<BindBtn> buttons) -> std::optional<Dir> {
        for (BindBtn button : buttons)
            if (HandleBind::BtnToString(button) == key) return HandleBind::BtnToDir(button);
        return std::nullopt;
    };
    std::optional<Dir> found;
    if (ResponeLeftStick) found = find({LeftStickLeft, LeftStickRight, LeftStickUp, LeftStickDown});
    // With both flags off no key has a direction, and the owner is never left by stick.
    if (ResponeRightStick && !found)
        found = find({RightStickLeft, RightStickRight, RightStickUp, RightStickDown});
    return found;
}

bool StickController::IsRespondStick(std::string_view key) const { return DirectionOf(key).has_value(); }

Engine::Ref<Engine::SceneObject>& StickController::Neighbour(Dir dir) {
    switch (dir) {
        case Dir::Up:
            return UpSelectable;
        case Dir::Down:
            return DownSelectable;
        case Dir::Left:
            return LeftSelectable;
        default:
            return RightSelectable;
    }
}

bool StickController::Move(std::string_view key, PressEvent phase) {
    // An inactive owner is only passed through, and takes every event for a fresh press.
    if (parentObject_ && parentObject_->Active()) {
        if (phase == PressEvent::WasReleased) return true;
        // With an interval of 0.2, a key held for 0.15 seconds is used up without a move.
        if (phase == PressEvent::IsPressed && HandleInputManager::TempInterval() < invokeInterval)
            return true;
    }
    auto dir = DirectionOf(key);
    return dir && HandleInputManager::JudgeDir(*dir) && SelectInvoke(*dir, key, phase);
}

bool StickController::SelectInvoke(Dir dir, std::string_view key, PressEvent phase) {
    auto target = Neighbour(dir);
    if (!target) return false;
    HandleInputManager::TempInterval() = 0;
    // A group inside another moves on only while its parent names it as selected, so the parent
    // must know before the key is passed on below.
    if (auto group = target->Get<UIGroup>(); group && group->Parent())
        group->Parent()->SetSelectObject(target);
    if (auto control = IUIControl::Of(parentObject_)) control->SetSelect(false);
    auto control = IUIControl::Of(target);
    Engine::BringIntoView(*target);
    if (target->Active()) {
        if (control) control->SetSelect(true);
    } else {
        // An inactive target gets the same key, so that it can lead on to a neighbour of its own.
        // The move counts as used even if that leads nowhere.
        Engine::EventSystem::Current().Select(target);
        if (control) control->InputCallback(key, phase);
    }
    return true;
}

}  // namespace BKPublic::UI
