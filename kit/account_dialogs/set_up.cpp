#include "kit/account/account_ui.h"
#include "kit/account/ql_config.h"
#include "kit/account_dialogs/agreement/terms_of_service.h"
#include "kit/account_dialogs/base/dialog_loading.h"
#include "kit/account_dialogs/base/ql_ui_manager.h"
#include "kit/account_dialogs/codes/button_request_sms_code.h"
#include "kit/account_dialogs/codes/button_send.h"
#include "kit/account_dialogs/codes/panel_captcha.h"
#include "kit/account_dialogs/inputs/field_buttons.h"
#include "kit/account_dialogs/inputs/input_field_slide_screen.h"
#include "kit/account_dialogs/login/dialog_login.h"
#include "kit/account_dialogs/login/dialog_login_choice.h"

namespace BKPublic::DaDed::Vessel::UI {
namespace {

void AskForAgreement(Agreement kind, int /*version*/, const AccountUI::Switch& choice) {
    switch (kind) {
        case Agreement::Mainland:
            return QLUIManager::GetDialog<DialogProtocolPopup>().Open(choice);
        case Agreement::MainlandNewTerms:
            return QLUIManager::GetDialog<DialogTerms>().Open(choice);
        case Agreement::Oversea:
            return QLUIManager::GetDialog<DialogProtocolPopupOversea2>().Open(choice);
        case Agreement::OverseaWeb:
            return QLUIManager::GetDialog<DialogProtocolPopupOversea>().Open(choice, false);
    }
}

void OpenWelcomDialog() {
    if (QLConfig::IsOverseaVersion)
        QLUIManager::OpenDialog<DialogLoginChoiceOversea>();
    else
        QLUIManager::OpenDialog<DialogLoginChoiceCN>();
}

}  // namespace
}  // namespace BKPublic::DaDed::Vessel::UI

namespace SetUp {

void kit_account_dialogs() {
    using namespace BKPublic::DaDed;
    using namespace Vessel::UI;
    Engine::ComponentClass::Register<
        QLUIManager, QLUITips, DialogLoading, DropdownWithRegion, ButtonEmptyInput, ButtonViewPassword,
        Vessel::InputFieldSlideScreen, ButtonRequestSMSCode, ButtonNoGetSMS, PanelCaptcha, ButtonSend,
        ButtonCountdownConfirm, DialogProtocolPopup, DialogTerms, DialogProtocolPopupOversea,
        DialogProtocolPopupOversea2, DialogService, TermsOfServiceCN, TermsOfServiceTW, DialogLoginChoiceCN,
        DialogLoginChoiceOversea, DialogLogin>();

    accountUI.BeginPlayingLoading = [] { QLUIManager::OpenDialog<DialogLoading>(); };
    accountUI.StopPlayingLoading = [] { QLUIManager::CloseDialog<DialogLoading>(); };
    accountUI.CloseAll = &QLUIManager::CloseAll;
    accountUI.AskForAgreement = &AskForAgreement;
    accountUI.OpenWelcomDialog = &OpenWelcomDialog;
    accountUI.ShowWelcomDialogPermissionBackGround = [](bool isActive) {
        DialogLoginChoice::isShowPermissionBackGroud = isActive;
    };
    accountUI.PopMsg = [](const std::string& key, float seconds) { QLUIManager::PopMsg(key, {}, seconds); };
}

}  // namespace SetUp
