#pragma once

#include "kit/ui/confirm_panel_data.h"
#include "kit/ui/pub_button.h"
#include "kit/ui/pub_text.h"

namespace BKPublic::ConfirmPanel {

// One dialog. When the player has answered it hides, and waits for the next question.
class ConfirmPanel : public Engine::Component {
public:
    void OnCreated() override;
    void SetConfirmPanelInfo(const ConfirmPanelData& param);

private:
    void OnOk();
    void OnCancel();
    void OnClose();

    Engine::Ref<UI::PubButton> okButton, cancelButton, closeButton;
    Engine::Ref<UI::PubText> titleText, messageText, okButtonText, cancelButtonText;
    Engine::Delegate<void()> okAction, cancelAction;
};

}  // namespace BKPublic::ConfirmPanel
