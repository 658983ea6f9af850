/*
 * Runs two kinds of waiting button: one hands its action the means to start a cooldown, the other
 * counts down before it can be pressed.
 */
#include "kit/account_dialogs/codes/button_send.h"

#include <cmath>

namespace BKPublic::DaDed::Vessel::UI {

static constexpr auto countdown = "{0}({1})";

void ButtonSend::Reg(const ActionHandler& action) {
    // Registering again keeps the counter, and with it a running wait.
    if (!cooldown) cooldown = std::make_unique<CooldownCounter>(*this);
    Rewire(Owner().Need<PubButton>("").onClick,
           [this, action] { action({cooldown.get(), &CooldownCounter::StartCooldown}); });
}

void ButtonCountdownConfirm::Reg(const Engine::Delegate<void()>& action, float countdownTime) {
    // Registering again during a count finds "{0}({1})" as the key; the real label was saved
    // earlier and must stay.
    if (view->label->LanKey != countdown) buttonContent = view->label->LanKey;
    Rewire(view->button->onClick, action);
    view->button->SetInteractable(false);
    secondsLeft = countdownTime;
    counting = true;
}

void ButtonCountdownConfirm::OnFrame(float) {
    if (!counting) return;
    secondsLeft -= Engine::World::Current().time.unscaledStep;
    counting = secondsLeft > 0;
    view->button->SetInteractable(!counting);
    // Rounded up, so 2.3 seconds show as 3 and 0 never appears.
    if (counting)
        view->label->SetKey(countdown, {{"{0}", buttonContent},
                                        {"{1}", std::to_string(static_cast<int>(std::ceil(secondsLeft)))}});
    else
        view->label->SetKey(buttonContent);
}

}  // namespace BKPublic::DaDed::Vessel::UI
