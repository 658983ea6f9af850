#include "kit/account_dialogs/register/mail_steps.h"

#include "engine/base/text.h"
#include "kit/account/account_ui.h"
#include "kit/account/ql_config.h"
#include "kit/account/rules/utilities.h"
#include "kit/account/rules/validators.h"
#include "kit/account_dialogs/base/answers.h"
#include "kit/account_dialogs/base/device_id.h"
#include "kit/account_dialogs/register/mail_account.h"
#include "kit/account_dialogs/register/phone_steps.h"
#include "kit/account_dialogs/remind/dialog_remind.h"
#include "kit/account_dialogs/remind/dialog_resend_mail.h"

namespace BKPublic::DaDed::Vessel::UI {

void RegisterPanelMailRegister::OnCreated() {
    Rewire(view->noMail->onClick,
           [this] { QLUIManager::GetDialog<DialogResendMail>().Open(view->mail->Text()); });
    Rewire(view->next->onClick, {this, &RegisterPanelMailRegister::RegisterByMail});
}

void RegisterPanelMailRegister::Open(const std::string& acct, const Registration& theRegistration) {
    Open();
    registration = theRegistration;
    view->mail->SetText(acct);
    view->password->SetText("");
}

void RegisterPanelMailRegister::GoBack() { DialogRegister::Show<RegisterPanelPhoneRegister>(registration); }

void RegisterPanelMailRegister::Clear() {
    view->mail->SetText("");
    view->password->SetText("");
}

void RegisterPanelMailRegister::RegisterByMail() {
    regAccount = Engine::Trim(view->mail->Text());
    regPassword = Engine::Trim(view->password->Text());
    if (!ValidateMailAccount(regAccount) || !RegistPasswordValidator().Validate(regPassword)) return;
    RegisterUnlessTaken(*this, regAccount, registration, [this] {
        DialogRegister::Show<RegisterPanelMailRegister2>(regAccount, regPassword, registration);
    });
}

void RegisterPanelMailRegister2::OnCreated() {
    for (const auto& button : {view->reg, view->regAndBind})
        Rewire(button->onClick, {this, &RegisterPanelMailRegister2::OnClickButtonReg});
}

void RegisterPanelMailRegister2::Open(const std::string& regAccount, const std::string& regPassword,
                                      const Registration& theRegistration) {
    Open();
    account = regAccount;
    password = regPassword;
    registration = theRegistration;
    view->tip->SetKey(
        "你正在注册帐号  <color=#D93C2FFF>{0}</color> 请为你的帐号添加绑定手机，该手机可用于修改密码",
        {{"{0}", Utilities::EncodeQuillonAccount(account)}});
    view->reg->Owner().SetActive(!registration.regAndBind);
    view->regAndBind->Owner().SetActive(registration.regAndBind);
    view->phone->Start(SMSCode_UseScene::REG_ACCT, QLConfig::DefaultAreaCode.value_or(""));
    view->agreement->Open(AgreementTicks::Way::Steps);
}

void RegisterPanelMailRegister2::GoBack() { Dialog().OpenPanel<RegisterPanelMailRegister>(); }

void RegisterPanelMailRegister2::OnClickButtonReg() {
    if (!view->agreement->Agreed()) return;
    auto proof = view->phone->Read();
    if (!proof) return;
    if (registration.regAndBind)
        return RegisterUnlessTaken(*this, account, registration, [=, this, country = view->phone->Country()] {
            QLImplGS::SignUpAndBindMailWithPhone(
                account, password, proof->Phone(), proof->code, proof->areaCode, country,
                OnSuccess(*this, [this](const QLResult&) { TellRegistered(); }));
        });
    const std::string device = DeviceID();
    QLImplGS::SignUpByMail(account, password, "", proof->code, proof->Phone(), proof->areaCode,
                           view->phone->Country(), device, QLConfig::Language,
                           OnSuccess(*this, {this, &RegisterPanelMailRegister2::OnSignUpResponse}));
}

void RegisterPanelMailRegister2::OnSignUpResponse(const QLResult& result) {
    if (const std::string token = result.Data("token"); !token.empty()) {
        QLDelegate::Raise(QLDelegate::OnSignUpQuillon, 1, account, token);
        identityNews.OnSignUpQuillon(account, token);
        identityNews.OnQuillonCallBack();
    }
    TellRegistered();
}

void RegisterPanelMailRegister2::TellRegistered() {
    if (!QLConfig::IsOverseaVersion) AskForRealNameOfMail(account);
    DialogRemind::Tell<RemindPanelRegisterSuccessfullyEmail>(account);
    QLUIManager::CloseDialog<DialogRegister>();
}

}  // namespace BKPublic::DaDed::Vessel::UI
