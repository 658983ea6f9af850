#pragma once

#include "kit/account_dialogs/base/dialog_base.h"
#include "kit/ui/dialogs/cooldown_counter.h"

namespace BKPublic::DaDed::Vessel::UI {

using BKPublic::UI::CooldownCounter;

// Sends something, and leaves what the player sees of the minute after it to its dialog.
class ButtonSend : public Engine::Component {
public:
    // The action gets what starts the minute, and calls it once something was sent. It runs with every click;
    // GetTicker tells whether it is too early.
    using ActionHandler = Engine::Delegate<void(Engine::Delegate<void()> startCooldown)>;
    void Reg(const ActionHandler& action);
    float GetTicker() const { return cooldown ? cooldown->GetTicker() : 0; }

private:
    std::unique_ptr<CooldownCounter> cooldown;
};

// Lets the player press it only after some seconds, which it counts on its label.
class ButtonCountdownConfirm : public Engine::Component {
public:
    void Reg(const Engine::Delegate<void()>& action, float countdownTime);
    void OnFrame(float) override;

private:
    struct Parts {
        SceneObject& object;
        Ref<PubButton> button = object.Need("");
        Ref<PubText> label = object.Need("Text");
    };
    Engine::View<Parts> view{*this};
    std::string buttonContent;
    float secondsLeft = 0;
    bool counting = false;
};

}  // namespace BKPublic::DaDed::Vessel::UI
