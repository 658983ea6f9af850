#include "kit/account_dialogs/reset/dialog_reset_password.h"

#include "engine/base/text.h"
#include "kit/account/ql_config.h"
#include "kit/account/quillon_logger.h"
#include "kit/account/rules/utilities.h"
#include "kit/account_dialogs/base/answers.h"
#include "kit/account_dialogs/base/ui_utils.h"
#include "kit/account_dialogs/base/ways.h"
#include "kit/account_dialogs/inputs/account_rules.h"
#include "kit/account_dialogs/remind/dialog_remind.h"

namespace BKPublic::DaDed::Vessel::UI {

void DialogResetPassword::OnCreated() {
    Wire(Owner().Need<PubButton>("PanelResetPassword/ButtonBack"),
         Owner().Need<PubButton>("PanelResetPassword/ButtonClose"));
}

void ResetPasswordPanelInputAccount::Open(const std::string& acct, const std::string& areaCode,
                                          const std::string& mobile) {
    StepPanel::Open();
    inputAccount = std::make_unique<ResetAccountStep>(
        acct, ResetAccountStep::Controls{{Owner().Need("ImageInputBg/InputFieldAccount"),
                                          Owner().Need("ImageInputBg/DropdownAreaCode"),
                                          Owner().Need("ImageInputBg/InputFieldAreaCode")},
                                         Owner().Need("ButtonNext"),
                                         Owner().Need("PanelVerificationCode"),
                                         Owner().Need("TextData")});
    auto& field = Owner().Need<InputField>("ImageInputBg/InputFieldAccount");
    UiUtils::GetPlaceHolderComponent(field).SetKey(AccountRules::GetAccountContent());
    inputAccount->Open(areaCode, mobile.empty() ? Utilities::EncodeQuillonAccount(acct) : mobile);
}

void ResetPasswordPanelInputAccount::Clear() {
    if (inputAccount) inputAccount->Close();
}

void ResetPasswordSelectMode::OnCreated() {
    Rewire(Owner().Need<PubButton>("ButtonMode1").onClick, [this] {
        DialogResetPassword::Show<ResetPasswordInputPhone>(plainAccount,
                                                           QLConfig::DefaultAreaCode.value_or(""), "");
    });
    Rewire(Owner().Need<PubButton>("ButtonMode2").onClick,
           {this, &ResetPasswordSelectMode::OnBtnResetPasswordByEmail});
}

void ResetPasswordSelectMode::Open(const std::string& acct, const std::string& email) {
    Open();
    plainAccount = acct;
    encodedEmail = email;
    Owner()
        .Need<PubText>("TextTips1")
        .SetKey("你正在为帐号 <color=#D93C2FFF>{0}</color> 找回密码",
                {{"{0}", Utilities::EncodeQuillonAccount(plainAccount)}});
}

void ResetPasswordSelectMode::GoBack() { Dialog().OpenPanel<ResetPasswordPanelInputAccount>(); }

void ResetPasswordSelectMode::OnBtnResetPasswordByEmail() {
    QLImplGS::ResetQuilLonPasswordWithMail(
        plainAccount, QLConfig::Language,
        OnSuccess(*this, [this](const QLResult&) { ways.TellResetMailSent(encodedEmail); }));
}

void ResetPasswordInputPhone::OnCreated() {
    Rewire(view->next->onClick, {this, &ResetPasswordInputPhone::OnClickNextButton});
}

void ResetPasswordInputPhone::Open(const std::string& acct, const std::string& areaCode,
                                   const std::string& mobile) {
    Open();
    account = acct;
    view->tip->SetKey("你正在为帐号  <color=#D93C2FFF>{0}</color>  找回密码",
                      {{"{0}", Utilities::EncodeQuillonAccount(account)}});
    view->phone->Start(SMSCode_UseScene::MODIFY_PASS_BY_MOBILE, areaCode, mobile);
}

void ResetPasswordInputPhone::GoBack() { Dialog().OpenPanel<ResetPasswordPanelInputAccount>(); }

void ResetPasswordInputPhone::OnClickNextButton() {
    auto proof = view->phone->Read();
    if (!proof) return;
    QLImplGS::CheckSms(proof->key, proof->code, OnSuccess(*this, [=, this](const QLResult& result) {
                           const std::string token = result.Data("token");
                           if (token.empty())
                               QuillonLogger.Warning("帐号中心返回smsToken为空，找帐号中心的人看看");
                           DialogResetPassword::Show<ResetPasswordInputNewPassword>(account, *proof, token);
                       }));
}

void ResetPasswordInputNewPassword::OnCreated() {
    Rewire(view->confirm->onClick, {this, &ResetPasswordInputNewPassword::OnClickConfirmButton});
}

void ResetPasswordInputNewPassword::Open(const std::string& acct, const PhoneProof::Proof& theProof,
                                         const std::string& smsToken) {
    Open();
    account = acct;
    proof = theProof;
    token = smsToken;
    view->tip->SetKey("你正在为帐号  <color=#D93C2FFF>{0}</color>  设置新密码",
                      {{"{0}", Utilities::EncodeQuillonAccount(account)}});
}

void ResetPasswordInputNewPassword::GoBack() { Dialog().OpenPanel<ResetPasswordInputPhone>(); }

void ResetPasswordInputNewPassword::OnClickConfirmButton() {
    const std::string password(Engine::Trim(view->password->Text()));
    if (password.empty()) return QLImplGS::ErrorOccur("w4002");
    Utilities::FindAccountType(account);  // The password must differ from it.
    if (!Utilities::ValidateNewPassword(password)) return;
    QLImplGS::RequestModifyPasswordByMobile(
        account, QLConfig::IsOverseaVersion ? proof.mobile : proof.Phone(), password, proof.code, proof.key,
        token, OnSuccess(*this, [](const QLResult&) {
            DialogRemind::Tell<RemindPanelResetPassword>();
            QLUIManager::CloseDialog<DialogResetPassword>();
        }));
}

}  // namespace BKPublic::DaDed::Vessel::UI
