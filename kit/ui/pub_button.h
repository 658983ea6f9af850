#pragma once

#include "engine/scene/animator.h"
#include "engine/ui/button.h"
#include "kit/ui/gamepad/gamepad_widget.h"
#include "kit/ui/gamepad/stopwatch.h"
#include "kit/ui/pub_slider.h"

namespace BKPublic::UI {

// The kit's button. Fingers press it like any other; a gamepad presses it with a key of its own, or with A
// while it is selected. What can't be pressed by a finger can't be pressed by a key.
class PubButton : public GamepadWidget<Engine::Button> {
public:
    BindBtn bindExBtn = BindBtn::Null;  // Clicks it wherever the selection is.
    bool respondA = false;              // The key is A, and only while the button is selected.
    std::vector<PressEvent> eventType{PressEvent::WasPressed};  // What of a press clicks it.
    bool longTouchButton = false;            // Clicks only after it was held for `interval`.
    Engine::Ref<PubSlider> longTouchSlider;  // Shows how long it still has to be held.
    float interval = 0.8f;                   // Seconds between two clicks while it is held.

    bool playAnim = true;  // "UI_Select" while it is selected, and "UI_Reset" afterwards.
    Engine::Ref<Engine::Animator> animator;
    Engine::Ref<Engine::AnimatorController> animatorController;

    bool InputCallback(std::string_view key, PressEvent type) override;
    void SetSelect(bool select) override;
    bool WantsSelection() const override {
        return bindExBtn == BindBtn::Null || (respondA && bindExBtn != BindBtn::A);
    }
    void OnCreated() override;

    void Fields(auto& io) {
        GamepadWidget::Fields(io);
        io("bindExBtn", bindExBtn);
        io("respondA", respondA);
        io("eventType", eventType);
        io("longTouchButton", longTouchButton);
        io("longTouchSlider", longTouchSlider);
        io("interval", interval);
        io("playAnim", playAnim);
        io("animator", animator);
        io("animatorController", animatorController);
    }

private:
    void InvokePointDown();
    bool OnPointDown(std::string_view key);
    void OnPointUp();
    bool InvokeLongTouchEvent(std::string_view key, PressEvent type);
    void ShowLongTouch(float share);
    void Play(const std::string& state);

    enum class LongTouch { Idle, Holding, Fired };
    LongTouch longTouch_ = LongTouch::Idle;
    Stopwatch sinceClick_;  // Or, for a long touch, since it began.
};

}  // namespace BKPublic::UI
