#pragma once

#include "engine/scene/view.h"
#include "kit/ui/panel_controller.h"
#include "kit/ui/pub_button.h"
#include "kit/ui/pub_text.h"

namespace BKPublic::Verification {

// Base of the panels that ask who the player is. One that is closed leaves the screen.
class IdentityPanel : public UI::PanelController {
public:
    void OnClose() override { Owner().SetActive(false); }

protected:
    // Before the account dialogs, and before its like.
    void MoveToFront();

    // The button can't be pressed for a minute, which its label counts.
    static void Rest(const Engine::Ref<UI::PubButton>& button, const Engine::Ref<UI::PubText>& label);
};

}  // namespace BKPublic::Verification
