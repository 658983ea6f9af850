/*
 * Plays the kit's controls with a simulated gamepad and checks what is selected, clicked and
 * changed. A test shows its objects from JSON, presses keys or pushes the stick through the
 * player, lets time pass in small steps and then reads the selection from the event system. The
 * fixture first shows the input manager and the screen navigation that the controls rely on, so a
 * test has to add no more than its own panels. Panels shown later lie above earlier ones, which
 * several tests use to check that a dialog takes the keys and gives them back.
 */
#include <gmock/gmock.h>

#include "engine/ui/image.h"
#include "engine/ui/layout_element.h"
#include "kit/ui/pub_button.h"
#include "kit/ui/pub_dropdown.h"
#include "kit/ui/pub_input_field.h"
#include "kit/ui/pub_scroll_rect.h"
#include "kit/ui/pub_toggle.h"
#include "kit/ui/scroll/pub_scroll_view.h"
#include "kit/ui/tabs/pub_tab_group.h"
#include "tests/support/gamepad_player.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_screen.h"

using namespace BKPublic::UI;
using Engine::GamepadControl;
using Engine::SceneObject;
using testing::ElementsAre;

namespace {

// Controls on a screen without groups of their own.
struct ControlsByGamepad : testing::Test {
    // The members are built before this body runs, so the gamepad player already exists when the
    // input manager appears on the screen.
    ControlsByGamepad() {
        SetUp::kit_ui();
        screen.Show(R"({"HandleInputManager": {"allowNextUIRespond": true}, "ScreenNavigation": {}})");
    }
    // An empty string stands for no selection, so a test can compare names without a null check.
    static std::string Selected() {
        const auto& selected = Engine::EventSystem::Current().Selected();
        return selected ? selected->Name() : "";
    }
    // Runs the world in steps of 0.05 seconds. The 0.01 taken off keeps rounding in the sum from
    // adding a step: 0.4 seconds make eight steps, as the ninth would need 0.4 < 0.39.
    void HoldFor(float seconds) {
        for (float passed = 0; passed < seconds - 0.01f; passed += 0.05f) screen.Step(0.05f);
    }

    LogCapture log;
    // Must stay above the player, which is built from this screen's world and has to be destroyed
    // before it.
    TestScreen screen;
    GamepadPlayer player{screen.world};
    // Named after the key names in the JSON: a button with "bindExBtn" set to "B" hears Action2.
    // The "Y" of the tests below is Action4 and is written out there.
    const GamepadControl A = GamepadControl::Action1, B = GamepadControl::Action2,
                         X = GamepadControl::Action3;
};

// Builds the JSON of one object of 100 by 40. The last argument follows a comma, so it needs at
// least one member and no comma at its end. The name goes in as it is, without escaping.
std::string Box(const std::string& name, float x, float y, const std::string& more) {
    return R"({"name": ")" + name + R"(", "LayoutRect": {"size": [100, 40], "position": [)" +
           std::to_string(x) + "," + std::to_string(y) + R"(]}, "Image": {}, )" + more + "}";
}

}  // namespace

// Off can't be used and stands right between Left and Right, so the move to the right shows that
// it is passed over. Right stands 10 higher than Left, so neighbours needn't be exactly in line.
TEST_F(ControlsByGamepad, AreReachedInEachDirectionAndTapped) {
    SceneObject& panel = screen.Show(R"({"children": [)" + Box("Left", -200, 0, R"("Button": {})") + "," +
                                     Box("Right", 200, 10, R"("PubButton": {})") + "," +
                                     Box("Low", -200, -100, R"("PubToggle": {})") + "," +
                                     Box("Off", 0, 0, R"("Button": {"interactable": false})") + "," +
                                     Box("Close", 300, 200, R"("PubButton": {"bindExBtn": "B"})") + "]}");
    std::vector<std::string> clicked;
    // The name is captured by value because the loop's variable is gone by the time a click
    // arrives, while the list of clicks outlives the presses.
    for (std::string name : {"Left", "Right", "Close"})
        panel.Need<Engine::Button>(name).onClick.Add([&, name] { clicked.push_back(name); });

    EXPECT_EQ(Selected(), "Left");
    player.Press(A);
    player.Right();
    EXPECT_EQ(Selected(), "Right");
    player.Press(A);
    player.Up();
    EXPECT_EQ(Selected(), "Right") << "a button with a key of its own needs no selection";
    player.Press(B);
    EXPECT_THAT(clicked, ElementsAre("Left", "Right", "Close"));
    // The D-pad moves the selection as well: from Right back to Left, and Down then leads to Low.
    // The toggle being on at the end proves both moves.
    player.Press(GamepadControl::DPadLeft);
    player.Down();
    player.Press(A);
    EXPECT_TRUE(panel.Need<PubToggle>("Low").IsOn());

    // Large enough to cover the boxes of the first panel, whose centres lie at most 300 from the
    // middle across and 200 up or down.
    SceneObject& dialog = screen.Show(R"({"LayoutRect": {"size": [1300, 700]}, "Image": {}, "children": [)" +
                                      Box("Ok", 0, 0, R"("Button": {})") + "]}");
    EXPECT_EQ(Selected(), "Ok") << "a dialog takes the selection";
    player.Left();
    // B is the key of Close in the covered panel, so the count of clicks would rise to four if
    // that panel still heard it.
    player.Press(B);
    EXPECT_EQ(Selected(), "Ok");
    EXPECT_EQ(clicked.size(), 3u) << "what lies below hears nothing";
    dialog.Destroy();
    screen.Step();
    // With the dialog gone, something must be selected again; which control it is stays open here.
    player.Press(A);
    EXPECT_NE(Selected(), "");
}

// Off comes first and takes the selection but is told not to respond to A. Ok is bound to A, so it
// is clicked although the selection stands elsewhere.
TEST_F(ControlsByGamepad, ButtonsHearAKeyOfTheirOwnUnselected) {
    SceneObject& panel =
        screen.Show(R"({"children": [)" + Box("Off", 0, 0, R"("PubToggle": {"respondA": false})") + "," +
                    Box("Ok", 200, 0, R"("PubButton": {"respondA": true, "bindExBtn": "A"})") + "]}");
    int clicks = 0;
    panel.Need<PubButton>("Ok").onClick.Add([&] { ++clicks; });
    EXPECT_EQ(Selected(), "Off");
    player.Press(A);
    EXPECT_EQ(clicks, 1);
}

// Covers two ways of holding. Long clicks once when its bar has filled up, while Fast clicks again
// and again at its interval. Grey shares the key X with Long but isn't interactable, so its count
// must stay at zero.
TEST_F(ControlsByGamepad, ButtonsCanBeHeld) {
    SceneObject& panel = screen.Show(
        R"({"children": [)" +
        Box("Long", 0, 0,
            R"("PubButton": {"bindExBtn": "X", "longTouchButton": true, "longTouchSlider": "Long/Bar"},
                 "children": [{"name": "Bar", "PubSlider": {}}])") +
        "," +
        Box("Fast", 0, 100,
            R"("PubButton": {"bindExBtn": "Y", "eventType": ["IsPressed"], "interval": 0.2})") +
        "," + Box("Grey", 0, 200, R"("PubButton": {"bindExBtn": "X", "interactable": false})") + "]}");
    int held = 0, fast = 0, grey = 0;
    panel.Need<PubButton>("Long").onClick.Add([&] { ++held; });
    panel.Need<PubButton>("Fast").onClick.Add([&] { ++fast; });
    panel.Need<PubButton>("Grey").onClick.Add([&] { ++grey; });
    const SceneObject& bar = *panel.Child("Long/Bar");

    player.Hold(X);
    HoldFor(0.4f);
    // Half a bar after 0.4 seconds means about 0.8 for a full one. One step of 0.05 seconds is
    // then 0.0625 of the bar, which the tolerance just covers.
    EXPECT_NEAR(bar.Need<PubSlider>("").Value(), 0.5f, 0.07f);
    EXPECT_EQ(held, 0);
    // Comes to 1.4 seconds in total, well beyond a full bar, so a second click would show if the
    // count began anew under the same touch.
    HoldFor(1);
    EXPECT_EQ(held, 1) << "once for each touch";
    player.LetGo(X);
    EXPECT_FALSE(bar.Active());
    EXPECT_EQ(grey, 0);

    player.Hold(GamepadControl::Action4);
    // The first click comes with the press itself. The half second that follows has room for two
    // more, at 0.2 and 0.4 seconds, which makes three.
    EXPECT_EQ(fast, 1);
    HoldFor(0.5f);
    EXPECT_EQ(fast, 3);
}

// A short press moves the slider by 0.1. Holding the key for a second adds two such steps, from
// 0.1 to 0.3. While one key is down the opposite one does nothing, and after the release it takes
// 0.1 off again.
TEST_F(ControlsByGamepad, SlidersStepWhileTheirKeyIsHeld) {
    auto& slider = screen
                       .Show(Box("Slider", 0, 0,
                                 R"("PubSlider": {"bindUpBtn": "DPadRight", "bindDownBtn": "DPadLeft"})"))
                       .Need<PubSlider>("");
    player.Press(GamepadControl::DPadRight);
    EXPECT_FLOAT_EQ(slider.Value(), 0.1f);
    player.Hold(GamepadControl::DPadRight);
    HoldFor(1);
    EXPECT_FLOAT_EQ(slider.Value(), 0.3f);
    player.Press(GamepadControl::DPadLeft);
    EXPECT_FLOAT_EQ(slider.Value(), 0.3f) << "one key at a time";
    player.LetGo(GamepadControl::DPadRight);
    player.Press(GamepadControl::DPadLeft);
    EXPECT_FLOAT_EQ(slider.Value(), 0.2f);
}

// The viewport is 60 high and an item 30, so two of the five options are in sight at a time and
// walking on has to scroll. Before stands above the dropdown and gets the selection first, hence
// the first Down.
TEST_F(ControlsByGamepad, DropdownsAreOpenedWalkedAndLeft) {
    screen.Show(Box("Before", 0, 200, R"("Button": {})"));
    auto& dropdown = screen
                         .Show(Box("Dropdown", 0, 0, R"(
        "PubDropdown": {"options": ["a", "b", "c/d", "e", "f"], "list": "List"},
        "children": [{"name": "List", "active": false, "LayoutRect": {"size": [100, 60]}, "Image": {},
            "children": [{"name": "Viewport", "LayoutRect": {"size": [100, 60]}, "children": [
                {"name": "Content", "LayoutRect": {"anchorMin": [0, 1], "anchorMax": [1, 1], "pivot": [0.5, 1]},
                 "children": [{"name": "Item", "LayoutRect": {"size": [100, 30]}, "Image": {}, "Toggle": {}}]}]}]}])"))
                         .Need<PubDropdown>("");
    player.Down();
    player.Press(A);
    player.Down();
    player.Press(GamepadControl::DPadDown);
    player.Left();
    EXPECT_EQ(Selected(), "Item 2: c/d") << "an open list isn't left";
    auto& content = dropdown.Owner().Need<Engine::LayoutRect>("Dropdown List/Viewport/Content");
    // Items 0 to 2 end at 90, which is 30 more than the viewport shows, so the content has moved
    // up by 30.
    EXPECT_EQ(content.Position().y, 30);
    // B closes the list without choosing: item 2 was selected, yet the value stays 0 and the
    // selection returns to the dropdown itself.
    player.Press(B);
    EXPECT_FALSE(dropdown.IsOpen());
    EXPECT_EQ(dropdown.Value(), 0);
    EXPECT_EQ(Selected(), dropdown.Owner().Name());

    player.Press(A);
    // A second of holding runs down to the last option, number 4, and stops there. Up then goes
    // back to 3, which A chooses.
    player.gamepad->MoveStick(Engine::Stick::Left, {0, -1});
    HoldFor(1);
    // Back to the middle, or the stick would still be held down when Up follows.
    player.gamepad->MoveStick(Engine::Stick::Left, {});
    player.Up();
    player.Press(A);
    EXPECT_EQ(dropdown.Value(), 3);
    EXPECT_FALSE(dropdown.IsOpen());
    EXPECT_EQ(Selected(), dropdown.Owner().Name());
}

TEST_F(ControlsByGamepad, TextFieldsOpenAndFilter) {
    // The filter is static and so shared by the input fields, which is why the test takes it away
    // again at its end. Left in place, it would go on filtering in tests that run later.
    PubInputField::replaceSymbol = [](const std::string& text) {
        std::string left = text;
        std::erase(left, '#');
        return left;
    };
    SceneObject& panel =
        screen.Show(R"({"children": [)" + Box("Name", 0, 0, R"("PubInputField": {})") + "," +
                    Box("Secret", 0, -100, R"("PubInputField": {"content": "Password"})") + "]}");
    std::vector<std::string> heard;
    panel.Need<PubInputField>("Name").onValueChanged.Add([&](std::string text) { heard.push_back(text); });
    player.Press(A);
    Engine::EventSystem::Current().TypeText("a#b");
    Engine::EventSystem::Current().TypeText("#");
    // Heard once although text was typed twice: the first input arrives as "ab", already filtered,
    // and the lone "#" leaves the text as it was, so there is no change to tell.
    EXPECT_THAT(heard, ElementsAre("ab"));
    // The caret counts in the filtered text: after "ab" it is at 2, not at 3 as in what was typed.
    EXPECT_EQ(panel.Need<PubInputField>("Name").Caret(), 2);
    player.Down();
    player.Press(A);
    Engine::EventSystem::Current().TypeText("a#b");
    // The password keeps its "#", since a filter that dropped characters unseen would leave the
    // player with another password than the one typed.
    EXPECT_EQ(panel.Need<PubInputField>("Secret").Text(), "a#b");
    PubInputField::replaceSymbol = nullptr;
}

// Left and right are bound to "Null" in this list, so Right leads out of it to Aside instead of
// along its entries.
TEST_F(ControlsByGamepad, ListsAreWalkedEntryByEntry) {
    SceneObject& panel = screen.Show(R"({"children": [
        {"name": "List", "LayoutRect": {"size": [100, 200]}, "Image": {},
         "PubVerticalScrollView": {"m_Content": "List/Content", "bindLeftBtn": "Null", "bindRightBtn": "Null"},
         "children": [{"name": "Content", "ColumnLayout": {}, "SizeFitter": {"vertical": "Preferred"},
            "LayoutRect": {"anchorMin": [0, 1], "anchorMax": [1, 1], "pivot": [0, 1], "size": [0, 0]}}]},)" +
                                     Box("Aside", 300, 0, R"("Button": {})") + "]}");
    auto& list = panel.Need<PubVerticalScrollView>("List");
    auto& entry = SceneObject::Create("Entry");
    entry.Add<Engine::LayoutRect>().SetSize({100, 50});
    entry.Add<Engine::LayoutElement>().SetPreferredHeight(50);
    entry.Add<Engine::Image>();
    entry.Add<PubButton>();
    // Serves as the pattern for the entries and is not meant to be seen or selected itself.
    entry.SetActive(false);
    // Naming an entry after its index lets Selected() tell how far the selection has come.
    list.InitScrollView(entry, 300,
                        [](int index, auto item) { item->Owner().SetName(std::to_string(index)); });
    HoldFor(0.1f);
    player.Right();
    EXPECT_EQ(Selected(), "Aside");
    player.Left();
    EXPECT_EQ(Selected(), "0");
    // Four entries of 50 fit into the height of 200, so twenty moves from 0 to 20 work only if the
    // list scrolls along.
    for (int i = 0; i < 20; ++i) {
        screen.world.time.scale = i < 10 ? 0 : 1;  // In a paused game, too.
        player.Down();
        HoldFor(0.4f);
    }
    EXPECT_EQ(Selected(), "20");
    HoldFor(1);
    EXPECT_TRUE(list.ItemInView(20));
    // Within the second the moves fall at 0, 0.3, 0.6 and 0.9 seconds: four in all, from 20 to 16.
    player.Hold(GamepadControl::DPadUp);
    HoldFor(1);
    player.LetGo(GamepadControl::DPadUp);
    EXPECT_EQ(Selected(), "16") << "at once, and then every 0.3 seconds";

    // A jump on the way to an entry out of sight.
    list.JumpToIndex(50);
    HoldFor(0.1f);
    for (int i = 0; i < 3; ++i) player.Up();
    // Comes while the list may still be on its way after the three moves up. The later jump wins:
    // the selection ends at 100, and Down leads to 101.
    list.JumpToIndex(100);
    HoldFor(1);
    player.Down();
    EXPECT_EQ(Selected(), "101");
}

// Without 5 the rows of three are 0 1 2, 3 4 6, 7 8 9 and 10 11, so the way down from 4 leads to 8
// and not to 7.
TEST_F(ControlsByGamepad, ScrollRectsSkipWhatIsSwitchedOff) {
    std::string json = R"({"LayoutRect": {"size": [300, 100]}, "Image": {},
        "PubScrollRect": {"content": "Content", "movement": "Clamped"},
        "children": [{"name": "Content", "LayoutRect": {"anchorMin": [0, 1], "anchorMax": [0, 1], "pivot": [0, 1],
            "size": [300, 200]}, "GridLayout": {"cellSize": [100, 50], "constraint": "Columns", "constraintCount": 3},
            "children": [)";
    for (int i = 0; i < 12; ++i)
        json += std::string(i ? "," : "") + R"({"name": ")" + std::to_string(i) +
                R"(", "Image": {}, "PubButton": {},
            "active": )" +
                (i == 5 ? "false" : "true") + "}";
    auto& list = screen.Show(json + "]}]}").Need<PubScrollRect>("");
    player.Down();
    player.Right();
    EXPECT_EQ(Selected(), "4");
    player.Right();
    EXPECT_EQ(Selected(), "6") << "5 is switched off";
    player.Left();
    player.Down();
    EXPECT_EQ(Selected(), "8");
    // The third row lies between 100 and 150 and the view is 100 high, so the content has to move
    // by 50 to show it whole.
    EXPECT_EQ(list.Content()->Position().y, 50) << "the list follows";
    // From 8 the way up is 4 and then 1. The third push finds no row above and leaves the
    // selection where it is.
    player.Up();
    player.Up();
    player.Up();
    EXPECT_EQ(Selected(), "1");
}

// Runs the same walk through a plain ScrollRect and a PubVerticalScrollView. The rows themselves
// are no controls but hold two buttons side by side, so the selection goes to the buttons and must
// keep its column on the way down.
TEST_F(ControlsByGamepad, AreScrolledToInAPlainList) {
    std::string rows;
    for (int i = 0; i < 9; ++i)
        rows += std::string(i ? "," : "") +
                R"({"name": "Row", "LayoutRect": {"size": [300, 50]}, "children": [)" +
                Box("a" + std::to_string(i), -60, 0, R"("Button": {})") + "," +
                Box("b" + std::to_string(i), 60, 0, R"("PubButton": {})") + "]}";
    for (const char* list :
         {R"("ScrollRect": {"content": "List/Content", "horizontal": false})",
          R"("PubVerticalScrollView": {"m_Content": "List/Content", "m_Horizontal": false})"}) {
        SceneObject& panel = screen.Show(
            R"({"children": [{"name": "List", "LayoutRect": {"size": [300, 200]}, "Image": {}, "Mask": {}, )" +
            std::string(list) + R"(, "children": [{"name": "Content",
            "LayoutRect": {"anchorMin": [0, 1], "anchorMax": [1, 1], "pivot": [0, 1], "size": [0, 450]},
            "ColumnLayout": {"controlWidth": false, "controlHeight": false}, "children": [)" +
            rows + "]}]}," + Box("Save", 60, -130, R"("Button": {})") + "]}");
        auto& content = panel.Need<Engine::LayoutRect>("List/Content");
        HoldFor(0.1f);
        EXPECT_EQ(Selected(), "a0");
        player.Right();
        for (int i = 0; i < 8; ++i) player.Down();
        EXPECT_EQ(Selected(), "b8");
        // A button is 40 high in the middle of a row of 50, so b8 ends at 445 of 450. The view of
        // 200 shows it whole once the content has moved by 245.
        EXPECT_NEAR(content.Position().y, 245, 0.1f);
        player.Down();
        EXPECT_EQ(Selected(), "Save");
        player.Up();
        EXPECT_EQ(Selected(), "b8") << "from outside only what is in sight";
        for (int i = 0; i < 8; ++i) player.Up();
        EXPECT_EQ(Selected(), "b0");
        // Gone at once, so that the panel of the next round, which has the same names, starts with
        // a selection of its own.
        panel.DestroyNow();
    }
}

// Terms is a child of the toggle and lies within its area, yet can be selected by itself. Once it
// is switched off, the selection falls back to the toggle around it.
TEST_F(ControlsByGamepad, AreReachedInsideOthersToo) {
    SceneObject& panel = screen.Show(
        R"({"children": [{"name": "Agreed", "LayoutRect": {"size": [500, 40]}, "Image": {}, "PubToggle": {},
            "children": [)" +
        Box("Terms", 150, 0, R"("Button": {})") + "]}," +
        Box("Volume", 0, -100, R"("PubSlider": {"value": 1})") + "]}");
    player.Right();
    EXPECT_EQ(Selected(), "Terms");
    panel.Child("Agreed/Terms")->SetActive(false);
    HoldFor(0.1f);
    EXPECT_EQ(Selected(), "Agreed");
    player.Press(A);
    EXPECT_TRUE(panel.Need<PubToggle>("Agreed").IsOn());
    player.Down();
    player.Press(A);
    EXPECT_EQ(panel.Need<PubSlider>("Volume").Value(), 1) << "A sets nothing to its middle";
}

// Ok is selected first because the group names it as default, although Agreed comes earlier among
// the members.
TEST_F(ControlsByGamepad, HearTheirGroupOnlyWhileItHoldsTheSelection) {
    SceneObject& panel = screen.Show(
        R"({"UIGroup": {"members": ["Agreed", "Ok"], "defaultSelectedUI": "Ok"}, "children": [)" +
        Box("Agreed", 0, 0, R"("PubToggle": {})") + "," + Box("Ok", 0, -100, R"("PubButton": {})") + "]}");
    std::vector<std::string> clicked;
    panel.Need<PubButton>("Ok").onClick.Add([&] { clicked.push_back("Ok"); });
    EXPECT_EQ(Selected(), "Ok");
    player.Press(A);
    EXPECT_FALSE(panel.Need<PubToggle>("Agreed").IsOn()) << "A works on what is selected";
    player.Up();
    EXPECT_EQ(Selected(), "Agreed");

    // This dialog has no group of its own. The grid sets its two buttons apart, as both are given
    // the same position.
    SceneObject& dialog = screen.Show(
        R"({"LayoutRect": {"size": [1300, 700]}, "Image": {}, "GridLayout": {"cellSize": [100, 40]}, "children": [)" +
        Box("Yes", 0, 0, R"("Button": {})") + "," + Box("No", 0, 0, R"("Button": {})") + "]}");
    dialog.Need<Engine::Button>("Yes").onClick.Add([&] { clicked.push_back("Yes"); });
    EXPECT_EQ(Selected(), "Yes");
    player.Press(A);
    EXPECT_FALSE(panel.Need<PubToggle>("Agreed").IsOn());
    EXPECT_THAT(clicked, ElementsAre("Ok", "Yes"));
    dialog.Destroy();
    HoldFor(0.1f);
    // The group has its selection back where it was, on Agreed, so this press switches the toggle
    // on.
    player.Press(A);
    EXPECT_TRUE(panel.Need<PubToggle>("Agreed").IsOn());
    // Covers the screen without offering a control. The toggle is on by now, so a press that
    // reached it would switch it off.
    screen.Show(R"({"LayoutRect": {"size": [1300, 700]}, "Image": {}})");
    player.Press(A);
    EXPECT_TRUE(panel.Need<PubToggle>("Agreed").IsOn()) << "nothing is pressed while the game loads";
}

// After the pointer was used, the first press of a gamepad key only shows the selection. Otherwise
// the player would press Buy without having seen that it was selected.
TEST_F(ControlsByGamepad, ShowWhereTheSelectionIsBeforeTheyArePressedAgain) {
    SceneObject& panel = screen.Show(R"({"children": [)" + Box("First", -200, 0, R"("Button": {})") + "," +
                                     Box("Open", 0, 0, R"("Button": {})") + "]}");
    auto& input = player.input;
    input.pointer.MoveTo(TestScreen::CenterOf(*panel.Child("Open")));
    input.pointer.Press();
    // Press and release each get a step of their own, so that the world sees the pointer down
    // before it is up again.
    screen.Step();
    input.pointer.Release();
    screen.Step();
    SceneObject& dialog = screen.Show(R"({"LayoutRect": {"size": [1300, 700]}, "Image": {}, "children": [)" +
                                      Box("Buy", 0, 0, R"("Button": {})") + "]}");
    bool bought = false;
    dialog.Need<Engine::Button>("Buy").onClick.Add([&] { bought = true; });
    player.Press(A);
    EXPECT_EQ(Selected(), "Buy");
    EXPECT_FALSE(bought);
    dialog.Destroy();
    HoldFor(0.1f);
    // The selection returns to Open, which the pointer pressed last, and not to First, the first
    // button of the panel.
    EXPECT_EQ(Selected(), "Open");
}

// With the time scale at 0 the selection must still move, and the frame of the navigation must
// still arrive at the selected button.
TEST_F(ControlsByGamepad, WorkAlikeInAPausedGame) {
    screen.world.time.scale = 0;
    SceneObject& navigation = screen.Show(R"({"LayoutRect": {}, "ScreenNavigation": {"frame": "Frame"},
        "children": [{"name": "Frame", "LayoutRect": {}}]})");
    SceneObject& panel = screen.Show(R"({"children": [)" + Box("Left", -200, 0, R"("Button": {})") + "," +
                                     Box("Right", 200, 0, R"("Button": {})") + "]}");
    player.Right();
    HoldFor(1);
    EXPECT_EQ(Selected(), "Right");
    EXPECT_EQ(TestScreen::CenterOf(*navigation.Child("Frame")), TestScreen::CenterOf(*panel.Child("Right")));
}

// The text is 800 higher than its view and holds no control to select, so the right stick scrolls
// it directly. Going from 1 to about 0.4 in a second means some 480 of those 800.
TEST_F(ControlsByGamepad, ScrollALongText) {
    SceneObject& panel = screen.Show(
        R"({"LayoutRect": {"size": [200, 100]}, "Image": {}, "ScrollRect": {"content": "Text", "horizontal": false},
            "children": [{"name": "Text", "LayoutRect": {"size": [200, 900]}}]})");
    auto& scroll = panel.Need<Engine::ScrollRect>("");
    scroll.SetPosition({0, 1});
    player.Hold(GamepadControl::RightStickDown);
    HoldFor(1);
    EXPECT_NEAR(scroll.Position().y, 0.4f, 0.1f);
}
