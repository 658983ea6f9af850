#include <gmock/gmock.h>

#include "engine/ui/label.h"
#include "kit/ui/tabs/pub_tab_group.h"
#include "tests/support/gamepad_player.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_screen.h"

using namespace BKPublic::UI;
using testing::ElementsAre;
using Change = std::pair<int, bool>;

namespace {

struct Tabs : testing::Test {
    Tabs() { SetUp::kit_ui(); }
    PubTabGroup& Show(const std::string& settings) {
        const char* tab =
            R"({"name": "Tab", "LayoutRect": {"size": [100, 40]}, "Image": {}, "Tab": {}, "children": [
            {"name": "Selected", "children": [{"name": "Text", "Label": {"ignorePointer": true}}]},
            {"name": "UnSelected", "children": [{"name": "Text", "Label": {"ignorePointer": true}}]}]})";
        auto& group =
            screen
                .Show(
                    R"({"children": [{"name": "Tabs", "LayoutRect": {"size": [100, 120]}, "ColumnLayout": {"controlWidth": false, "controlHeight": false},
                                    "PubTabGroup": {)" +
                    settings + R"(}, "children": [)" + tab + R"(]}, {"name": "Page"}]})")
                .Need<PubTabGroup>("Tabs");
        group.InitByTabNames({"a", "b", "c"}, [this](int i, bool on) { changes.emplace_back(i, on); }, 0);
        screen.Step();
        return group;
    }
    std::vector<Change> Click(PubTabGroup& group, int tab) {
        changes.clear();
        TestScreen::Click(group.TabList[static_cast<std::size_t>(tab)]->Owner());
        return changes;
    }

    LogCapture log;
    TestScreen screen;
    std::vector<Change> changes;
};

}  // namespace

TEST_F(Tabs, TurnEachOtherOffUnlessTheirGroupSaysOtherwise) {
    auto& strict = Show("");
    EXPECT_EQ(strict.Owner().Child(2).Need<Engine::Label>("Selected/Text").Text(), "b");
    EXPECT_THAT(Click(strict, 2), ElementsAre(Change{2, true}, Change{0, false}));
    EXPECT_THAT(Click(strict, 2), ElementsAre());
    strict.TabList[1]->SetInteractable(false);
    EXPECT_THAT(Click(strict, 1), ElementsAre());
    EXPECT_TRUE(strict.TabList[2]->Selected->Active() && !strict.TabList[2]->UnSelected->Active());
    EXPECT_THROW(strict.SetChk(3, true), Engine::ArgumentError);
    strict.InitByTabNames({"d"}, {});
    EXPECT_EQ(strict.Owner().ChildCount(), 2u) << "the template and the new tab";
    strict.Owner().Destroy();

    auto& loose = Show(R"("AllowSwitchOff": true)");
    EXPECT_THAT(Click(loose, 0), ElementsAre(Change{0, false}));
    EXPECT_FALSE(loose.AnyTabsOn());
    loose.Owner().Destroy();

    auto& free = Show(R"("IgnoreGroup": true)");
    EXPECT_THAT(Click(free, 1), ElementsAre(Change{1, true}));
    EXPECT_TRUE(free.TabList[0]->IsOn());
}

TEST_F(Tabs, AreTurnedSilentlyAndRebuiltWhileTheyTell) {
    auto& group = Show(R"("defaultSelectedUIList": [null, "Page"])");
    changes.clear();
    group.TabList[1]->SetSilently(true);
    EXPECT_FALSE(group.TabList[0]->IsOn());
    EXPECT_TRUE(group.Owner().Parent()->Child("Page")->Active()) << "the page comes along";
    EXPECT_THAT(changes, ElementsAre());

    group.GroupSelectTabChanged = [&](int index, bool on) {
        if (on && index == 2) group.InitByTabNames({"d", "e"}, {}, 0);
    };
    Click(group, 2);
    EXPECT_TRUE(group.TabList[0]->IsOn());

    group.InitByTabNames({"a", "b", "c"}, {}, 0);
    group.GroupSelectTabChanged = [&](int index, bool on) {
        if (on && index == 1) group.SetChk(2, true);
    };
    Click(group, 1);
    EXPECT_TRUE(group.TabList[2]->IsOn());
}

TEST_F(Tabs, FollowTwoKeysOfAGamepad) {
    using enum Engine::GamepadControl;
    GamepadPlayer player(screen.world);
    screen.Show(R"({"HandleInputManager": {}, "ScreenNavigation": {}})");
    auto& group = Show(R"("bindUpBtn": "LeftBumper", "bindDownBtn": "RightBumper", "bindSwitchBtn": "Y",
                          "defaultSelectedUIList": [null, "Page"])");
    auto on = [&](int tab) { return group.TabList[static_cast<std::size_t>(tab)]->IsOn(); };
    player.Press(RightBumper);
    EXPECT_TRUE(on(1));
    EXPECT_TRUE(group.Owner().Parent()->Child("Page")->Active());
    player.Press(RightBumper);
    player.Press(RightBumper);
    EXPECT_TRUE(on(2)) << "it doesn't begin again";
    EXPECT_FALSE(group.Owner().Parent()->Child("Page")->Active());
    player.Press(Action4);
    EXPECT_TRUE(on(0));
    player.Press(LeftBumper);
    EXPECT_TRUE(on(0));
    player.Down();
    player.Press(Action1);
    EXPECT_TRUE(on(1)) << "the stick leads to them, too";
    EXPECT_TRUE(group.Owner().Parent()->Child("Page")->Active());
}
