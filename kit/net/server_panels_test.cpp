/*
 * Plays the server against the kit's dialogs and queue panel: each test sends a message, steps the
 * game until the panel shows, clicks, and compares the bytes that come back. The fixture connects
 * first and counts the packets it has looked at, so the tests read the client's answers in order.
 */
#include <gmock/gmock.h>

#include "kit/net/net_confirm_panel_mgr.h"
#include "kit/net/prompt_box_messages.h"
#include "kit/net/queue_messages.h"
#include "kit/net/queue_mgr.h"
#include "kit/ui/confirm_panel.h"
#include "kit/ui/confirm_panel_mgr.h"
#include "kit/ui/panel_manger.h"
#include "native/device/device_classes.h"
#include "tests/support/fake_game.h"
#include "tests/support/log_capture.h"
#include "tests/support/online_game.h"
#include "tests/support/panel_looks.h"

using namespace BKPublic;
using namespace BKPublic::XB;
using namespace std::string_literals;
using testing::ElementsAre;

namespace {

using ConfirmPanel::ConfirmPanelMgr;
using ConfirmPanel::NetConfirmPanelMgr;
using Queue::QueuePanel;

// What the server opens for a player who is online.
struct ServerPanels : testing::Test {
    ServerPanels() {
        SetUp::engine_ui();
        SetUp::kit_ui();
        Java::RegisterDeviceClasses();
        XB::Login::NetLogin::Instance();
        NetConfirmPanelMgr::Instance();
        Queue::QueueMgr::Instance()->Init(false);
        game.Connect();
        // Waiting for both keeps them from being taken for a test's answer; sent starts at 2 to
        // skip them.
        game.StepUntil([&] { return game.server.Received().size() == 2; });  // The answers to the hello.
    }
    template <class Panel>
    Engine::SceneObject& Next() {
        EXPECT_TRUE(game.StepUntil([&] { return game.world.FindAny<Panel>() != nullptr; }));
        return game.world.FindAny<Panel>()->Owner();
    }
    // Takes the packets one by one, so an unexpected one shows up in the next comparison.
    std::string NextSent() {
        std::size_t seen = sent++;
        game.StepUntil([&] { return game.server.Received().size() > seen; });
        return game.server.Received().at(seen);
    }

    LogCapture log;
    GameContent content;
    FakeGame host;
    OnlineGame game;
    std::size_t sent = 2;
};

}  // namespace

TEST_F(ServerPanels, AskThePlayerAndTakeTheAnswerBack) {
    struct Case {
        GS2C::PromptBox box;
        std::string texts, pressed, answer;
    };
    // The first case has no title or buttons and gets the default texts; its answer is 56 (\x38)
    // and 1 for the path, box 5 in four bytes, lowest first, and 1 for OK. In the second, -2
    // travels as FE FF FF FF, 2 means cancel, and the third button isn't shown. The last sets
    // closeButton, and its empty answer means that nothing may be sent.
    for (const auto& [box, texts, pressed, answer] :
         {Case{{5, "", "#R危险#n", {}},
               "提示|<color=red>危险</color>|确定|取消",
               "ButtonConfirm",
               "\x38\1\5\0\0\0\1"s},
          Case{{-2, "猫", "", {"好", "不好", "第三"}},
               "猫||好|不好",
               "ButtonCancel",
               "\x38\1\xFE\xFF\xFF\xFF\2"s},
          Case{{7, "", "", {"好"}, {}, 1}, "提示||好|取消", "ButtonClose", ""}}) {
        game.server.Send(box);
        auto& panel = Next<ConfirmPanel::ConfirmPanel>().Need<Engine::SceneObject>("PanelConfirm");
        std::vector<std::string> shown;
        for (const char* part : {"TextTitle", "Message", "ButtonConfirm", "ButtonCancel"})
            shown.push_back(panel.Child(part)->GetInside<UI::PubText>()->Text());
        EXPECT_EQ(Engine::Join(shown, "|"), texts);
        TestScreen::Click(panel.Need<Engine::SceneObject>(pressed));
        if (!answer.empty()) EXPECT_EQ(NextSent(), answer);
        EXPECT_FALSE(game.world.FindAny<ConfirmPanel::ConfirmPanel>());
    }
    // The pong, 92 (\x5C) and 2, has to be the very next packet; an answer to the closed dialog
    // would have come before it.
    game.server.Send(GS2C::QueuePing{});
    EXPECT_EQ(NextSent(), "\x5C\2") << "closing a dialog told the server nothing";
}

TEST_F(ServerPanels, ShowThePlaceInTheQueueUntilThePlayerLeavesIt) {
    game.server.Send(GS2C::QueuePlace{1, 1532, 90, ""});
    auto& panel = Next<QueuePanel>();
    auto& text = panel.Need<UI::PubText>("ImageBg/ImageTipsBg/TextDesc");
    EXPECT_EQ(text.Text(), "你现在的排队位置是：1532（预计等待90秒）");
    game.server.Send(GS2C::QueueLeft{});
    EXPECT_TRUE(game.StepUntil([&] { return !panel.Active(); }));
    // Opened again because QueueLeft has hidden it; the same panel object is then left by the
    // player's own click.
    UI::PanelManger::Instance()->OpenPanel<QueuePanel>();
    TestScreen::Click(panel.Need<Engine::SceneObject>("ImageBg/ButtonExit"));
    EXPECT_FALSE(panel.Active());
    EXPECT_EQ(NextSent(), "\x5C\1");
}

TEST(QueueLooks, AreGoodEverywhere) {
    LogCapture log;
    PanelLooks::CheckEverywhere("queue", [](TestScreen& screen) {
        auto queue = Queue::QueueMgr::Instance();
        queue->Init(false);
        // Called directly, as no server takes part here.
        queue->RefreshQueueInfo(Engine::Json::Object{{"iPos", 1532}, {"iSecond", 90}});
        screen.Step();
    });
}
