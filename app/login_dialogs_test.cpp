#include <gmock/gmock.h>

#include "kit/account/access_authentication.h"
#include "kit/account/ql_config.h"
#include "kit/account_dialogs/agreement/agreement_dialogs.h"
#include "kit/net/login_messages.h"
#include "tests/support/account_stage.h"

using BKPublic::DaDed::Vessel::AccessAuthentication;
using testing::IsEmpty;

// From the first welcome into the game with a platform account, over a changed mind and a wrong password.
TEST(LoginDialogs, LeadIntoTheGame) {
    for (const char* language : {"English", "ChineseSimplified"}) {
        SCOPED_TRACE(language);
        bool mainland = language != std::string("English");
        BKPublic::DaDed::Vessel::UI::AgreementDialog::isOpened = false;  // A new run of the app.
        AccountStage stage(language);
        const std::string welcome = mainland ? "DialogLoginChoiceCN/" : "DialogLoginChoiceOversea/";
        const std::string choice = welcome + "PanelLoginChoice/", login = "DialogLogin/PanelLogin/";
        const std::string agreement = mainland ? "DialogProtocolPopup/" : "DialogProtocolPopupOversea2/";

        stage.WaitFor(mainland ? "已登录" : "Logged in");  // The game server judges the password.
        EXPECT_EQ(BKPublic::DaDed::QLConfig::Language->LanguageCode, mainland ? "zh-CN" : "en");
        stage.ClickText(mainland ? "登录" : "Log in");
        stage.Click(agreement + "ButtonRefuse");
        stage.Click(choice + "ButtonLayoutGroup/ButtonAccountLogin");
        EXPECT_FALSE(stage.Part(login + "ButtonLogin")) << "only those who agree get on";
        stage.Click(choice + "ToggleService/Box");
        stage.Click(choice + "ButtonLayoutGroup/ButtonAccountLogin");

        stage.Click(login + "ButtonClose");
        EXPECT_TRUE(stage.Part(choice + "ButtonLayoutGroup"));
        stage.Click(choice + "ButtonLayoutGroup/ButtonAccountLogin");
        stage.Type(login + "ImageInputBg/InputFieldAccount", "mimi@cat.example");
        stage.Type(login + "InputFieldPassword", "claws1234");
        stage.Click(login + "ButtonLogin");
        stage.WaitFor(mainland ? "帐号或密码错误" : "Wrong account or password");
        EXPECT_FALSE(stage.Part("DialogLoading"));
        stage.Type(login + "InputFieldPassword", "paws1234");
        stage.Click(login + "ButtonLogin");
        EXPECT_TRUE(stage.StepUntil([&] { return !stage.Part(choice + "ButtonLayoutGroup"); }));
        EXPECT_TRUE(stage.StepUntil(
            [] { return AccessAuthentication::CurrentQuillonAccount() == "mimi@cat.example"; }));
        stage.WaitFor(mainland ? "已登录" : "Logged in");
        stage.host->Step(2);
        EXPECT_TRUE(stage.Text(mainland ? "已登录" : "Logged in")) << "the new connection stays";

        stage.game.Send(BKPublic::XB::GS2C::LoggedOut{1});  // Another device logged in.
        stage.ClickText(mainland ? "在此登录" : "Play here");
        stage.WaitFor(mainland ? "已登录" : "Logged in");
        if (mainland) {
            stage.ClickText("登录");
            stage.Click(choice + "ToggleService/Box");
            stage.Click(choice + "ButtonLayoutGroup/ButtonGuestLogin");
            stage.WaitFor("请使用帐号登录");  // A new guest would miss his progress.
        }
        EXPECT_THAT(stage.log.Texts(Engine::LogKind::Exception), IsEmpty());
    }
}

// The platform's own app on the phone knows the player already.
TEST(LoginDialogs, OfferTheAppThatKnowsThePlayer) {
    BKPublic::DaDed::Vessel::UI::AgreementDialog::isOpened = true;
    AccountStage stage("ChineseSimplified");
    Engine::Settings::Set("device.platformApp", Engine::Json::Object{{"user", "cat"}, {"password", "meow"}});
    const std::string choice = "DialogLoginChoiceCN/PanelLoginChoice/";
    stage.ClickText("登录");
    stage.Click(choice + "ToggleService/Box");
    stage.Click(choice + "ButtonLayoutGroup/ButtonAccountLogin");
    stage.ClickText("打开");
    EXPECT_TRUE(stage.StepUntil([&] { return !stage.Part(choice + "ButtonLayoutGroup"); }));
    EXPECT_THAT(stage.log.Texts(Engine::LogKind::Exception), IsEmpty());
}
