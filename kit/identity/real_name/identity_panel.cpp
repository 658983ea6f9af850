/*
 * Gives the identity panels their place in front and the resting button. Both work on objects that
 * other code may move or destroy.
 */
#include "kit/identity/real_name/identity_panel.h"

#include "kit/ui/count_down.h"
#include "kit/ui/overlay_canvas.h"

namespace BKPublic::Verification {

void IdentityPanel::MoveToFront() {
    constexpr int aboveAccountDialogs = 4000;
    auto canvas = UI::OverlayCanvas("VerificationParent", aboveAccountDialogs);
    Owner().SetParent(canvas.Get(), Engine::KeepPlace::No);
    // The panel is already a child here, so the last index is the count less one; the last child
    // is drawn on top.
    Owner().SetSiblingIndex(canvas->ChildCount() - 1);
    Owner().transform.localScale = {1, 1, 1};
}

void IdentityPanel::Rest(const Engine::Ref<UI::PubButton>& button, const Engine::Ref<UI::PubText>& label) {
    constexpr float minute = 60;
    if (!button->Interactable()) return;  // It rests already.
    button->SetInteractable(false);
    // The label's key is noted before the count overwrites it, and put back at the end.
    std::make_shared<CountDown>(minute, [=, ready = label->LanKey](float left) {
        if (!button || !label) return;
        bool over = left <= 0;
        // The cast drops the fraction: 59.7 shows as "59s".
        label->SetKey(over ? ready : "{0}s", {{"{0}", std::to_string(static_cast<int>(left))}});
        button->SetInteractable(over);
    })->StartCountDown();
}

}  // namespace BKPublic::Verification
