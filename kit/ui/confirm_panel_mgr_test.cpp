/*
 * Checks the dialogs on a test screen: their looks, their buttons, the reuse of closed ones and
 * the way around them when the game prompts for itself. The fixture steps the screen before it
 * looks up a part, so that a new dialog has had a frame to settle. The pool's counts tell whether
 * a dialog was made, reused or put back.
 */
#include "kit/ui/confirm_panel_mgr.h"

#include <gmock/gmock.h>

#include "kit/ui/confirm_panel.h"
#include "tests/support/log_capture.h"
#include "tests/support/panel_looks.h"
#include "tests/support/test_app.h"

using namespace BKPublic;
using ConfirmPanel::ConfirmPanelData;
using ConfirmPanel::ConfirmPanelMgr;
using testing::ElementsAre;

namespace {

using Dialog = ConfirmPanel::ConfirmPanel;

struct Dialogs : testing::Test {
    // Runs after the members below are built, so content and screen exist already.
    Dialogs() { SetUp::kit_ui(); }

    // The newest one's part of that name.
    Engine::SceneObject& Part(const std::string& name) {
        screen.Step();
        auto dialogs = screen.world.FindAll<Dialog>();
        return dialogs.back()->Owner().Need<Engine::SceneObject>("PanelConfirm/" + name);
    }
    std::string TextOf(const std::string& name) {
        return Part(name).GetInside<Engine::Label>(Engine::Inactive::Include)->Text();
    }

    GameContent content;
    TestScreen screen;
    std::shared_ptr<ConfirmPanelMgr> dialogs = ConfirmPanelMgr::Instance();
};

}  // namespace

TEST(DialogLooks, AreGoodEverywhere) {
    ConfirmPanelData small{.message = "网络异常", .noNeedCancelBtn = true},
        large{.message = "该帐号正在注销中，若需要撤销注销，请点击【前往撤销】按钮，根据流程撤销帐号注销",
              .okName = "前往撤销",
              .cancelName = "返回",
              .needCloseBtn = true},
        huge = large;
    // Three doublings make the message 8 times as long as the large one.
    for (int i = 0; i < 3; ++i) huge.message += huge.message;
    for (const auto& [name, dialog] : {std::pair{"small", small}, {"large", large}, {"huge", huge}})
        PanelLooks::CheckEverywhere("dialog-" + std::string(name), [&](TestScreen& screen) {
            ConfirmPanelMgr::Instance()->ShowConfirm(dialog);
            screen.Step();
            screen.Step();  // Now the scroll bar knows how long the text is.
        });
}

TEST_F(Dialogs, RunWhatThePlayerChoosesAndWaitForTheNextQuestion) {
    std::vector<std::string> done;
    // Gives an action that writes down which button ran it.
    auto note = [&](const char* what) { return [&, what] { done.push_back(what); }; };
    ConfirmPanelData question{.message = "{0}", .paramDict = {{"{0}", "猫"}}, .needCloseBtn = true};
    question.okAction = note("ok");
    question.cancelAction = note("cancel");
    for (const char* button : {"ButtonConfirm", "ButtonCancel", "ButtonClose"}) {
        dialogs->ShowConfirm(question);
        EXPECT_EQ(TextOf("Message/TextDescription"), "猫");
        EXPECT_EQ(dialogs->countActive(), 1);
        screen.Click(Part(button));
        // Closing puts the dialog back into the pool, and a hidden one isn't found by FindAny.
        EXPECT_EQ(dialogs->countActive(), 0);
        EXPECT_FALSE(screen.world.FindAny<Dialog>());
    }
    dialogs->ShowConfirm(question);
    screen.Step();
    // OK was selected when the question was shown, so Enter presses it. The close button in the
    // loop added nothing, which leaves ok, cancel, ok.
    Engine::EventSystem::Current().PressKey({Engine::Key::Enter});
    EXPECT_THAT(done, ElementsAre("ok", "cancel", "ok"));
    // Four questions, one dialog.
    EXPECT_EQ(dialogs->countAll(), 1);

    // One question may lead to the next, which lies above it.
    question.okAction = [&] { dialogs->ShowConfirm({.message = "再问", .okAction = note("again")}); };
    // The second question is asked while the first dialog is still in use, so the pool has to make
    // another: two are idle at the end.
    dialogs->ShowConfirm(question);
    screen.Click(Part("ButtonConfirm"));
    EXPECT_EQ(TextOf("Message/TextDescription"), "再问");
    screen.Click(Part("ButtonConfirm"));
    EXPECT_EQ(done.back(), "again");
    EXPECT_EQ(dialogs->countInactive(), 2);
    // More than are idle, which empties the pool.
    dialogs->CleanConfirmPool(5);
    EXPECT_EQ(dialogs->countInactive(), 0);
}

TEST_F(Dialogs, ShowTheButtonsThatAreWanted) {
    auto across = [&](const char* button) {
        auto& part = Part(button);
        // 1000 stands for a hidden button, far from the real places -130, 0 and 130.
        return part.Active() ? part.Need<Engine::LayoutRect>("").Position().x : 1000;
    };
    dialogs->ShowConfirm({});
    EXPECT_THAT((std::vector{across("ButtonConfirm"), across("ButtonCancel"), across("ButtonClose")}),
                ElementsAre(-130, 130, 1000));
    EXPECT_EQ(TextOf("TextTitle") + TextOf("ButtonConfirm") + TextOf("ButtonCancel"), "提示确定取消");
    // Earlier dialogs stay open; Part looks at the newest.
    dialogs->ShowConfirm({.toggleBtnsPos = true});
    EXPECT_THAT((std::vector{across("ButtonConfirm"), across("ButtonCancel")}), ElementsAre(130, -130));
    dialogs->ShowConfirm({.noNeedCancelBtn = true});
    EXPECT_THAT((std::vector{across("ButtonConfirm"), across("ButtonCancel")}), ElementsAre(0, 1000));
}

TEST_F(Dialogs, GiveAGameThatAsksItselfTheMessage) {
    std::string shown;
    // While this is set, ShowConfirm leaves the dialog out. It is static, so it has to be cleared
    // for the tests after this one.
    ConfirmPanelMgr::ActShowPrompt = [&](const std::string& text) { shown = text; };
    dialogs->ShowConfirm({.message = "{0}?", .paramDict = {{"{0}", "猫"}}});
    ConfirmPanelMgr::ActShowPrompt = nullptr;
    // The placeholder is filled in before the game gets the text.
    EXPECT_EQ(shown, "猫?");
    EXPECT_EQ(dialogs->countAll(), 0);
}

TEST(DialogsWithoutContent, AreTriedAgainNextTime) {
    LogCapture log;
    TestScreen screen;
    {
        TestApp app;
        // Without content the template can't load, but the layer is kept.
        ConfirmPanelMgr::Instance()->ShowConfirm({.layer = 7});
        EXPECT_EQ(log.Texts().back(), "not find confirm prefab!");
    }
    GameContent content;
    SetUp::kit_ui();
    // Layer 0 asks for nothing, so the 7 from the failed try decides.
    ConfirmPanelMgr::Instance()->ShowConfirm({});
    auto dialog = screen.world.FindAny<Dialog>();
    EXPECT_EQ(Engine::Canvas::Of(dialog->Owner())->SortingOrder(), 7);
}
