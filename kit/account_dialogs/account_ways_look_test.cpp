/*
 * Opens the dialogs for registering, resetting, binding and reminding in fixed states, and has
 * PanelLooks check each one. A Look joins a name, the edition of the kit to run under and a
 * function that brings the dialog up. CheckLooks takes the whole list through every screen that
 * CheckEverywhere offers, closing what was open before each entry. Nothing is pressed, so only the
 * first appearance of each state is checked.
 */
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
// Defined outside this file. CheckLooks calls it on each screen before the first dialog opens.
void kit_account_dialogs();
}

using namespace BKPublic::DaDed;
using namespace Vessel::UI;

namespace {

struct Look {
    // Marks failures in the test's output and begins the file name of the picture, so two looks
    // must not share one.
    std::string name;
    // Put in place before `open` runs, so that function may rely on the settings of its edition.
    std::shared_ptr<InitHelper> edition;
    std::function<void()> open;
};

// One after the other on each screen.
void CheckLooks(const std::vector<Look>& looks) {
    PanelLooks::CheckEverywhere("ways", [&](TestScreen& screen) {
        SetUp::kit_account_dialogs();
        for (const auto& [name, edition, open] : looks) {
            SCOPED_TRACE(name);
            // Looks of different editions follow one another in the list, so each sets its own up
            // again and doesn't depend on its neighbours.
            Vessel::QLImplGS::SetInitType(edition);
            edition->Init();
            // Stands after Init, so that these values hold whatever Init sets. Both flags are on
            // for every edition.
            QLConfig::EnableFindGuestAccount = QLConfig::EnableCloseDialogVerification = true;
            // Without this the dialog of the look before would still be open and be checked along
            // with the new one.
            QLUIManager::CloseAll();
            open();
            // Two steps pass before the check, so it judges the dialog as it stands after them and
            // not as `open` left it.
            screen.Step();
            screen.Step();
            PanelLooks::Check();
            // Pictures are saved only when this variable is set, and the checks run either way.
            // With PICTURES=out, the look "bound" on a screen 1280 wide goes to a file that begins
            // with out/bound-1280- and ends in the current language and .png.
            if (const char* pictures = std::getenv("PICTURES"))
                TestScreen::Save(
                    std::string(pictures) + '/' + name + '-' + std::to_string(Engine::Screen::Width()) + '-' +
                    BKPublic::XB::International::TranslatorManager::Instance()->GetCurLan() + ".png");
        }
    });
}

// Each edition is made once and shared by its looks; only its Init runs again for every one of
// them.
const auto CN = std::make_shared<Vessel::InitHelperCN>();
const auto TW = std::make_shared<Vessel::InitHelperTW>();
const auto EN = std::make_shared<Vessel::InitHelperEN>();
const std::string mail = "mimi.the.cat@mailbox.example", phone = "13900005678";

}  // namespace

TEST(AccountWays, LookGoodOnAnyScreen) {
    // Made before the first dialog and kept until all looks are done, as they run inside the call
    // below.
    FakeGame game;
    CheckLooks({
        {"register-phone", CN, [] { DialogRegister::Start({}); }},
        {"register-phone-tw", TW, [] { DialogRegister::Start({}); }},
        {"register-password", CN,
         [] { DialogRegister::Show<RegisterPanelPhoneRegister2>(phone, "", Registration{}); }},
        {"register-mail", CN, [] { DialogRegister::Show<RegisterPanelMailRegister>("", Registration{}); }},
        {"register-mail-phone", CN,
         [] { DialogRegister::Show<RegisterPanelMailRegister2>(mail, "", Registration{}); }},
        {"register-mail-form", EN,
         [] {
             // Start brings up the dialog, and the captcha is then opened inside it. The search
             // has to include inactive objects, because the panel may not be showing yet.
             DialogRegister::Start({});
             SceneObject& dialog = QLUIManager::GetDialog<DialogRegister>().Owner();
             dialog.GetInside<PanelCaptcha>(Engine::Inactive::Include)->Open();
         }},

        {"reset-account", TW, [] { DialogResetPassword::Show<ResetPasswordPanelInputAccount>(); }},
        {"reset-choice", CN, [] { DialogResetPassword::Show<ResetPasswordSelectMode>(mail, mail); }},
        {"reset-phone", CN, [] { DialogResetPassword::Show<ResetPasswordInputPhone>(phone, "86", phone); }},
        {"reset-password", CN,
         [] { DialogResetPassword::Show<ResetPasswordInputNewPassword>(phone, PhoneProof::Proof(), ""); }},

        {"bound", CN, [] { QLUIManager::OpenDialog<DialogBind>().GetPanel<BindPanelBound>().Open(mail); }},
        {"unbound", TW, [] { DialogBind::OpenForPresentAccount(); }},
        {"bind-phone", TW, [] { QLUIManager::GetDialog<DialogBindPhone>().Open(mail); }},
        {"change-account", TW, [] { QLUIManager::OpenDialog<DialogChangeAccount>(); }},
        {"login-and-bind", TW,
         [] { QLUIManager::GetDialog<DialogLoginAndBind>().Open("0886912345678", "886", "912345678"); }},
        {"recheck", CN, [] { QLUIManager::GetDialog<DialogVerfication>().Open(phone); }},
        {"find-guest", CN, [] { QLUIManager::OpenDialog<DialogFindGuest>(); }},
        {"guests", CN,
         [] {
             // Two made-up roles, one with a long Latin name and one with a short Chinese one, so
             // that a single look covers both. They go straight to the panel, and no search for
             // guests is needed to get there.
             const std::vector<GuestAccountData> roles{{"Mimi the Magnificent", "100041", "12"},
                                                       {"小猫", "100042", "99"}};
             QLUIManager::OpenDialog<DialogFindGuest>().GetPanel<PanelRoleInfo>().Open(roles);
         }},

        {"told-phone", CN, [] { DialogRemind::Tell<RemindPanelBindPhone>(); }},
        {"told-password", CN, [] { DialogRemind::Tell<RemindPanelResetPassword>(); }},
        {"told-bound", CN, [] { DialogRemind::Tell<RemindPanelSuccessfulBind>(mail); }},
        {"told-reset-mail", CN, [] { DialogRemind::Tell<RemindPanelFindPassword>(mail); }},
        {"told-mail", CN, [] { DialogRemind::Tell<RemindPanelRegisterSuccessfullyEmail>(mail); }},
        {"told-registered", CN,
         [] { DialogRemind::Tell<RemindPanelRegisterSuccessfullyMobile>(phone, "", true); }},
        {"asked-call", CN, [] { DialogRemindConfirm::Ask<RemindConfirmPanelVocieVerification>({}, [] {}); }},
        {"asked-mail", CN,
         [] {
             // The callback does nothing, since no button is pressed here. The two texts are given
             // in the first argument, while the next look sets only `secondsToThink` there.
             DialogRemindConfirm::Ask<RemindConfirmPanelRegAndBind>({"确认正确", "输入有误"}, [] {}, mail);
         }},
        {"asked-change", CN,
         [] { DialogRemindConfirm::Ask<RemindConfirmPanelChangeAccount1>({.secondsToThink = 5}, [] {}); }},
        {"resend", CN, [] { QLUIManager::GetDialog<DialogResendMail>().Open("mimi@cat.example"); }},
    });
}
