/*
 * Joins the account kit to its dialogs through two shared objects of callbacks, accountUI and
 * ways. The set-up function registers the component classes, then fills accountUI, whose slots
 * open, close or adjust dialogs, and last fills ways, whose slots lead from one account dialog to
 * another. No callback captures anything: each finds its dialog through QLUIManager or a static
 * member of the dialog at the moment it is called. Where a dialog needs arguments, the callback
 * gets it first and passes them to its Open, Show, Ask or Tell.
 */
#include "kit/account/account_ui.h"
#include "kit/account/ql_config.h"
#include "kit/account_dialogs/agreement/terms_of_service.h"
#include "kit/account_dialogs/base/ql_ui_manager.h"
#include "kit/account_dialogs/base/ways.h"
#include "kit/account_dialogs/codes/button_request_sms_code.h"
#include "kit/account_dialogs/codes/button_send.h"
#include "kit/account_dialogs/codes/panel_captcha.h"
#include "kit/account_dialogs/codes/phone_proof.h"
#include "kit/account_dialogs/inputs/input_field_slide_screen.h"
#include "kit/account_dialogs/login/dialog_change_account.h"
#include "kit/account_dialogs/login/dialog_login.h"
#include "kit/account_dialogs/login/dialog_login_choice.h"
#include "kit/account_dialogs/manage/dialog_bind.h"
#include "kit/account_dialogs/manage/dialog_bind_phone.h"
#include "kit/account_dialogs/manage/dialog_find_guest.h"
#include "kit/account_dialogs/manage/dialog_login_and_bind.h"
#include "kit/account_dialogs/manage/dialog_verfication.h"
#include "kit/account_dialogs/register/mail_form.h"
#include "kit/account_dialogs/register/mail_steps.h"
#include "kit/account_dialogs/register/phone_steps.h"
#include "kit/account_dialogs/remind/dialog_remind.h"
#include "kit/account_dialogs/remind/dialog_remind_confirm.h"
#include "kit/account_dialogs/remind/dialog_resend_mail.h"
#include "kit/account_dialogs/reset/dialog_reset_password.h"
#include "kit/ui/dialogs/dialog_loading.h"

namespace BKPublic::DaDed::Vessel::UI {
namespace {

// Maps each kind of agreement to its own dialog and hands the choice on to it, so the answer goes
// from that dialog to the caller without passing through here again. The version plays no part in
// the selection. A new kind needs a case of its own, since there is no default and an unlisted
// value would open nothing.
void AskForAgreement(Agreement kind, int /*version*/, const AccountUI::Switch& choice) {
    switch (kind) {
        case Agreement::Mainland:
            return QLUIManager::GetDialog<DialogProtocolPopup>().Open(choice);
        case Agreement::MainlandNewTerms:
            return QLUIManager::GetDialog<DialogTerms>().Open(choice);
        case Agreement::Oversea:
            return QLUIManager::GetDialog<DialogProtocolPopupOversea2>().Open(choice);
        case Agreement::OverseaWeb:
            // This dialog's Open takes a second argument, unlike the three above.
            return QLUIManager::GetDialog<DialogProtocolPopupOversea>().Open(choice, false);
    }
}

// The region is read at each call and not during set-up, so the configuration may still be filled
// in after the callbacks are in place.
void OpenWelcomDialog() {
    if (QLConfig::IsOverseaVersion)
        QLUIManager::OpenDialog<DialogLoginChoiceOversea>();
    else
        QLUIManager::OpenDialog<DialogLoginChoiceCN>();
}

// Fills the slots of ways. The texts come as references and are used within the call; none is kept
// here.
void LeadFromDialogToDialog() {
    using Text = const std::string&;
    ways.Register = [] {
        // This is false in just one case: IsChangeAccountLogin is set and the init type is not
        // InitHelperCNAppstoreReview. With the setting off the first half is already true, and
        // with that init type the second half makes it true whatever the setting says.
        bool logsIn = !QLConfig::IsChangeAccountLogin || QLImplGS::InitTypeIs<InitHelperCNAppstoreReview>();
        DialogRegister::Start({.isOpenedByDialogLogin = logsIn});
    };
    ways.LogInAndBind = [](Text account, Text areaCode, Text typed) {
        QLUIManager::GetDialog<DialogLoginAndBind>().Open(account, areaCode, typed);
    };
    ways.ResetPassword = [](Text account, Text areaCode, Text mobile) {
        DialogResetPassword::Show<ResetPasswordPanelInputAccount>(account, areaCode, mobile);
    };
    // The phone is dropped here: the selection panel gets the account and the mail only, while
    // ResetByPhone below takes its number from its own arguments.
    ways.ChooseHowToReset = [](Text account, Text /*phone*/, Text mail) {
        DialogResetPassword::Show<ResetPasswordSelectMode>(account, mail);
    };
    ways.ResetByPhone = [](Text account, Text areaCode, Text mobile) {
        DialogResetPassword::Show<ResetPasswordInputPhone>(account, areaCode, mobile);
    };
    // The mail is read before the reset dialog closes, so the order also holds for a caller whose
    // text belongs to that dialog.
    ways.TellResetMailSent = [](Text mail) {
        DialogRemind::Tell<RemindPanelFindPassword>(mail);
        QLUIManager::CloseDialog<DialogResetPassword>();
    };
    ways.AskForVoiceCode = [](const Engine::Delegate<void()>& confirm) {
        DialogRemindConfirm::Ask<RemindConfirmPanelVocieVerification>({}, confirm);
    };
}

}  // namespace
}  // namespace BKPublic::DaDed::Vessel::UI

namespace SetUp {

// Must run before anything calls through accountUI or ways. A dialog that is opened by a callback
// in this file has to stand in one of the lists below, together with the panels it is shown with;
// the loading dialog is the exception, as it comes from the general UI kit.
void kit_account_dialogs() {
    using namespace BKPublic::DaDed;
    using namespace Vessel::UI;
    Engine::ComponentClass::Register<
        DropdownWithRegion, Vessel::InputFieldSlideScreen, ButtonRequestSMSCode, ButtonNoGetSMS, PanelCaptcha,
        ButtonSend, ButtonCountdownConfirm, DialogProtocolPopup, DialogTerms, DialogProtocolPopupOversea,
        DialogProtocolPopupOversea2, DialogService, TermsOfServiceCN, TermsOfServiceTW, DialogLoginChoiceCN,
        DialogLoginChoiceOversea, DialogLogin>();

    Engine::ComponentClass::Register<
        PhoneProof, AgreementTicks, DoubleCheckView, DialogRegister, RegisterPanelPhoneRegister,
        RegisterPanelPhoneRegister2, RegisterPanelMailRegister, RegisterPanelMailRegister2,
        RegisterPanelMailRegisterTW, DialogResetPassword, ResetPasswordPanelInputAccount,
        ResetPasswordSelectMode, ResetPasswordInputPhone, ResetPasswordInputNewPassword>();
    Engine::ComponentClass::Register<DialogBind, BindPanelBound, BindPanelUnBound, DialogBindPhone,
                                     DialogChangeAccount, DialogLoginAndBind, DialogVerfication,
                                     DialogFindGuest, PanelFind, PanelRoleInfo>();
    Engine::ComponentClass::Register<
        DialogRemind, RemindPanelBindPhone, RemindPanelResetPassword, RemindPanelSuccessfulBind,
        RemindPanelFindPassword, RemindPanelRegisterSuccessfullyEmail, RemindPanelRegisterSuccessfullyMobile,
        DialogRemindConfirm, RemindConfirmPanelVocieVerification, RemindConfirmPanelRegAndBind,
        RemindConfirmPanelChangeAccount1, DialogResendMail>();

    // Start and stop are a plain pair: no count is kept here, so one stop closes the dialog
    // however many starts came before.
    accountUI.BeginPlayingLoading = [] { QLUIManager::OpenDialog<BKPublic::UI::DialogLoading>(); };
    accountUI.StopPlayingLoading = [] { QLUIManager::CloseDialog<BKPublic::UI::DialogLoading>(); };
    accountUI.CloseAll = &QLUIManager::CloseAll;
    accountUI.AskForAgreement = &AskForAgreement;
    accountUI.OpenWelcomDialog = &OpenWelcomDialog;
    // This sets a static member, so it needs no open dialog, and the value stays until the next
    // call.
    accountUI.ShowWelcomDialogPermissionBackGround = [](bool isActive) {
        DialogLoginChoice::isShowPermissionBackGroud = isActive;
    };
    accountUI.OpenManageDialog = &DialogBind::OpenForPresentAccount;
    accountUI.ShowBoundAccount = &DialogBind::ShowBoundAccount;
    accountUI.OpenSwitchDialog = [] { QLUIManager::OpenDialog<DialogChangeAccount>(); };
    // Like the content below, the flag is static state of the panel's class and can be set before
    // any such panel exists.
    accountUI.SetChangeAccountTipActive = [](bool active) {
        RemindConfirmPanelChangeAccount1::activeTipButton = active;
    };
    accountUI.SetChangeAccountTipContent = [](const std::string& content) {
        RemindConfirmPanelChangeAccount1::customContent = content;
    };
    accountUI.OpenBindPhoneDialog = [](const std::string& mail) {
        QLUIManager::GetDialog<DialogBindPhone>().Open(mail);
    };
    accountUI.OpenVerificationDialog = [](const std::string& account) {
        QLUIManager::GetDialog<DialogVerfication>().Open(account);
    };
    accountUI.PopMsg = [](const std::string& key, float seconds) { QLUIManager::PopMsg(key, {}, seconds); };
    LeadFromDialogToDialog();
}

}  // namespace SetUp
