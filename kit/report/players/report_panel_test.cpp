#include "kit/report/players/report_panel.h"

#include <gmock/gmock.h>

#include "engine/base/clock.h"
#include "kit/net/feature_messages.h"
#include "kit/report/players/report_module.h"
#include "kit/ui/tips_manager.h"
#include "tests/support/fake_game.h"
#include "tests/support/online_game.h"
#include "tests/support/panel_looks.h"

using namespace BKPublic;
using namespace BKPublic::Report;
using Engine::Ref;
using testing::ElementsAre;
using testing::EndsWith;
using testing::HasSubstr;

namespace SetUp {
void kit_report();
}

namespace {

Evidence Said(int secondsAgo, int type, const std::string& text) {
    return {.iType = type,
            .iTime = static_cast<int>(Engine::Clock::UnixSeconds()) - secondsAgo,
            .sChannelName = "world",
            .sVoiceUrl = "voice/" + text,
            .sVoiceLen = "3",
            .sText = text};
}

struct ReportPanelTest : testing::Test {
    ReportPanelTest() {
        SetUp::engine_ui();
        SetUp::kit_ui();
        SetUp::kit_report();
        module = ReportModule::Instance();
        module->PostReportEvidence = [this](ReportInfo report) { sent.push_back(report); };
        UI::TipsManager::ActShowPrompt = [this](std::string text) { prompts.push_back(text); };
        game.Connect();
        game.StepUntil([&] { return game.network->GetNetClient()->IsConnected(); });
    }

    ~ReportPanelTest() override { UI::TipsManager::ActShowPrompt = nullptr; }

    void Open(const std::string& name = "Tom") {
        module->OpenReportDlg(7, name);
        panel = &game.world.FindAny<ReportPanel>()->Owner();
        game.world.Step(0.01f);
    }
    void Press(const std::string& path) { panel->Need<UI::PubButton>("PanelReport/" + path).onClick(); }
    void Reason(const std::string& name) {
        panel->Need<Engine::Toggle>("PanelReport/ReportReason/ToggleGroup/Toggle" + name).SetIsOn(true);
    }

    GameContent content;
    FakeGame host;
    OnlineGame game;
    std::shared_ptr<ReportModule> module;
    Ref<Engine::SceneObject> panel;
    std::vector<ReportInfo> sent;
    std::vector<std::string> prompts;
};

}  // namespace

TEST_F(ReportPanelTest, SendsWhatThePlayerTicked) {
    module->sChannelName = "world";
    module->SetPublicChannel({"world"});
    module->sArgs = "&more";
    module->SetEvidence({Said(9, Evidence::Text, "old &\nbad"), Said(1800, Evidence::Text, "too old"),
                         Said(8, 4, "?"), Said(5, Evidence::RecognisedVoice, "worse")});
    Open();
    ASSERT_EQ(module->lReportItem.size(), 2u);
    auto& shown = module->lReportItem[1].tick->Owner().Need<UI::PubText>("TextEvidence");
    EXPECT_EQ(shown.Text(), "world[Tom]old & bad") << "in one line";
    Press("ButtonSubmit");
    Reason("Insult");
    Press("ButtonSubmit");
    EXPECT_THAT(sent, testing::IsEmpty());
    EXPECT_THAT(prompts, ElementsAre("请先选择举报原因", "举报证据不能为空，请勾选被举报人的不良发言证据"));

    for (const auto& item : module->lReportItem) item.tick->SetIsOn(true);
    panel->Need<Engine::InputField>("PanelReport/ReportDesc/InputField").SetText("every day");
    Press("ButtonSubmit");
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_EQ(sent[0].iPlayerId, 7);
    EXPECT_EQ(sent[0].iReason, 4);
    EXPECT_EQ(sent[0].sArgs, "ispublic=1&more");
    EXPECT_THAT(sent[0].sContent, testing::StartsWith("#<[20"));
    EXPECT_THAT(sent[0].sContent, HasSubstr("]【world】[Tom]old &\nbad#<["));
    EXPECT_THAT(sent[0].sContent, EndsWith("[Tom]voice/worse#voicetextworsevoicetext##>every day"));
    EXPECT_FALSE(panel->Active());
    EXPECT_THAT(module->lEvidence, testing::IsEmpty());
}

TEST_F(ReportPanelTest, KeepsWhatWasWrittenWhileThereIsNoConnection) {
    Open();
    Reason("Irregularities");
    game.network->GetNetClient()->Disconnect();
    Press("ButtonSubmit");
    EXPECT_THAT(prompts, ElementsAre("网络已断开"));
    EXPECT_TRUE(panel->Active());
}

TEST_F(ReportPanelTest, AllowsOnlySoManyTicks) {
    std::vector<Evidence> said;
    for (int i = 0; i < 150; ++i) said.push_back(Said(i, Evidence::Text, "line"));
    module->SetEvidence(said);
    module->iMaxSelect = 2;
    Open();
    ASSERT_EQ(module->lReportItem.size(), 99u);
    for (int i = 0; i < 3; ++i) module->lReportItem[i].tick->SetIsOn(true);
    EXPECT_FALSE(module->lReportItem[2].tick->IsOn());
    EXPECT_EQ(prompts.size(), 1u);
    module->lReportItem[0].tick->SetIsOn(false);
    module->lReportItem[3].tick->SetIsOn(true);
    EXPECT_TRUE(module->lReportItem[3].tick->IsOn());
    Press("ButtonClose");
    module->SetEvidence(said);
    Open("Kim");
    module->lReportItem[0].tick->SetIsOn(true);
    EXPECT_TRUE(module->lReportItem[0].tick->IsOn()) << "the next report counts anew";
}

TEST_F(ReportPanelTest, StaysWithThePlayerWhoIsBeingReported) {
    Open();
    Reason("Irregularities");
    module->OpenReportDlg(8, "Luna");
    module->Post(9, ReportModule::withoutEvidence, nullptr, "by a script");
    Press("ButtonSubmit");
    ASSERT_EQ(sent.size(), 2u);
    EXPECT_EQ(sent[1].iPlayerId, 7);
    module->OpenReportDlg(8, "Luna");
    EXPECT_TRUE(panel->Active());
    EXPECT_EQ(module->iPlayerId, 8);
}

TEST_F(ReportPanelTest, CutsALongNameAndShowsItWholeWhenAsked) {
    Open("猫猫猫猫猫猫");
    auto& name = panel->Need<UI::PubText>("PanelReport/BasicInfo/TextReportName/ButtonName/TextName");
    EXPECT_EQ(name.Text(), "猫猫猫猫猫...");
    Ref<Engine::SceneObject> tips = panel->Need("PanelReport/BasicInfo/TextReportName/ImageTips");
    Press("BasicInfo/TextReportName/ButtonName");
    EXPECT_TRUE(tips->Active());
    for (int i = 0; i < 60; ++i) game.world.Step(0.1f);
    EXPECT_FALSE(tips->Active());

    module->OpenReportDlg(0, "Tom");
    EXPECT_THAT(prompts, ElementsAre("获取角色数据失败，请重试"));
}

TEST(ReportPanelLooks, FitsEveryScreen) {
    PanelLooks::CheckEverywhere("report", [](TestScreen& screen) {
        SetUp::kit_report();
        auto module = ReportModule::Instance();
        module->SetEvidence({Said(5, Evidence::Text, "You are a bad cat and your mice are slow"),
                             Said(9, Evidence::Voice, "x"), Said(12, Evidence::RecognisedVoice, "bad")});
        module->OpenReportDlg(100123, "Tom the Cat of Nine Lives");
        for (int i = 0; i < 3; ++i) screen.world.Step(0.01f);
    });
}
