#pragma once

#include "kit/ui/panel_controller.h"
#include "kit/ui/pub_button.h"
#include "kit/ui/pub_toggle.h"

namespace BKPublic::DaDed {

// Lets the player confirm by a tick that his account shall go.
class AccountCancellationPanel : public UI::PanelController {
public:
    void OnInitComponent() override;
    void OnOpen() override;

private:
    void Confirm();

    Engine::Ref<UI::PubToggle> tick;
    Engine::Ref<UI::PubButton> confirmButton;
};

}  // namespace BKPublic::DaDed
