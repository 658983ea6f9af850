/*
 * Fills a dialog with one question and runs the action behind the button that the player presses.
 * Each of the three buttons ends in OnClose, which empties both actions, hides the dialog and
 * gives it back to the manager's pool. The next question then overwrites texts, actions and button
 * places.
 */
#pragma once

#include "engine/scene/view.h"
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
    // The action runs while this dialog is still in use, so a question it asks gets another one.
    void OnOk();
    void OnCancel();
    void OnClose();

    struct Parts {
        // Declared first, because the initializers below search in it.
        Engine::SceneObject& dialog;
        Engine::Ref<UI::PubText> title = dialog.Need("PanelConfirm/TextTitle");
        Engine::Ref<UI::PubText> message = dialog.Need("PanelConfirm/Message/TextDescription");
        Engine::Ref<UI::PubButton> ok = dialog.Need("PanelConfirm/ButtonConfirm");
        Engine::Ref<UI::PubText> okText = dialog.Need("PanelConfirm/ButtonConfirm/Text");
        Engine::Ref<UI::PubButton> cancel = dialog.Need("PanelConfirm/ButtonCancel");
        Engine::Ref<UI::PubText> cancelText = dialog.Need("PanelConfirm/ButtonCancel/Text");
        Engine::Ref<UI::PubButton> close = dialog.Need("PanelConfirm/ButtonClose");
    };
    Engine::View<Parts> view{*this};
    Engine::Delegate<void()> okAction, cancelAction;
};

}  // namespace BKPublic::ConfirmPanel
