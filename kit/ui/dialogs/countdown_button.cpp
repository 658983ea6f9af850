/*
 * Counts a cooldown on the button's own label. Counter makes the cooldown on first use and links
 * its start, updates and end to Disable, ShowSeconds and Enable.
 */
#include "kit/ui/dialogs/countdown_button.h"

#include <cmath>

namespace BKPublic::UI {

void CountdownButton::Reg(const Engine::Delegate<void()>& action, const Engine::Delegate<void()>& endAction) {
    Rewire(view->button->onClick, action);
    ended = endAction;
}

CooldownCounter& CountdownButton::Counter() {
    if (!cooldown)
        cooldown = std::make_unique<CooldownCounter>(
            *this, CooldownCounter::Reactions{{this, &CountdownButton::Disable},
                                              {this, &CountdownButton::ShowSeconds},
                                              {this, &CountdownButton::Enable}});
    return *cooldown;
}

void CountdownButton::Disable() {
    // Only a start from rest saves the label. On a restart it holds the waiting text, which must
    // not become the ready text.
    if (GetTicker() <= 0) readyText = view->label->LanKey;
    view->button->SetInteractable(false);
    view->label->SetKey("已发送");
}

void CountdownButton::ShowSeconds(float secondsLeft) {
    // With 59.2 s left, rounding up shows 60 and cutting off shows 59.
    int seconds = static_cast<int>(roundsUp ? std::ceil(secondsLeft) : secondsLeft);
    view->label->SetKey(waitingText, {{"{0}", std::to_string(seconds)}});
}

void CountdownButton::Enable() {
    view->button->SetInteractable(true);
    view->label->SetKey(readyText);
    if (ended) ended();
}

}  // namespace BKPublic::UI
