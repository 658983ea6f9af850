#include "kit/account/cancellation/account_cancellation_panel.h"

#include "kit/account/cancellation/cancel_account.h"
#include "kit/ui/panel_manger.h"
#include "kit/ui/tips_manager.h"

namespace BKPublic::DaDed {

void AccountCancellationPanel::OnInitComponent() {
    tick = Owner().Need<UI::PubToggle>("tick");
    confirmButton = Owner().Need<UI::PubButton>("Button_confirm");
    tick->onValueChanged.Add([this](bool on) { confirmButton->SetInteractable(on); });
    confirmButton->onClick.Add({this, &AccountCancellationPanel::Confirm});
    for (const char* button : {"Button_cancel", "title/CloseButton"})
        Owner().Need<UI::PubButton>(button).onClick.Add(
            [] { UI::PanelManger::Instance()->ClosePanel<AccountCancellationPanel>(); });
}

void AccountCancellationPanel::OnOpen() {
    tick->SetIsOn(false);
    confirmButton->SetInteractable(false);
}

void AccountCancellationPanel::Confirm() {
    if (!tick->IsOn()) return UI::TipsManager::Instance()->EasyShowPrompt("未勾选确认选项");
    if (CancelAccount::unreg_type == "apple")
        return CancelAccount::ConfirmWithApple(
            [self = Engine::Ref(*this)] { return self && self->IsOpened && self->tick->IsOn(); });
    CancelAccount::RequestHttpToCancel();
}

}  // namespace BKPublic::DaDed
