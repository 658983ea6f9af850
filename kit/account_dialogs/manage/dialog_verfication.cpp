#include "kit/account_dialogs/manage/dialog_verfication.h"

#include "engine/base/text.h"
#include "kit/account/ql_config.h"
#include "kit/account/rules/utilities.h"
#include "kit/account/rules/validators.h"
#include "kit/account_dialogs/base/answers.h"
#include "kit/account_dialogs/base/device_id.h"
#include "kit/account_dialogs/base/ways.h"
#include "kit/account_dialogs/login/dialog_change_account.h"
#include "kit/account_dialogs/register/dialog_register.h"
#include "kit/social/bk_game_board.h"

namespace BKPublic::DaDed::Vessel::UI {

void DialogVerfication::OnCreated() {
    auto wire = [this](const char* button, const Engine::Delegate<void()>& action) {
        Rewire(Owner().Need<PubButton>(std::string("PanelVerification/") + button).onClick, action);
    };
    wire("ButtonNext", {this, &DialogVerfication::OnClickNext});
    wire("ButtonResetPassword", [] {
        if (QLConfig::EnableInternalWeb)
            BKGameBoard::OpenBKGameBoard(Utilities::FIND_PASSWORD_URL(), false, nullptr);
        else
            ways.ResetPassword("", "", "");
    });
    wire("ButtonRegister", [] {
        if (QLConfig::EnableInternalWeb)
            BKGameBoard::OpenBKGameBoard(Utilities::ACCOUNT_REGISTER_URL(), false, nullptr);
        else
            DialogRegister::Start({});
    });
    wire("ButtonChangeAccount", [] { QLUIManager::OpenDialog<DialogChangeAccount>(); });
    wire("ButtonClose", [this] {
        Close();
        QLDelegate::Raise(QLDelegate::OnCloseDialogVerification);
    });
}

void DialogVerfication::Open(const std::string& qlAcct) {
    Open();
    account = Utilities::ValidatePhone7461Email(qlAcct) ? Utilities::GetAccountParse7461(qlAcct) : qlAcct;
    Owner().Need<PubText>("PanelVerification/TextAccount").SetText(Utilities::EncodeQuillonAccount2(account));
    Owner()
        .Need<SceneObject>("PanelVerification/ButtonClose")
        .SetActive(QLConfig::EnableCloseDialogVerification);
    QLDelegate::Raise(QLDelegate::OnOpenDialogVerification);
}

void DialogVerfication::OnClickNext() {
    const std::string password(
        Engine::Trim(Owner().Need<InputField>("PanelVerification/InputFieldPassword").Text()));
    if (!LoginPasswordValidator().Validate(password)) return;
    QLImplGS::RecheckQuillonPassword(account, password, OnSuccess(*this, [=, this](const QLResult&) {
                                         QLImplGS::LogInWithQuillon(account, password, DeviceID());
                                     }));
}

}  // namespace BKPublic::DaDed::Vessel::UI
