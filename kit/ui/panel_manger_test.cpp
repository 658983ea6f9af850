/*
 * Tests the life of panels, the countdown and the loading dialog against small templates held in
 * memory. Diary writes each hook call into a shared string, so a test can compare the whole order
 * of calls at once. The countdown and loading tests step time by hand, which makes their results
 * exact without waiting.
 */
#include "kit/ui/panel_manger.h"

#include <gmock/gmock.h>

#include "engine/assets/bundle_writer.h"
#include "engine/ui/button.h"
#include "kit/ui/loading_dialog.h"
#include "kit/ui/loading_mgr.h"
#include "tests/support/log_capture.h"
#include "tests/support/panel_looks.h"

using namespace BKPublic;
using namespace BKPublic::UI;
using testing::ElementsAre;

namespace {

// Shared by all tests here, so the fixture empties it before each one.
std::string told;

struct Diary : PanelController {
    void OnInitComponent() override { told += "made "; }
    void OnOpen() override { told += "open "; }
    void OnClose() override { told += "close "; }
};

struct Panels : testing::Test {
    Panels() {
        Engine::BundleWriter writer("resources");
        // The template is inactive on purpose: opening has to switch the panel on. The name tells
        // which template a copy came from.
        writer.Add("Template", "diary", R"({"name": "First", "active": false})");
        writer.Add("Template", "other", R"({"name": "Other"})");
        Engine::Resources::Open(Engine::Bundle::FromMemory(writer.Write()));
        told = "";
    }
    // The resources are global and would otherwise reach the next test.
    ~Panels() override { Engine::Resources::Open(nullptr); }

    LogCapture log;
    TestScreen screen;
    std::shared_ptr<PanelManger> panels = PanelManger::Instance();
};

}  // namespace

TEST_F(Panels, AreMadeOnceAndOpenedAgainAndAgain) {
    EXPECT_FALSE(panels->OpenPanel<Diary>()) << "not registered";
    panels->AddPanelPrefab<Diary>("diary", "");
    // Has no effect; the name "First (copy)" below shows that the first registration held.
    panels->AddPanelPrefab<Diary>("other", "");
    // Closing a panel that was never made does nothing, and doesn't make it either.
    panels->ClosePanel<Diary>();
    EXPECT_FALSE(panels->GetPanel<Diary>());

    auto diary = panels->OpenPanel<Diary>();
    EXPECT_EQ(diary->Owner().Name(), "First (copy)");
    EXPECT_TRUE(diary->Owner().Active());
    EXPECT_EQ(panels->OpenPanel<Diary>(), diary);
    panels->ClosePanel<Diary>();
    EXPECT_FALSE(diary->Owner().Active());
    EXPECT_EQ(panels->OpenPanel<Diary>(), diary);
    // Three openings give only two "open", because the second found the panel open already. "made"
    // comes once, as closing keeps the object.
    EXPECT_EQ(told, "made open close open ");

    panels->DestoryPanel();
    EXPECT_NE(panels->OpenPanel<Diary>(), diary) << "in the same frame already";
    EXPECT_EQ(told, "made open close open made open ");
}

TEST_F(Panels, StandOnACanvasOfTheirOwnOrOfTheGame) {
    panels->AddPanelPrefab<Diary>("diary", "");
    auto canvasOf = [](const auto& panel) { return Engine::Canvas::Of(panel->Owner()); };
    auto canvas = canvasOf(panels->OpenPanel<Diary>());
    EXPECT_EQ(canvas->Owner().Name(), "PubCanvas");
    EXPECT_EQ(canvas->SortingOrder(), 1000);
    panels->SetPubCanvasSortingOrder(5);
    EXPECT_EQ(canvas->SortingOrder(), 5);

    // The 5 above went to the canvas only, not to the default, so with -1 the game's canvas gets
    // 1000.
    panels->Initialize(screen.canvas.Get<Engine::LayoutRect>(), -1);
    EXPECT_FALSE(panels->OpenPanel<Diary>()) << "forgotten";
    panels->AddPanelPrefab<Diary>("diary", "");
    EXPECT_EQ(&canvasOf(panels->OpenPanel<Diary>())->Owner(), &screen.canvas);
    EXPECT_EQ(screen.canvas.Get<Engine::Canvas>()->SortingOrder(), 1000);
}

TEST_F(Panels, WithoutATemplateAreTriedAgainNextTime) {
    panels->AddPanelPrefab<Diary>("later", "");
    EXPECT_FALSE(panels->OpenPanel<Diary>());
    EXPECT_THAT(log.Texts(), ElementsAre("NotFind Panel AssetName : later"));
    Engine::BundleWriter writer("more resources");
    writer.Add("Template", "later", "{}");
    // The entry from above is still there, so no new registration is needed once the template can
    // be found.
    Engine::Resources::Open(Engine::Bundle::FromMemory(writer.Write()));
    EXPECT_TRUE(panels->OpenPanel<Diary>());
}

TEST(CountDown, TellsWhatIsLeftAfterEachStepOrOnlyAtTheEnd) {
    Engine::World world;
    std::vector<float> left, end;
    // Nobody keeps this countdown, so it has to stay alive by itself while it runs.
    std::make_shared<CountDown>(2.5f, [&](float time) { left.push_back(time); })->StartCountDown();
    std::make_shared<CountDown>(3.0f, [&](float time) { end.push_back(time); }, 1.0f, true)->StartCountDown();
    auto stopped = std::make_shared<CountDown>(1.0f, [](float) { FAIL(); });
    stopped->StartCountDown();
    stopped->StopCountDown();
    // Scaled time stands still, so the countdowns must follow real time. The 50 steps make 5
    // seconds, enough for both.
    world.time.scale = 0;
    for (int i = 0; i < 50; ++i) world.Step(0.1f);
    // The count goes down in whole steps and may pass zero: 2.5 less three times 1 is -0.5.
    EXPECT_THAT(left, ElementsAre(1.5f, 0.5f, -0.5f));
    EXPECT_THAT(end, ElementsAre(0.0f));

    left.clear();
    std::make_shared<CountDown>(60.0f, [&](float time) { left.push_back(time); })->StartCountDown();
    for (float seconds : {1.1f, 40.0f, 1.1f}) world.Step(seconds);
    // A long gap gives one call, not forty: after 41.1 seconds 41 steps are taken off 60, which
    // leaves 19, and at 42.2 seconds 18 are left.
    EXPECT_THAT(left, ElementsAre(59, 19, 18)) << "the player came back from another app";
}

TEST(Loading, LooksGoodEverywhere) {
    PanelLooks::CheckEverywhere("loading", [](TestScreen& screen) {
        LoadingMgr::Instance()->OpenLoading(10, {});
        for (int i = 0; i < 40; ++i) screen.Step();
    });
}

// Goes through two rounds, one closed in time and one left until the countdown of 2 seconds has
// run out.
TEST(Loading, KeepsFingersAwayUntilItIsClosed) {
    GameContent content;
    TestScreen screen;
    Engine::ComponentClass::Register<Engine::Animator>();
    SetUp::kit_ui();
    int clicks = 0, late = 0;
    auto& below = screen.Show(R"({"LayoutRect": {"size": [90, 90]}, "Image": {}, "Button": {}})");
    below.Get<Engine::Button>()->onClick.Add([&] { ++clicks; });
    auto loading = LoadingMgr::Instance();
    for (bool closed : {true, false}) {
        loading->OpenLoading(2, [&](float) { ++late; });
        // The dialog has its own canvas, so emptying the panels' canvas must leave it in place,
        // and the click below must still miss the button.
        PanelManger::Instance()->DestoryPanel();  // Doesn't concern it.
        screen.Step();
        screen.Click(below);
        EXPECT_EQ(clicks, 0);
        if (closed) loading->CloseLoading();
        // These 3 seconds are longer than the countdown, so a stopped one would give itself away
        // by calling late.
        for (int i = 0; i < 30; ++i) screen.Step(0.1f);
        // The count isn't reset between rounds; the first adds nothing, so the second brings it to
        // 1.
        EXPECT_EQ(late, closed ? 0 : 1);
        // In the first round this closes a closed dialog, which must do no harm.
        loading->CloseLoading();
        screen.Click(below);
        // The button works again, and the count goes back to 0 for the check in the next round.
        EXPECT_EQ(std::exchange(clicks, 0), 1);
    }
}
