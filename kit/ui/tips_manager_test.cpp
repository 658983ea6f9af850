/*
 * Drives TipsManager through a test screen, frame by frame, and reads back which toasts stand
 * there, how opaque they are and where they lie. The fixture starts the kit in English, so
 * messages given as Chinese keys come out translated. The cases cover the life of one toast, the
 * stack and its limit of two, and handlers with which a game shows the message itself. Since
 * toasts change only as frames pass, most checks come after a run of steps.
 */
#include "kit/ui/tips_manager.h"

#include <gmock/gmock.h>

#include "engine/ui/image.h"
#include "kit/foundation/device/permission.h"
#include "kit/ui/tips.h"
#include "tests/support/log_capture.h"
#include "tests/support/panel_looks.h"

using namespace BKPublic;
using namespace BKPublic::UI;
using testing::ElementsAre;

namespace {

struct Toasts : testing::Test {
    Toasts() {
        SetUp::kit_ui();
        XB::International::TranslatorManager::Instance()->InitData("English");
    }

    // Fifty steps count as a second, and a part of a step is dropped: 0.25 gives 12.
    void Run(float seconds) {
        for (int i = 0; i < static_cast<int>(seconds * 50); ++i) screen.Step();
    }
    // From the top to the bottom.
    std::vector<std::string> Shown() {
        std::vector<std::string> texts;
        for (const auto& toast : screen.world.FindAll<Tips>())
            texts.push_back(toast->Owner().Need<Engine::Label>("TextTips").Text());
        return texts;
    }

    // Declared first and so destroyed last, which lets it still catch what the other members log
    // on their way out.
    LogCapture log;
    GameContent content;
    TestScreen screen;
    std::shared_ptr<TipsManager> tips = TipsManager::Instance();
};

}  // namespace

TEST(ToastLooks, AreGoodEverywhere) {
    PanelLooks::CheckEverywhere("toasts", [](TestScreen& screen) {
        LogCapture log;
        for (const char* text : {"网络已断开", "上传或保存图片需访问相册，请同意访问相册权限后重试"}) {
            TipsManager::Instance()->EasyShowPrompt(text);
            // Thirty steps take a toast past its fading in, so it is looked at in full.
            for (int i = 0; i < 30; ++i) screen.Step();
        }
    });
}

TEST_F(Toasts, ComeStayAndGo) {
    tips->EasyShowPrompt("{0}秒后可重试", TextMap{{"{0}", "5"}});
    EXPECT_THAT(Shown(), ElementsAre("Try again in 5 s"));
    auto toast = screen.world.FindAny<Tips>();
    EXPECT_EQ(toast->Owner().Name(), "tips_item_1");
    auto alpha = [&] {
        float text = toast->Owner().Need<Engine::Label>("TextTips").Color().a;
        // Text and background must fade together, so each call compares the two.
        EXPECT_EQ(toast->Owner().Need<Engine::Image>("").Color().a, text);
        return text;
    };
    EXPECT_EQ(alpha(), 0);
    // The runs add up to 12, 27, 147, 164 and 184 steps: half faded in, full, still full, half
    // faded out, gone.
    Run(0.25f);
    EXPECT_NEAR(alpha(), 0.5f, 0.1f);
    Run(0.3f);
    EXPECT_EQ(alpha(), 1);
    EXPECT_EQ(toast->Owner().Need<Engine::LayoutRect>("").Position(), (Engine::Vector2{0, -90}));
    Run(2.4f);
    EXPECT_EQ(alpha(), 1);
    Run(0.35f);
    EXPECT_NEAR(alpha(), 0.5f, 0.2f);
    Run(0.4f);
    EXPECT_THAT(Shown(), ElementsAre());
    tips->EasyShowPrompt("");
    EXPECT_THAT(Shown(), ElementsAre()) << "there is nothing to tell";
}

TEST_F(Toasts, ComeAndGoInAPausedGameButCanBeReadAfterALongFrame) {
    // Scaled time stands still here, so the toast has to live by unscaled time.
    screen.world.time.scale = 0;
    screen.world.time.longestStep = 0.333f;
    tips->EasyShowPrompt("meow");
    Run(0.1f);
    // Nine seconds are longer than the whole life of a toast in the test above. One that counted
    // this frame in full would be gone before anybody could read it.
    screen.Step(9);
    EXPECT_THAT(Shown(), ElementsAre("meow"));
    Run(4);
    EXPECT_THAT(Shown(), ElementsAre());
}

TEST_F(Toasts, LeaveLongOnesAboveThemInSight) {
    std::string lines;
    for (int i = 0; i < 30; ++i) lines += "purr purr ";
    for (const std::string& text : {lines, std::string("meow")}) {
        tips->EasyShowPrompt(text);
        Run(0.6f);
    }
    auto& lower = screen.world.FindAll<Tips>().back()->Owner().Need<Engine::LayoutRect>("");
    auto& upper = screen.world.FindAll<Tips>().front()->Owner().Need<Engine::LayoutRect>("");
    EXPECT_GT(upper.Height(), lower.Height() * 1.5f);
    // Compares edges, since the heights differ: the lower edge of the upper toast lies 5 above the
    // upper edge of the lower one.
    EXPECT_EQ(upper.Position().y + upper.Area().y, lower.Position().y + lower.Area().Top() + 5);
}

TEST_F(Toasts, StackUpAndTakeThePlaceOfTheSameMessage) {
    auto show = [&](const std::string& text, std::optional<TextMap> parameters = std::nullopt) {
        tips->EasyShowPrompt(text, parameters);
        Run(0.6f);
    };
    show("一");
    show("二");
    auto& lower = screen.world.FindAll<Tips>().back()->Owner().Need<Engine::LayoutRect>("");
    auto& upper = screen.world.FindAll<Tips>().front()->Owner().Need<Engine::LayoutRect>("");
    EXPECT_EQ(upper.Position().y, lower.Position().y + lower.Height() + 5);
    // The older 一 gives way, so the new one comes in below 二 and the limit is not reached.
    show("一");
    EXPECT_THAT(Shown(), ElementsAre("二", "一"));
    // This one replaces nothing, so the limit of two pushes out 二, the oldest.
    show("一", TextMap{{"{0}", "1"}, {"{1}", "2"}});
    EXPECT_THAT(Shown(), ElementsAre("一", "一")) << "with parameters it is another one";
    show("一", TextMap{{"{1}", "2"}, {"{0}", "1"}});
    EXPECT_THAT(Shown(), ElementsAre("一", "一"));
    show("三");
    EXPECT_THAT(Shown(), ElementsAre("一", "三"));
    tips->DestroyAllTips();
    screen.Step();
    EXPECT_THAT(Shown(), ElementsAre());
}

TEST_F(Toasts, LeaveTheMessageToAGameThatShowsItItself) {
    std::vector<std::string> shown;
    // Gets the text with the parameters already filled in.
    TipsManager::ActShowPrompt = [&](const std::string& text) { shown.push_back(text); };
    tips->EasyShowPrompt("最多选择{0}条举报原因", TextMap{{"{0}", "3"}});
    // Gets the raw text and the parameters, but only while isMutilingualism is set. Until then
    // "plain", which has no parameters to look up, goes to the first handler.
    TipsManager::MutiLanActShowPrompt = [&](const std::string& text, std::optional<TextMap> parameters) {
        shown.push_back(text + *parameters->Find("{0}"));
    };
    tips->EasyShowPrompt("plain");
    tips->isMutilingualism = true;
    tips->EasyShowPrompt("{0}", TextMap{{"{0}", "3"}});
    TipsManager::MutiLanActShowPrompt = nullptr;
    // With the second handler gone the first one is used again, although the flag is still set.
    tips->EasyShowPrompt("the other one");
    // The handler is static and refers to the local vector, so it must not outlast this test.
    TipsManager::ActShowPrompt = nullptr;
    EXPECT_THAT(shown, ElementsAre("最多选择3条举报原因", "plain", "{0}3", "the other one"));
    EXPECT_THAT(Shown(), ElementsAre());
}

TEST_F(Toasts, TellWhyAPermissionIsNeeded) {
    Permission::Permission::Instance()->ShowPermissionDeniedTips(Permission::MicrophonePermission());
    EXPECT_THAT(Shown(), ElementsAre("To use your voice, please allow access to the microphone"));
}
