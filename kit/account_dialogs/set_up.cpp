#include "kit/account/account_ui.h"
#include "kit/account_dialogs/base/dialog_loading.h"
#include "kit/account_dialogs/base/ql_ui_manager.h"
#include "kit/account_dialogs/codes/button_request_sms_code.h"
#include "kit/account_dialogs/codes/button_send.h"
#include "kit/account_dialogs/codes/panel_captcha.h"
#include "kit/account_dialogs/inputs/field_buttons.h"

namespace SetUp {

void kit_account_dialogs() {
    using namespace BKPublic::DaDed;
    using namespace Vessel::UI;
    Engine::ComponentClass::Register<QLUIManager, QLUITips, DialogLoading, DropdownWithRegion,
                                     ButtonEmptyInput, ButtonViewPassword, ButtonRequestSMSCode,
                                     ButtonNoGetSMS, PanelCaptcha, ButtonSend, ButtonCountdownConfirm>();

    accountUI.BeginPlayingLoading = [] { QLUIManager::OpenDialog<DialogLoading>(); };
    accountUI.StopPlayingLoading = [] { QLUIManager::CloseDialog<DialogLoading>(); };
    accountUI.CloseAll = &QLUIManager::CloseAll;
    accountUI.PopMsg = [](const std::string& key, float seconds) { QLUIManager::PopMsg(key, {}, seconds); };
}

}  // namespace SetUp
