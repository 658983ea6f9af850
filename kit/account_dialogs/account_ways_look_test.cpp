#include "kit/account/ql_config.h"
#include "kit/account_dialogs/login/dialog_change_account.h"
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
#include "tests/support/fake_game.h"
#include "tests/support/panel_looks.h"

namespace SetUp {
void kit_account_dialogs();
}

using namespace BKPublic::DaDed;
using namespace Vessel::UI;

namespace {

template <class Edition>
void Look(const std::string& name, const std::function<void()>& open) {
    PanelLooks::CheckEverywhere(name, [&](TestScreen& screen) {
        SetUp::kit_account_dialogs();
        Vessel::QLImplGS::SetInitType(std::make_shared<Edition>());
        Edition().Init();
        QLConfig::EnableFindGuestAccount = QLConfig::EnableCloseDialogVerification = true;
        open();
        screen.Step();
        screen.Step();
    });
}

using CN = Vessel::InitHelperCN;
using TW = Vessel::InitHelperTW;
const std::string mail = "mimi.the.cat@mailbox.example", phone = "13900005678";

}  // namespace

TEST(AccountWays, LookGoodOnAnyScreen) {
    FakeGame game;
    Look<CN>("register-phone", [] { DialogRegister::Start({}); });
    Look<TW>("register-phone-tw", [] { DialogRegister::Start({}); });
    Look<CN>("register-password",
             [] { DialogRegister::Show<RegisterPanelPhoneRegister2>(phone, "", Registration{}); });
    Look<CN>("register-mail", [] { DialogRegister::Show<RegisterPanelMailRegister>("", Registration{}); });
    Look<CN>("register-mail-phone",
             [] { DialogRegister::Show<RegisterPanelMailRegister2>(mail, "", Registration{}); });
    Look<Vessel::InitHelperEN>("register-mail-form", [] {
        DialogRegister::Start({});
        QLUIManager::GetDialog<DialogRegister>()
            .Owner()
            .GetInside<PanelCaptcha>(Engine::Inactive::Include)
            ->Open();
    });

    Look<TW>("reset-account", [] { DialogResetPassword::Show<ResetPasswordPanelInputAccount>(); });
    Look<CN>("reset-choice", [] { DialogResetPassword::Show<ResetPasswordSelectMode>(mail, mail); });
    Look<CN>("reset-phone", [] { DialogResetPassword::Show<ResetPasswordInputPhone>(phone, "86", phone); });
    Look<CN>("reset-password", [] {
        DialogResetPassword::Show<ResetPasswordInputNewPassword>(phone, PhoneProof::Proof(), "");
    });
}

TEST(AccountWays, LookGoodForPlayersInTheGame) {
    FakeGame game;
    Look<CN>("bound", [] { QLUIManager::OpenDialog<DialogBind>().GetPanel<BindPanelBound>().Open(mail); });
    Look<TW>("unbound", [] { DialogBind::OpenForPresentAccount(); });
    Look<TW>("bind-phone", [] { QLUIManager::GetDialog<DialogBindPhone>().Open(mail); });
    Look<TW>("change-account", [] { QLUIManager::OpenDialog<DialogChangeAccount>(); });
    Look<TW>("login-and-bind",
             [] { QLUIManager::GetDialog<DialogLoginAndBind>().Open("0886912345678", "886", "912345678"); });
    Look<CN>("recheck", [] { QLUIManager::GetDialog<DialogVerfication>().Open(phone); });
    Look<CN>("find-guest", [] { QLUIManager::OpenDialog<DialogFindGuest>(); });
    Look<CN>("guests", [] {
        QLUIManager::OpenDialog<DialogFindGuest>().GetPanel<PanelRoleInfo>().Open(
            {{"Mimi the Magnificent", "100041", "12"}, {"小猫", "100042", "99"}});
    });
}

TEST(AccountWays, LookGoodInTheirAnswers) {
    FakeGame game;
    Look<CN>("told-phone", [] { DialogRemind::Tell<RemindPanelBindPhone>(); });
    Look<CN>("told-password", [] { DialogRemind::Tell<RemindPanelResetPassword>(); });
    Look<CN>("told-bound", [] { DialogRemind::Tell<RemindPanelSuccessfulBind>(mail); });
    Look<CN>("told-reset-mail", [] { DialogRemind::Tell<RemindPanelFindPassword>(mail); });
    Look<CN>("told-mail", [] { DialogRemind::Tell<RemindPanelRegisterSuccessfullyEmail>(mail); });
    Look<CN>("told-registered",
             [] { DialogRemind::Tell<RemindPanelRegisterSuccessfullyMobile>(phone, "", true); });
    Look<CN>("asked-call", [] { DialogRemindConfirm::Ask<RemindConfirmPanelVocieVerification>({}, [] {}); });
    Look<CN>("asked-mail", [] {
        DialogRemindConfirm::Ask<RemindConfirmPanelRegAndBind>({"确认正确", "输入有误"}, [] {}, mail);
    });
    Look<CN>("asked-change", [] {
        DialogRemindConfirm::Ask<RemindConfirmPanelChangeAccount1>({.secondsToThink = 5}, [] {});
    });
    Look<CN>("resend", [] { QLUIManager::GetDialog<DialogResendMail>().Open(mail); });
}
