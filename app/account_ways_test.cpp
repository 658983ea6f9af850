#include <gmock/gmock.h>

#include "kit/account/access_authentication.h"
#include "kit/account/account_ui.h"
#include "kit/account_dialogs/agreement/agreement_dialogs.h"
#include "tests/support/account_stage.h"

using BKPublic::DaDed::Vessel::AccessAuthentication;
using testing::IsEmpty;

namespace {

// A player who walks through the dialogs. Everything comes from clicks, typing and the letters.
struct Player : AccountStage {
    explicit Player(const std::string& language)
        : AccountStage(language), mainland(language == "ChineseSimplified") {
        BKPublic::DaDed::Vessel::UI::AgreementDialog::isOpened = true;
    }
    ~Player() { EXPECT_THAT(log.Texts(Engine::LogKind::Exception), IsEmpty()); }

    // Of the sample game's first screen.
    void ClickMenu(const std::string& title) {
        Engine::Ref<Engine::SceneObject> button;
        ASSERT_TRUE(StepUntil([&] {
            for (const auto& label : Engine::World::Current().FindAll<Engine::Label>())
                if (label->Text() == title) button = label->Owner();
            return button;
        })) << title;
        TestScreen::Click(*button);
        host->Step(0.02f);
    }
    void OpenLogin() {
        const std::string choice =
            mainland ? "DialogLoginChoiceCN/PanelLoginChoice/" : "DialogLoginChoiceOversea/PanelLoginChoice/";
        ClickMenu(mainland ? "登录" : "Log in");
        Click(choice + "ToggleService/Box");
        Click(choice + "ButtonLayoutGroup/ButtonAccountLogin");
    }
    // Proves a phone on the panel that asks for it.
    void Prove(const std::string& panel, const std::string& phone, const std::string& asKnown = "") {
        Type(panel + "/Phone/InputFieldPhoneNumber", phone);
        ProveKnown(panel, asKnown.empty() ? phone : asKnown);
    }
    void ProveKnown(const std::string& panel, const std::string& phone) {
        letters.erase(phone);
        Click(panel + "/Phone/ButtonGetVerificationCode");
        ASSERT_TRUE(StepUntil([&] { return letters.contains(phone) && !Part("DialogLoading"); }));
        Type(panel + "/Phone/InputFieldVerificationCode", letters[phone].substr(0, 6));
    }
    void Agree(const std::string& panel) {
        Click(panel + "/Agreement/TermsOfService" + (mainland ? "CN" : "TW") + "/Toggle/Box");
    }
    bool PlaysWith(const std::string& account) {
        return StepUntil([&] { return AccessAuthentication::CurrentQuillonAccount() == account; });
    }

    bool mainland;
};

const std::string registers = "DialogRegister/PanelRegister/",
                  resets = "DialogResetPassword/PanelResetPassword/", login = "DialogLogin/PanelLogin/",
                  reminder = "DialogRemind/PanelRemind/", manages = "DialogBind/ImageBg/";

}  // namespace

TEST(AccountWays, LeadFromAPhoneToAnAccountAndToANewPassword) {
    for (const char* language : {"ChineseSimplified", "English"}) {
        SCOPED_TRACE(language);
        Player player(language);
        const std::string typed = player.mainland ? "13900005678" : "912345678";
        const std::string account = player.mainland ? typed : "0886" + typed;
        const std::string phone = registers + "PanelPhoneRegister",
                          password = registers + "PanelPhoneRegister2";

        player.OpenLogin();
        player.Click(login + "ButtonRegister");
        player.Click(phone + "/ButtonNext");
        player.WaitFor(player.mainland ? "请输入手机号" : "Please enter your phone number");
        player.Prove(phone, typed, account);
        player.Type(phone + "/Phone/InputFieldPhoneNumber", player.mainland ? "13900005679" : "912345679");
        player.Click(phone + "/ButtonNext");
        player.WaitFor(player.mainland ? "验证码已经过期"
                                       : "The code has expired");  // It proves no other number.
        player.Type(phone + "/Phone/InputFieldPhoneNumber", typed);
        player.Click(phone + "/ButtonNext");
        player.Click(password + "/ButtonReg");
        player.WaitFor(player.mainland ? "请先阅读并同意" : "Please read and accept");
        player.Agree(password);
        player.Type(password + "/InputFieldPassword", "paws1234");
        player.Click(password + "/ButtonReg");
        if (!player.mainland) player.Click(reminder + "RemindPanelRegisterSuccessfullyMobile/ButtonLogin");
        EXPECT_TRUE(player.PlaysWith(account));

        // Forgotten. The known number is shown with stars, and nobody has to type it again.
        AccessAuthentication::CurrentAccessAuthentication = nullptr;
        player.OpenLogin();
        player.Type(login + "ImageInputBg/InputFieldAccount", typed);
        player.Click(login + "ButtonResetPassword");
        if (player.mainland) player.Type(resets + "PanelInputAccount/ImageInputBg/InputFieldAccount", typed);
        player.Click(resets + "PanelInputAccount/ButtonNext");
        player.WaitFor("******5678");
        player.ProveKnown(resets + "PanelInputPhone", account);
        player.Click(resets + "PanelInputPhone/ButtonNext");
        player.Type(resets + "PanelInputNewPassword/InputFieldPassword", "claws1234");
        player.Click(resets + "PanelInputNewPassword/ButtonConfirm");
        player.Click(reminder + "ButtonBack");
        player.Type(login + "InputFieldPassword", "claws1234");
        player.Click(login + "ButtonLogin");
        EXPECT_TRUE(player.PlaysWith(account));
    }
}

TEST(AccountWays, LeadFromAMailboxToAnAccount) {
    for (const char* language : {"ChineseSimplified", "English"}) {
        SCOPED_TRACE(language);
        Player player(language);
        const std::string mail = "tom@cat.example";
        player.OpenLogin();
        player.Click(login + "ButtonRegister");
        player.Click(registers + "PanelPhoneRegister/ButtonMailRegister");
        player.Click(registers + "ButtonBack");
        player.Click(registers + "PanelPhoneRegister/ButtonMailRegister");

        const std::string form = registers + (player.mainland ? "PanelMailRegister" : "PanelMailRegisterTW");
        player.Type(form + "/InputFieldMailBox", mail);
        player.Type(form + "/InputFieldPassword1", "paws1234");
        if (player.mainland) {
            const std::string phone = registers + "PanelMailRegister2";
            player.Click(form + "/ButtonNext");
            player.Prove(phone, "13900005678");
            player.Agree(phone);
            player.Click(phone + "/ButtonReg");
        } else {
            player.Agree(form);
            player.Click(form + "/ButtonRegister");
        }
        player.Click(reminder + "RemindPanelRegisterSuccessfullyEmail/ButtonResendMail");
        player.WaitFor(player.mainland ? "邮件发送成功" : "The mail was sent");
        player.Click(reminder + "ButtonBack");
        EXPECT_THAT(player.letters[mail], testing::HasSubstr("activate"));
        EXPECT_TRUE(player.Part(login + "ButtonLogin")) << "from where the player came";
    }
}

TEST(AccountWays, LeadFromTheGameToItsAccount) {
    for (const char* language : {"ChineseSimplified", "English"}) {
        SCOPED_TRACE(language);
        Player player(language);
        const std::string typed = player.mainland ? "13900005678" : "912345678";
        const std::string account = player.mainland ? typed : "0886" + typed;
        player.WaitFor(player.mainland ? "已登录" : "Logged in");

        // The answer to a question whose dialog is gone opens nothing.
        player.ClickMenu(player.mainland ? "我的帐号" : "My account");
        player.Type(manages + "PanelUnBound/ImageInputBg/InputFieldAccount", typed);
        player.Click(manages + "PanelUnBound/ButtonNext");
        BKPublic::DaDed::accountUI.CloseAll();
        int frames = 0;
        player.StepUntil([&] { return ++frames > 200; });
        EXPECT_FALSE(player.Part("DialogRegister"));

        // An account that doesn't exist yet is registered and leads to this game at once.
        player.ClickMenu(player.mainland ? "我的帐号" : "My account");
        player.Type(manages + "PanelUnBound/ImageInputBg/InputFieldAccount", typed);
        player.Click(manages + "PanelUnBound/ButtonNext");
        player.ProveKnown(registers + "PanelPhoneRegister", account);
        player.Click(registers + "PanelPhoneRegister/ButtonNext");
        player.Agree(registers + "PanelPhoneRegister2");
        player.Type(registers + "PanelPhoneRegister2/InputFieldPassword", "paws1234");
        player.Click(registers + "PanelPhoneRegister2/ButtonRegAndBind");
        player.Click(reminder + "ButtonBack");
        EXPECT_EQ(AccessAuthentication::CurrentQuillonAccount(), account);

        // To an account by mail, which then gets a phone.
        player.Click(manages + "PanelBound/Actions/ButtonChangeAccount2");
        const std::string change = "DialogChangeAccount/PanelLogin/";
        player.Type(change + "ImageInputBg/InputFieldAccount", "mimi@cat.example");
        player.Type(change + "InputFieldPassword", "paws1234");
        player.Click(change + "ButtonLogin");
        EXPECT_TRUE(player.PlaysWith("mimi@cat.example"));
        player.ClickMenu(player.mainland ? "我的帐号" : "My account");
        player.Click(manages + "PanelBound/Actions/ButtonBindPhone");
        player.Prove("DialogBindPhone/PanelBindPhone", typed, account);
        player.Click("DialogBindPhone/PanelBindPhone/ButtonConfirm");
        player.Click(reminder + "ButtonBack");

        player.Click(manages + "PanelBound/Actions/ButtonFindGuest");
        player.Click("DialogFindGuest/PanelFindGuest/PanelFind/ButtonFind");
        player.ClickText("@mobile");
        EXPECT_TRUE(player.StepUntil([&] { return !player.Part("DialogFindGuest"); }));
    }
}
