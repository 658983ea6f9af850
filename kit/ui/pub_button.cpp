/*
 * Turns the events of a gamepad's keys into the clicks a finger would make. InputCallback lets the
 * stick move away from a selected button, then checks the key and follows either the long touch or
 * the rules of eventType. Both reach OnPointDown, which refuses if the button can't be used, and
 * then InvokePointDown. They share sinceClick_ and interval, so a button has either a long touch
 * or repeated clicks.
 */
#include "kit/ui/pub_button.h"

#include <algorithm>

#include "engine/ui/event_trigger.h"

namespace BKPublic::UI {

void PubButton::OnCreated() {
    GamepadWidget::OnCreated();
    // An animator set in the panel comes first, then one on the same object. A new one is added
    // only if there is a controller for it to run.
    if (!animator) animator = Owner().Get<Engine::Animator>();
    if (!animator && animatorController) animator = Owner().Add<Engine::Animator>();
    if (animator && !animator->Controller() && animatorController)
        animator->SetController(animatorController);
    if (longTouchSlider) ShowLongTouch(0);
}

bool PubButton::InputCallback(std::string_view key, PressEvent type) {
    if (IsSelection() && stickController.IsRespondStick(key)) return stickController.Move(key, type);
    if (!Owner().Active() || key != (respondA ? EventDef::A : HandleBind::BtnToString(bindExBtn)))
        return false;
    if (longTouchButton) return InvokeLongTouchEvent(key, type);

    auto clicksOn = [&](PressEvent event) { return std::ranges::count(eventType, event) > 0; };
    bool repeats = clicksOn(PressEvent::IsPressed);
    if (type == PressEvent::WasPressed && !repeats) return OnPointDown(key);
    if (type == PressEvent::WasPressed) sinceClick_ = {};  // The first click comes at once.
    if (type == PressEvent::IsPressed && repeats) {
        if (sinceClick_.Seconds() >= interval) {
            sinceClick_.Restart();
            OnPointDown(key);
        }
        return true;
    }
    if (type == PressEvent::WasReleased && clicksOn(type)) {
        OnPointUp();
        return true;
    }
    return false;
}

// One hold gives one click: Idle becomes Holding at the first IsPressed, Fired once interval is
// over, and Idle again when the key is released.
bool PubButton::InvokeLongTouchEvent(std::string_view key, PressEvent type) {
    if (type == PressEvent::WasReleased) {
        longTouch_ = LongTouch::Idle;
        ShowLongTouch(0);
    }
    if (type != PressEvent::IsPressed) return false;
    if (longTouch_ == LongTouch::Fired) return true;
    if (longTouch_ == LongTouch::Idle) sinceClick_.Restart();
    longTouch_ = LongTouch::Holding;
    // ShowLongTouch hides the slider at 0, so a hold that has just begun counts as 0.001. With an
    // interval of 0.8, 0.4 seconds fill half of it.
    ShowLongTouch(std::max(0.001f, std::min(1.0f, sinceClick_.Seconds() / interval)));
    if (sinceClick_.Seconds() >= interval) {
        // Set before the click, so that the state is already right while the click's callbacks
        // run.
        longTouch_ = LongTouch::Fired;
        OnPointDown(key);
    }
    return true;
}

void PubButton::ShowLongTouch(float share) {
    if (!longTouchSlider) return;
    longTouchSlider->Owner().SetActive(share > 0);
    longTouchSlider->SetValue(share * longTouchSlider->Most());
}

bool PubButton::OnPointDown(std::string_view key) {
    // The button's own key works without the selection. Any other key, such as A, needs it.
    if (!CanInteract() || (key != HandleBind::BtnToString(bindExBtn) && !IsSelection())) return false;
    InvokePointDown();
    return true;
}

void PubButton::InvokePointDown() {
    // What a click does may take the button away.
    auto triggers = Owner().GetAll<Engine::EventTrigger>();
    // Both lists are taken before the first callback, and each entry is tested just before its
    // use. Owner() isn't asked again after that.
    auto buttons = Owner().GetAll<PubButton>();
    for (const auto& trigger : triggers)
        if (trigger) trigger->onPointerDown(nullptr);
    for (const auto& button : buttons)
        if (button) button->onClick();
}

void PubButton::OnPointUp() {
    for (const auto& trigger : Owner().GetAll<Engine::EventTrigger>())
        if (trigger) trigger->onPointerUp(nullptr);
}

void PubButton::SetSelect(bool select) {
    if (select && Owner().Active()) {
        BecomeSelection();
        Play("UI_Select");
    } else {
        SelectActive(false);
        if (Owner().Active()) Play("UI_Reset");
    }
}

void PubButton::Play(const std::string& state) {
    // A state that is already playing isn't started again, so selecting the button twice doesn't
    // restart its animation.
    if (playAnim && animator && animator->Controller() && animator->CurrentState().name != state)
        animator->Play(state);
}

}  // namespace BKPublic::UI
