#include "kit/account_dialogs/register/mail_form.h"

#include "engine/base/text.h"
#include "kit/account/account_ui.h"
#include "kit/account/ql_config.h"
#include "kit/account/rules/validators.h"
#include "kit/account_dialogs/base/answers.h"
#include "kit/account_dialogs/base/device_id.h"
#include "kit/account_dialogs/register/mail_account.h"
#include "kit/account_dialogs/register/phone_steps.h"
#include "kit/account_dialogs/remind/dialog_remind.h"
#include "kit/account_dialogs/remind/dialog_remind_confirm.h"
#include "kit/account_dialogs/remind/dialog_resend_mail.h"

namespace BKPublic::DaDed::Vessel::UI {

void RegisterPanelMailRegisterTW::OnCreated() {
    for (const auto& button : {view->reg, view->regAndBind})
        Rewire(button->onClick, {this, &RegisterPanelMailRegisterTW::OnClickButtonReg});
    Rewire(view->noMail->onClick,
           [this] { QLUIManager::GetDialog<DialogResendMail>().Open(view->mail->Text()); });
}

void RegisterPanelMailRegisterTW::Open(const std::string& regAcct, const Registration& theRegistration) {
    Open();
    registration = theRegistration;
    if (!regAcct.empty()) view->mail->SetText(regAcct);
    view->reg->Owner().SetActive(!registration.regAndBind);
    view->regAndBind->Owner().SetActive(registration.regAndBind);
    view->noMail->Owner().SetActive(QLImplGS::InitTypeIs<InitHelperEN>());
    view->agreement->Open(AgreementTicks::Way::MailForm);
}

void RegisterPanelMailRegisterTW::GoBack() {
    if (QLImplGS::InitTypeIs<InitHelperTW>())
        DialogRegister::Show<RegisterPanelPhoneRegister>(registration);
    else
        Dialog().Close();
}

void RegisterPanelMailRegisterTW::Close() {
    StepPanel::Close();
    view->captcha->Close();
}

void RegisterPanelMailRegisterTW::Clear() {
    view->mail->SetText("");
    view->password->SetText("");
}

void RegisterPanelMailRegisterTW::OnClickButtonReg() {
    regAccount = Engine::Trim(view->mail->Text());
    regPassword = Engine::Trim(view->password->Text());
    const std::string imgCode = view->captcha->InputImgCode();
    if (!view->agreement->Agreed() || !ValidateMailAccount(regAccount) ||
        !RegistPasswordValidator().Validate(regPassword))
        return;
    if (view->captcha->Opening() && imgCode.empty()) return QLImplGS::ErrorOccur("w3001");
    if (!registration.regAndBind) return SignUp(imgCode);
    DialogRemindConfirm::Ask<RemindConfirmPanelRegAndBind>(
        {"确认正确", "输入有误"},
        [this] {
            RegisterUnlessTaken(*this, regAccount, registration,
                                {this, &RegisterPanelMailRegisterTW::SignUpAndBind});
        },
        regAccount);
}

void RegisterPanelMailRegisterTW::SignUp(const std::string& imgCode) {
    QLImplGS::SignUp({.account = regAccount,
                      .password = regPassword,
                      .deviceID = DeviceID(),
                      .mailcode = imgCode,
                      .mailcodekey = view->captcha->ImgCodeKey()},
                     QLConfig::Language, [panel = Ref(this)](const QLResult& result) {
                         if (panel && panel->Opening()) panel->OnSignUpEmailResponse(result);
                     });
}

void RegisterPanelMailRegisterTW::OnSignUpEmailResponse(const QLResult& result) {
    if (result.Code() != 0) {
        QLImplGS::ErrorOccur("d" + std::to_string(result.Code()));
        return view->captcha->SetImgCode(result);
    }
    if (QLImplGS::InitTypeIs<InitHelperCNReview>()) AskForRealNameOfMail(regAccount);
    if (QLImplGS::InitTypeIs<InitHelperCNAppstoreReview>())
        DialogRemind::Tell<RemindPanelRegisterSuccessfullyMobile>(regAccount, regPassword,
                                                                  registration.isOpenedByDialogLogin);
    else
        DialogRemind::Tell<RemindPanelRegisterSuccessfullyEmail>(regAccount);
    QLUIManager::CloseDialog<DialogRegister>();
}

void RegisterPanelMailRegisterTW::SignUpAndBind() {
    QLImplGS::SignUpAndBindMail(regAccount, regPassword, DeviceID(),
                                OnSuccess(*this, [mail = regAccount](const QLResult&) {
                                    if (QLImplGS::InitTypeIs<InitHelperCNReview>())
                                        AskForRealNameOfMail(mail);
                                    QLUIManager::CloseAll();
                                    accountUI.OpenManageDialog();
                                    DialogRemind::Tell<RemindPanelSuccessfulBind>(mail);
                                }));
}

}  // namespace BKPublic::DaDed::Vessel::UI
