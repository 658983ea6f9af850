#include "kit/account_dialogs/register/phone_steps.h"

#include "engine/base/text.h"
#include "kit/account/account_ui.h"
#include "kit/account/ql_config.h"
#include "kit/account/rules/utilities.h"
#include "kit/account/rules/validators.h"
#include "kit/account_dialogs/base/answers.h"
#include "kit/account_dialogs/base/device_id.h"
#include "kit/account_dialogs/base/ways.h"
#include "kit/account_dialogs/register/mail_form.h"
#include "kit/account_dialogs/register/mail_steps.h"
#include "kit/account_dialogs/remind/dialog_remind.h"

namespace BKPublic::DaDed::Vessel::UI {

void RegisterPanelPhoneRegister::OnCreated() {
    Rewire(view->mail->onClick, {this, &RegisterPanelPhoneRegister::OnClickButtonRegMailAccount});
    Rewire(view->next->onClick, {this, &RegisterPanelPhoneRegister::OnClickButtonNext});
    StartWith(QLConfig::DefaultAreaCode.value_or(""), "");
}

void RegisterPanelPhoneRegister::Open(const Registration& theRegistration) {
    Open();
    registration = theRegistration;
}

void RegisterPanelPhoneRegister::Open(const std::string& areaCode, const std::string& mobile,
                                      const Registration& theRegistration) {
    Open(theRegistration);
    StartWith(areaCode, mobile);
}

void RegisterPanelPhoneRegister::StartWith(const std::string& areaCode, const std::string& mobile) {
    view->phone->Start(SMSCode_UseScene::REG_ACCT, areaCode);
    view->phone->SetMobile(mobile);
    if (!QLConfig::IsOverseaVersion) view->phone->HideAreaCode();
}

void RegisterPanelPhoneRegister::OnClickButtonRegMailAccount() {
    if (QLConfig::IsOverseaVersion)
        DialogRegister::Show<RegisterPanelMailRegisterTW>("", registration);
    else
        DialogRegister::Show<RegisterPanelMailRegister>("", registration);
}

void RegisterPanelPhoneRegister::OnClickButtonNext() {
    auto proof = view->phone->Read();
    if (!proof) return;
    QLImplGS::CheckSms(proof->key, proof->code, OnSuccess(*this, [=, this](const QLResult& result) {
                           OnCheckSms(*proof, result.Data("token"));
                       }));
}

void RegisterPanelPhoneRegister::OnCheckSms(const PhoneProof::Proof& proof, const std::string& smsToken) {
    if (smsToken.empty()) throw Engine::Error("token is null or empty");
    constexpr int noSuchAccount = 10300;
    QLImplGS::CheckAccountState(proof.Phone(), [=, panel = Ref(this)](const QLResult& result) {
        if (!panel || !panel->Opening()) return;
        if (result.Code() == 0) {
            QLImplGS::ErrorOccur("d10303");
            // Who logged in with it now would begin a new game, to which it belongs from then on.
            if (panel->registration.regAndBind)
                ways.LogInAndBind(proof.Phone(), proof.DialledCode(), proof.mobile);
            return;
        }
        if (result.Code() != noSuchAccount) return QLImplGS::ErrorOccur("d" + std::to_string(result.Code()));
        Utilities::FindAccountType(proof.mobile);  // The password must differ from it.
        DialogRegister::Show<RegisterPanelPhoneRegister2>(proof.Phone(), smsToken, panel->registration);
    });
}

void RegisterPanelPhoneRegister2::OnCreated() {
    for (const auto& button : {view->reg, view->regAndBind})
        Rewire(button->onClick, {this, &RegisterPanelPhoneRegister2::OnClickButtonReg});
}

void RegisterPanelPhoneRegister2::Open(const std::string& regAccount, const std::string& smsToken,
                                       const Registration& theRegistration) {
    Open();
    account = regAccount;
    token = smsToken;
    registration = theRegistration;
    view->tip->SetKey("你正在注册账号  <color=#D93C2FFF>{0}</color> 请为你的账号设置密码",
                      {{"{0}", account}});
    view->reg->Owner().SetActive(!registration.regAndBind);
    view->regAndBind->Owner().SetActive(registration.regAndBind);
    view->agreement->Open(AgreementTicks::Way::Steps);
}

void RegisterPanelPhoneRegister2::GoBack() { Dialog().OpenPanel<RegisterPanelPhoneRegister>(); }

void RegisterPanelPhoneRegister2::OnClickButtonReg() {
    password = Engine::Trim(view->password->Text());
    if (!view->agreement->Agreed() || !RegistPasswordValidator().Validate(password)) return;
    QLImplGS::SignUp({account, password, DeviceID(), token}, QLConfig::Language,
                     [panel = Ref(this)](const QLResult& result) {
                         if (panel && panel->Opening()) panel->OnSignUpMobileResponse(result);
                     });
}

void RegisterPanelPhoneRegister2::OnSignUpMobileResponse(const QLResult& result) {
    // The number is proved, so the account is the player's own. It came with an earlier press, after which
    // the line broke. The game server checks its password.
    constexpr int registeredAlready = 10303;
    if (result.Code() != 0 && result.Code() != registeredAlready)
        return QLImplGS::ErrorOccur("d" + std::to_string(result.Code()));
    const std::string accountToken = result.Data("token");
    if (!accountToken.empty()) {
        QLDelegate::Raise(QLDelegate::OnSignUpQuillon, 0, account, accountToken);
        identityNews.OnSignUpQuillon(account, accountToken);
        identityNews.OnQuillonCallBack();
    }
    if (registration.regAndBind)
        Bind();
    else
        BeginToPlay();
}

void RegisterPanelPhoneRegister2::Bind() {
    QLImplGS::BindQuilLonToCurMoible(account, password, DeviceID(),
                                     OnSuccess<BindResult>(*this, [name = account](const BindResult&) {
                                         QLUIManager::CloseAll();
                                         accountUI.OpenManageDialog();
                                         DialogRemind::Tell<RemindPanelSuccessfulBind>(name);
                                     }));
}

void RegisterPanelPhoneRegister2::BeginToPlay() {
    auto tell = [name = account, secret = password](bool canLogin) {
        DialogRemind::Tell<RemindPanelRegisterSuccessfullyMobile>(name, secret, canLogin);
    };
    auto logIn = [name = account, secret = password, device = DeviceID()] {
        QLImplGS::LogInWithQuillon(name, secret, device);
    };
    identityNews.SetQLAccount(account);
    if (QLConfig::IsOverseaVersion)
        tell(registration.isOpenedByDialogLogin);
    else if (QLConfig::IsChangeAccountLogin)
        identityNews.AskForRealName({.name = account, .OnRegisterSuccess = [=] { tell(true); }});
    else
        identityNews.AskForRealName({.name = account, .OnQLLogin = logIn});
    QLUIManager::CloseDialog<DialogRegister>();
}

}  // namespace BKPublic::DaDed::Vessel::UI
