/*
 * Brings errors of the account kit onto the screen while the manager is enabled, and closes the
 * dialogs together with the loading display.
 */
#include "kit/account_dialogs/base/ql_ui_manager.h"

#include "kit/ui/loading_mgr.h"

namespace BKPublic::DaDed::Vessel::UI {

void QLUIManager::OnEnabled() { QLImplGS::ErrorOccuredHandler += {this, &QLUIManager::OnErrorOccurred}; }

void QLUIManager::OnDisabled() { QLImplGS::ErrorOccuredHandler -= {this, &QLUIManager::OnErrorOccurred}; }

void QLUIManager::CloseAll() {
    DialogManager::CloseAll();
    QLDelegate::Raise(QLDelegate::OnCloseDialogBind);
    BKPublic::UI::LoadingMgr::Instance()->CloseLoading();
}

// The first test catches errors without a text, which show their code instead: "d5" gives
// "发生错误（d5）".
void QLUIManager::OnErrorOccurred(Ref<Engine::Object> /*sender*/, const QLImplGS::ErrorEventArgs& e) {
    if (e.errorMsg.empty())
        PopMsg("发生错误（{0}）", {{"{0}", e.errorCode}});
    else if (e.errorCode == "d216")  // The account is being cancelled.
        QLImplGS::ShowCheckDlg();
    else
        PopMsg(e.errorMsg);
}

}  // namespace BKPublic::DaDed::Vessel::UI
