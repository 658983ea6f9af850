#include <gmock/gmock.h>

#include "engine/base/clock.h"
#include "kit/account/account_ui.h"
#include "kit/identity/real_name/anti_addiction_mgr.h"
#include "kit/identity/real_name/anti_addiction_panel.h"
#include "kit/identity/real_name/certification_panel.h"
#include "kit/identity/real_name/change_tips_controller.h"
#include "kit/identity/real_name/change_tips_panel.h"
#include "kit/identity/real_name/comfirm_panels.h"
#include "kit/identity/real_name/net_verification.h"
#include "kit/identity/real_name/real_name_messages.h"
#include "kit/identity/real_name/verification_guide_panel.h"
#include "kit/identity/real_name/verification_mgr.h"
#include "kit/identity/real_name/verification_panel.h"
#include "kit/net/error_tip_mgr.h"
#include "kit/ui/loading_dialog.h"
#include "kit/ui/panel_manger.h"
#include "kit/ui/tips_manager.h"
#include "native/device/device_classes.h"
#include "tests/support/fake_game.h"
#include "tests/support/full_disk.h"
#include "tests/support/online_game.h"
#include "tests/support/panel_looks.h"

using namespace BKPublic;
using namespace BKPublic::Verification;
using testing::ElementsAre;
using testing::HasSubstr;

namespace SetUp {
void kit_identity();
}

namespace {

constexpr auto adult = "110101199001011237", child = "110101201501011233", name = "王小猫";

void SetUpIdentity() {
    SetUp::engine_ui();
    SetUp::kit_ui();
    SetUp::kit_identity();
    Engine::ComponentClass::Register<Engine::Animator>();
    XB::NetVerification::NetVerification::Instance()->Init();
    XB::NetVerification::NetPubVerification::Instance()->Init();
    VerificationMgr::Instance()->SetGuideToBindPathUIPath("prefab/GuideToBind", "com.brasko.verification");
}

template <class Panel>
Engine::Ref<Panel> Shown() {
    auto panel = UI::PanelManger::Instance()->GetPanel<Panel>();
    return panel && panel->Owner().Active() ? panel : nullptr;
}

struct RealName : testing::Test {
    RealName() {
        SetUpIdentity();
        manager = VerificationMgr::Instance();
        manager->VerificationSuccessCB = [this](bool accepted) { told.push_back(accepted); };
        UI::TipsManager::ActShowPrompt = [this](std::string text) { prompts.push_back(text); };
        game.ConnectToSilentServer();
    }
    ~RealName() override {
        UI::TipsManager::ActShowPrompt = nullptr;
        Engine::Clock::Set(std::nullopt);
    }

    void Hear(const auto& message) { game.Hear(message); }
    template <class Panel>
    void Press(const std::string& path) {
        auto panel = Shown<Panel>();
        ASSERT_TRUE(panel) << path;
        auto& button = panel->Owner().template Need<UI::PubButton>(path);
        ASSERT_TRUE(button.Owner().Active() && button.CanInteract()) << path;
        button.onClick();
        game.world.Step(0.01f);
    }
    void Fill(const std::string& theName, const std::string& number) {
        auto& form = Shown<VerificationPanel>()->Owner();
        form.Need<Engine::InputField>("PanelLogin/InputFeildName").SetText(theName);
        form.Need<Engine::InputField>("PanelLogin/InputFeildNumber").SetText(number);
        Press<VerificationPanel>("PanelLogin/ButtonConfirm");
    }
    bool Sent(const auto& message) { return game.Sent(message); }

    GameContent content;
    FakeGame host;
    OnlineGame game;
    std::shared_ptr<VerificationMgr> manager;
    std::vector<std::string> prompts;
    std::vector<bool> told;
};

}  // namespace

TEST_F(RealName, IsAskedCheckedConfirmedAndSent) {
    Hear(GS2C::New::BindInfo{});
    EXPECT_TRUE(Shown<VerificationPanel>());
    Fill("", adult);
    Fill(name, "1");
    EXPECT_THAT(prompts, ElementsAre("姓名不能为空", "身份证号码必须为18位，请检查确认"));
    EXPECT_FALSE(Shown<VerificationComfirmPanel>());

    Fill(" 王\u3000小猫 ", std::string(adult) + "\u3000");
    Press<VerificationComfirmPanel>("PanelRemind/ButtonCancel");
    EXPECT_FALSE(Shown<VerificationComfirmPanel>());
    Fill(name, adult);
    Press<VerificationComfirmPanel>("PanelRemind/ButtonComfirm");
    EXPECT_TRUE(Sent(C2GS::SetIdentity{.idCard = adult, .name = name, .platform = 2}));
    EXPECT_TRUE(Shown<UI::LoadingDialog>());

    Hear(GS2C::New::SubmitResult{.result = 0});
    EXPECT_FALSE(Shown<UI::LoadingDialog>());
    EXPECT_FALSE(Shown<VerificationPanel>());
    EXPECT_TRUE(manager->IsBind());
    EXPECT_THAT(told, ElementsAre(false, true));
    Hear(GS2C::New::SubmitResult{.result = 0});  // Once more, for a form that is closed.
    EXPECT_EQ(told.size(), 2u);
}

TEST_F(RealName, TellsChildrenTheirRulesAndPeopleFromElsewhereNothing) {
    Engine::Clock::Set(std::chrono::sys_days(std::chrono::year(2026) / 12 / 24));
    Hear(GS2C::New::RegionSwitch{{0}});
    Hear(GS2C::New::BindInfo{});
    Fill(name, child);
    Press<VerificationChildConfirmPanel>("NameVerificationTips/ButtonTips");
    Press<VerificationChildConfirmPanel>("ChildTips/ButtonConfirm");
    Press<VerificationChildConfirmPanel>("NameVerificationTips/ButtonCancel");

    auto& regions = Shown<VerificationPanel>()->Owner().Need<UI::PubDropdown>("PanelLogin/DropdownRegion");
    regions.SetValue(1);
    Fill("Tom Cat", "H123");
    Press<VerificationComfirmPanel>("PanelRemind/ButtonComfirm");
    EXPECT_TRUE(Sent(C2GS::SetIdentity{.area = 1, .idCard = "H123", .name = "TomCat", .platform = 2}));
}

TEST_F(RealName, IsRefusedThriceAndThenWaitsAMinute) {
    Hear(GS2C::New::BindInfo{});
    for (int i = 0; i < 6; ++i) Hear(GS2C::New::SubmitResult{.result = 202});  // Each comes twice.
    auto& confirm = Shown<VerificationPanel>()->Owner().Need<UI::PubButton>("PanelLogin/ButtonConfirm");
    auto& label = confirm.Owner().Need<UI::PubText>("TextLogin");
    EXPECT_FALSE(confirm.Interactable());
    for (int i = 0; i < 15; ++i) game.world.Step(0.1f);
    EXPECT_EQ(label.Text(), "59s");
    for (int i = 0; i < 600; ++i) game.world.Step(0.1f);
    EXPECT_TRUE(confirm.Interactable());
    EXPECT_EQ(label.Text(), "确 定");
    Hear(GS2C::New::SubmitResult{.result = 202});
    EXPECT_TRUE(confirm.Interactable()) << "it counts anew";
}

TEST_F(RealName, EndsAWaitForASilentServer) {
    Hear(GS2C::New::BindInfo{});
    Fill(name, adult);
    Press<VerificationComfirmPanel>("PanelRemind/ButtonComfirm");
    for (int i = 0; i < 115; ++i) game.world.Step(0.1f);
    EXPECT_THAT(prompts, ElementsAre("网络连接超时，请重试"));
    EXPECT_FALSE(Shown<UI::LoadingDialog>());
    EXPECT_TRUE(Shown<VerificationPanel>());
}

// An identity for an account that was just registered doesn't count for the player who comes after.
TEST_F(RealName, OfANewAccountIsSentForItAlone) {
    std::vector<std::string> next;
    auto registers = [&](bool byMail) {
        DaDed::identityNews.AskForRealName({.name = "mimi@cat.example",
                                            .isMailRegister = byMail,
                                            .OnQLLogin = [&] { next.push_back("log in"); },
                                            .OnRegisterSuccess = [&] { next.push_back("tell"); }});
        Fill(name, adult);
        Press<VerificationComfirmPanel>("PanelRemind/ButtonComfirm");
    };
    registers(false);
    EXPECT_TRUE(Sent(C2GS::SetIdentity{
        .type = 2, .idCard = adult, .name = name, .account = "mimi@cat.example", .platform = 2}));
    Hear(GS2C::New::SubmitResult{.result = 0});
    EXPECT_THAT(next, ElementsAre("log in", "tell"));
    EXPECT_FALSE(manager->isFirstLogin);

    registers(true);
    UI::PanelManger::Instance()->ClosePanel<VerificationPanel>();
    EXPECT_FALSE(manager->IsRegistering()) << "the next form is about whoever plays";
    registers(true);
    DaDed::identityNews.BeginLogin();
    EXPECT_FALSE(manager->isMailRegister);
    Hear(GS2C::New::SubmitResult{.result = 0});
    EXPECT_EQ(next.size(), 2u);
}

// Late and doubled answers are about the account that plays, and the new one would be left without name and
// login.
TEST_F(RealName, OfANewAccountIsAcceptedOnlyByItsOwnAnswer) {
    manager->RequestVerificationInfo();
    EXPECT_TRUE(Shown<UI::LoadingDialog>()) << "the player needn't tap twice";
    int logins = 0;
    DaDed::identityNews.AskForRealName({.name = "mimi@cat.example", .OnQLLogin = [&] { ++logins; }});
    auto& typed = Shown<VerificationPanel>()->Owner().Need<Engine::InputField>("PanelLogin/InputFeildNumber");
    typed.SetText(adult);
    Hear(GS2C::New::BindInfo{{.bindFlag = Bind_Success, .idCard = child, .name = name}});
    EXPECT_FALSE(Shown<UI::LoadingDialog>());
    Hear(GS2C::New::BindInfo{});
    Hear(GS2C::New::Status{{Bind_Fail}});
    Hear(GS2C::Old::ShowForm{.bindFlag = Bind_Success});
    Hear(GS2C::New::Flag{{Bind_Success}});
    Hear(GS2C::New::SubmitResult{.result = 0});
    ASSERT_TRUE(Shown<VerificationPanel>());
    EXPECT_EQ(typed.Text(), adult);
    EXPECT_EQ(logins, 0);

    Fill(name, adult);
    Press<VerificationComfirmPanel>("PanelRemind/ButtonComfirm");
    Hear(GS2C::New::SubmitResult{.result = 58});  // The first answer was lost.
    EXPECT_EQ(logins, 1);
    EXPECT_FALSE(Shown<VerificationPanel>());
}

// A slow server answers first what was sent first, and a lost connection leaves nothing to answer.
TEST_F(RealName, IsAcceptedByTheAnswerInTurn) {
    auto tell = [&] {
        Fill(name, adult);
        Press<VerificationComfirmPanel>("PanelRemind/ButtonComfirm");
    };
    int logins = 0;
    for (bool isLost : {false, true}) {
        manager->ShowVerificatonPanel(Bind_None, "", "");
        tell();
        if (isLost) game.ConnectToSilentServer();
        DaDed::identityNews.AskForRealName({.name = "mimi@cat.example", .OnQLLogin = [&] { ++logins; }});
        const int before = logins;
        for (int i = 0; i < 2; ++i) tell();
        if (!isLost) Hear(GS2C::New::SubmitResult{.result = 0});
        EXPECT_EQ(logins, before) << "this was about the one who plays";
        Hear(GS2C::New::SubmitResult{.result = 202});
        Hear(GS2C::New::SubmitResult{.result = 0});
        EXPECT_EQ(logins, before + 1);
    }
}

TEST_F(RealName, IsTypedInPeaceUntilItIsKnown) {
    auto type = [](const std::string& text) {
        Shown<VerificationPanel>()
            ->Owner()
            .Need<Engine::InputField>("PanelLogin/InputFeildNumber")
            .SetText(text);
    };
    auto typed = [] {
        return Shown<VerificationPanel>()
            ->Owner()
            .Need<Engine::InputField>("PanelLogin/InputFeildNumber")
            .Text();
    };
    const GS2C::New::BindInfo known{{.bindFlag = Bind_Success, .idCard = adult, .name = name}};
    Hear(GS2C::New::BindInfo{});
    type(adult);
    Hear(GS2C::New::BindInfo{});
    EXPECT_EQ(typed(), adult);
    Hear(known);
    EXPECT_EQ(typed(), "已设置");

    manager->ShowNewVerificatonPanel(Bind_Reset, true, "", "");
    type(child);
    Hear(known);
    EXPECT_EQ(typed(), child);
}

TEST_F(RealName, EndsAForcedGuideAlsoForGamesThatHearOfIt) {
    int heard = 0;
    manager->OnCloseGuidePanel = [&] { ++heard; };
    Hear(GS2C::Guide{{Bind_Force}});
    EXPECT_TRUE(Shown<VerificationGuidePanel>());
    Hear(GS2C::New::Flag{{Bind_Success}});
    EXPECT_FALSE(Shown<VerificationGuidePanel>());
    EXPECT_EQ(heard, 1);
}

TEST_F(RealName, SpeaksTheOldGenerationWhereTheGameWantsIt) {
    manager->SetUseProtocol(true);
    XB::NetVerification::NetVerification::Instance()->Init();
    manager->RequestVerificationInfo();
    EXPECT_TRUE(Sent(C2GS::OldRequestInfo{}));
    Hear(GS2C::Old::BindInfo{});
    Fill(name, adult);
    Press<VerificationComfirmPanel>("PanelRemind/ButtonComfirm");
    EXPECT_TRUE(Sent(C2GS::OldSetIdentity{0, adult, name}));
    Hear(GS2C::Old::SubmitResult{.result = 0});
    EXPECT_FALSE(Shown<VerificationPanel>());
}

TEST_F(RealName, IsWaitedForAndAskedAgain) {
    Hear(GS2C::New::OpenStatus{});
    const std::string again = "CertificationTips/ButtonAgain";
    Press<CertificationPanel>(again);
    EXPECT_TRUE(Sent(C2GS::QueryVerifyInfo{}));
    Press<CertificationPanel>(again);
    EXPECT_THAT(prompts, ElementsAre("点击过于频繁，请稍后再重新查询"));
    Hear(GS2C::New::Status{{Bind_Check}});
    EXPECT_FALSE(Shown<UI::LoadingDialog>());
    EXPECT_TRUE(Shown<CertificationPanel>());
    Hear(GS2C::New::Status{{Bind_Fail}});
    EXPECT_FALSE(Shown<CertificationPanel>());
    EXPECT_TRUE(Shown<VerificationPanel>());
    Hear(GS2C::New::Flag{{Bind_Success}});
    EXPECT_FALSE(Shown<VerificationPanel>());
}

TEST_F(RealName, ThatIsKnownIsNeverShown) {
    Hear(GS2C::New::BindInfo{{.bindFlag = Bind_Check, .idCard = adult, .name = name}});
    EXPECT_TRUE(manager->IsBind());
    auto& form = Shown<VerificationPanel>()->Owner();
    EXPECT_EQ(form.Need<Engine::InputField>("PanelLogin/InputFeildNumber").Text(), "已设置");
    EXPECT_EQ(manager->CodeIDCard(adult), "11****************");
    EXPECT_EQ(manager->CodeIDCard("1"), "");
    Press<VerificationPanel>("PanelLogin/ButtonShut");
    Hear(GS2C::New::BindInfo{{.bindFlag = Bind_Success, .idCard = adult}});  // Half an identity is none.
    EXPECT_FALSE(manager->IsBind());
}

// It lies on the panel of the minors until the player has another account.
TEST_F(RealName, OfAChildEndsTheEvening) {
    using Panel = AntiAddictionPanel;
    auto text = [] { return Shown<Panel>()->Owner().Need<UI::PubText>("TipsPanel/TextTimeLimit").Text(); };
    Hear(GS2C::TimeLimit{{5}});
    EXPECT_THAT(text(), HasSubstr("5分钟"));
    Press<Panel>("TipsPanel/ButtonComfirm");
    EXPECT_FALSE(Shown<Panel>());

    int dialogs = 0;
    DaDed::accountUI.OpenSwitchDialog = [&] { ++dialogs; };
    for (int i = 0; i < 3; ++i) Hear(GS2C::TimeLimit{{0}});
    EXPECT_FALSE(Shown<Panel>()->Owner().Child("TipsPanel/ButtonComfirm")->Active());
    Press<Panel>("TipsPanel/ButtonChange");
    EXPECT_EQ(dialogs, 1);
    DaDed::accountUI.OpenSwitchDialog = [] {};
    DaDed::identityNews.BeginLogin();
    EXPECT_FALSE(Shown<Panel>());

    Login::ErrorTipMgr::Instance()->ShowErrorTipPanel(103);
    EXPECT_THAT(text(), HasSubstr("时长已达上限"));

    std::vector<std::string> heard;
    AntiAddictionMgr::Instance()->bIsUsingPubUI = false;
    manager->OnTimeLimite = [&](int minutes, std::string) { heard.push_back(std::to_string(minutes)); };
    manager->OnCurfewTime = [&](std::string) { heard.push_back("curfew"); };
    Hear(GS2C::TimeLimit{{7}});
    Hear(GS2C::Curfew{});
    EXPECT_THAT(heard, ElementsAre("7", "curfew"));
}

TEST_F(RealName, ChangedElsewhereIsToldOnceADay) {
    Java::RegisterDeviceClasses();
    constexpr int night = 1'700'000'000;
    GS2C::New::Reset reset{{.deviceId = "device 1", .account = "13900005678@cat.example", .time = night}};
    Hear(reset);
    EXPECT_FALSE(Shown<ChangeTipsPanel>());  // It happened here.
    reset.deviceId = "another";
    reset.account = "to<m12@cat.example";
    Hear(reset);
    ASSERT_TRUE(Shown<ChangeTipsPanel>());
    EXPECT_THAT(Shown<ChangeTipsPanel>()->Owner().Need<UI::PubText>("PanelRemind/TextDesc1").Text(),
                HasSubstr("t*m12@cat.example"));
    Press<ChangeTipsPanel>("PanelRemind/ButtonComfirm");
    Hear(reset);
    EXPECT_FALSE(Shown<ChangeTipsPanel>());
    reset.account = "luna@cat.example";
    const FullDisk full;
    Hear(reset);
    Press<ChangeTipsPanel>("PanelRemind/TextTips/ButtonCancel");
    EXPECT_TRUE(Shown<VerificationPanel>());
}

TEST(ChangeTipsController, CountsTheNightToTheDayBefore) {
    auto at = [](int hour, int minute) {
        std::tm time{
            .tm_min = minute, .tm_hour = hour, .tm_mday = 1, .tm_mon = 2, .tm_year = 126, .tm_isdst = -1};
        Engine::Clock::Set(std::chrono::system_clock::from_time_t(std::mktime(&time)));
        return ChangeTipsController::GetDateStr();
    };
    EXPECT_EQ(at(4, 59), "2026-2-28");
    EXPECT_EQ(at(5, 0), "2026-3-1");
    Engine::Clock::Set(std::nullopt);
}

TEST(RealNameLooks, FitEveryScreenAndLanguage) {
    using Manager = VerificationMgr;
    std::pair<const char*, void (*)()> panels[] = {
        {"form", [] { Manager::Instance()->ShowVerificatonPanel(Bind_None, "", ""); }},
        {"form-regions",
         [] {
             Manager::Instance()->SetbShowAreaList(true);
             Manager::Instance()->ShowNewVerificatonPanel(Bind_Fail, true, "", "");
         }},
        {"form-known", [] { Manager::Instance()->ShowNewVerificatonPanel(Bind_Success, true, "", ""); }},
        {"form-known-old", [] { Manager::Instance()->ShowVerificatonPanel(Bind_Success, "", ""); }},
        {"confirm", [] { UI::PanelManger::Instance()->OpenPanel<VerificationComfirmPanel>(); }},
        {"confirm-child", [] { UI::PanelManger::Instance()->OpenPanel<VerificationChildConfirmPanel>(); }},
        {"status", [] { UI::PanelManger::Instance()->OpenPanel<CertificationPanel>(); }},
        {"teens", [] { Manager::Instance()->ShowTeenLoginTipsPanel(); }},
        {"guide", [] { Manager::Instance()->ShowVerificatonGuidePanel(Bind_Force); }},
        {"reset",
         [] {
             UI::PanelManger::Instance()->AddPanelPrefab<ChangeTipsPanel>("prefab/changeverificationtips",
                                                                          "com.brasko.verification");
             UI::PanelManger::Instance()->OpenPanel<ChangeTipsPanel>()->InitInfo("m*imi@brasko-cats.example",
                                                                                 "2026-12-24 20:00:00");
         }},
        {"curfew", [] { AntiAddictionMgr::Instance()->TellCurfew(); }},
        {"minutes", [] { AntiAddictionMgr::Instance()->TellTimeLimit(15); }},
    };
    for (const auto& [name, show] : panels)
        PanelLooks::CheckEverywhere(std::string("identity-") + name,
                                    [&](TestScreen& screen) {
                                        FakeGame host;
                                        SetUpIdentity();
                                        show();
                                        for (int i = 0; i < 3; ++i) screen.world.Step(0.01f);
                                    },
                                    {"SimplifiedChinese", "English", "TraditionalChinese", "Japanese"});
}
