/*
 * Shows small scenes on a TestScreen, acts on them as a player would and checks what their
 * listeners heard. Some tests fill an Input, whose events count once Step has run a frame; others
 * click or call the EventSystem directly and see the result at once. Listeners write to local
 * counters and lists, which the tests compare after each act. The scenes are laid out so that the
 * numbers in the checks follow from sizes, distances and the drag threshold of 10 pixels.
 */
#include <gmock/gmock.h>

#include "engine/base/text.h"
#include "engine/ui/button.h"
#include "engine/ui/event_trigger.h"
#include "engine/ui/fade_group.h"
#include "engine/ui/image.h"
#include "engine/ui/input_field.h"
#include "engine/ui/scroll_rect.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_screen.h"

using namespace Engine;
using testing::ElementsAre;

// Above is 100 wide and covers the middle of Below. A point 80 to the right is outside its half
// width of 50 but inside the label's 100, so that click climbs from the label to the button.
TEST(EventSystem, ClicksTheTopmostThingThatTakesThePointer) {
    TestScreen screen;
    SceneObject& root = screen.Show(R"({"LayoutRect": {"size": [400, 400]}, "children": [
        {"name": "Below", "LayoutRect": {"size": [300, 300]}, "Image": {}, "Button": {}, "children": [
            {"name": "Text", "LayoutRect": {"size": [200, 200]}, "Label": {"text": "喵"}}]},
        {"name": "Above", "LayoutRect": {"size": [100, 100]}, "FadeGroup": {}, "Image": {"ignorePointer": false}}]})");
    int clicks = 0;
    root.Need<Button>("Below").onClick.Add([&] { ++clicks; });
    Vector2 center = screen.CenterOf(root);
    screen.Click(center);
    EXPECT_EQ(clicks, 0);
    screen.Click(center + Vector2{80, 0});  // The label leads it to its button.
    EXPECT_EQ(clicks, 1);
    // A group that doesn't take the pointer lets it through to what lies below.
    root.Need<FadeGroup>("Above").takesPointer = false;
    screen.Click(center);
    EXPECT_EQ(clicks, 2);
    // The image alone is enough to let the pointer through, even after its group takes it again.
    root.Need<Image>("Above").SetIgnoresPointer(true);
    root.Need<FadeGroup>("Above").takesPointer = true;
    screen.Click(center);
    EXPECT_EQ(clicks, 3);
    // The pointer still reaches the button, but the count has to stay at 3.
    root.Need<Button>("Below").SetInteractable(false);
    screen.Click(center);
    EXPECT_EQ(clicks, 3);
}

TEST(EventSystem, FollowsTheInputsDevices) {
    TestScreen screen;
    Input input(screen.world);
    SceneObject& button = screen.Show(R"({"LayoutRect": {}, "Image": {}, "Button": {}})");
    int clicks = 0;
    button.Get<Button>()->onClick.Add([&] { ++clicks; });
    // Move, press and release all wait in the input until the first Step, which has to play them
    // in order. If just the final state counted, the button would be up and no click heard.
    input.pointer.MoveTo(screen.CenterOf(button));
    input.pointer.Press();
    input.pointer.Release();  // A quick tap, between two frames.
    for (int i = 0; i < 3; ++i) screen.Step();
    EXPECT_EQ(clicks, 1);
    // The click also selected the button, so Enter goes to it without the pointer.
    input.keyboard.Press(Key::Enter);
    for (int i = 0; i < 2; ++i) screen.Step();
    EXPECT_EQ(clicks, 2);
}

// Whatever a player does, it does the same in one long frame as in many short ones.
TEST(EventSystem, PlaysALongFrameAgainAsItCame) {
    // One thing the player does, at a time counted from the start of the case and not of a frame.
    struct Act {
        float at;  // In seconds.
        std::function<void(Input&)> act;
    };
    auto move = [](float at, float x, float y) {
        return Act{at, [=](Input& input) { input.pointer.MoveTo({x, y}); }};
    };
    auto press = [](float at) { return Act{at, [](Input& input) { input.pointer.Press(); }}; };
    auto release = [](float at) { return Act{at, [](Input& input) { input.pointer.Release(); }}; };
    auto type = [](float at, const char* text) {
        return Act{at, [=](Input& input) { input.keyboard.Type(text); }};
    };
    auto enter = [](float at) { return Act{at, [](Input& input) { input.keyboard.Press(Key::Enter); }}; };
    // From the left: two buttons, a field, another one, a board, a list, a third button and a bolt. The first
    // button opens a panel over the second one, the third one and the bolt destroy themselves.
    const float help = 100, news = 250, account = 400, password = 550, board = 700, list = 900, sell = 1050,
                bolt = 1200, y = 300;
    // The acts have to be sorted by time, for the loop below walks through them once. What is
    // heard is compared whole and in order, so an extra call fails as well as a missing one.
    struct Case {
        const char* name;
        std::vector<Act> acts;
        std::vector<std::string> heard;
    };
    // The swipe to a button starts at x 10, where nothing lies, so its release over News is no
    // click. The bolt's first move of 20 pixels passes the threshold and destroys it; the later
    // moves and the release must find nothing. In the two sales the first click destroys the
    // button, so neither a second click nor Enter may sell again.
    const Case cases[] = {
        {"a click, and on", {move(.1f, help, y), press(.15f), release(.2f), move(.25f, news, y)}, {"help"}},
        {"a swipe to a button",
         {move(.1f, 10, y), press(.15f), move(.2f, 100, y), move(.25f, news, y), release(.3f)},
         {}},
        {"a click on what the last one opened",
         {move(.1f, help, y), press(.15f), release(.2f), move(.3f, news, y), press(.35f), release(.4f)},
         {"help", "close"}},
        {"a double click on what goes with the first",
         {move(.1f, sell, y), press(.15f), release(.2f), press(.25f), release(.3f)},
         {"sold"}},
        {"Enter after the click", {move(.1f, sell, y), press(.15f), release(.2f), enter(.25f)}, {"sold"}},
        {"a text before the next field",
         {move(.1f, password, y), press(.15f), release(.2f), type(.25f, "secret"), move(.3f, account, y),
          press(.35f), release(.4f), type(.45f, "cat")},
         {"password secret", "account cat"}},
        {"a swipe over a board",
         {move(.1f, board, y), press(.15f), move(.2f, board + 40, y), move(.25f, board + 60, y + 50),
          release(.3f), move(.35f, help, y)},
         {"down 700 300", "drag 740 300", "drag 760 350"}},
        {"a slide that is over before the finger rests",
         {move(.1f, bolt, y), press(.15f), move(.2f, bolt + 20, y), move(.23f, bolt + 30, y),
          move(.26f, bolt + 40, y), release(.3f)},
         {"slid"}},
        {"a window that leaves the front",
         {move(.1f, help, y), press(.15f), {.2f, [](Input& input) { input.pointer.Lose(); }}, release(.25f)},
         {}},
        {"a flick",
         {move(.1f, list, y), press(.15f), move(.2f, list, y + 20), move(.25f, list, y + 60),
          move(.3f, list, y + 100), release(.31f)},
         {"rolls on"}},
    };
    // Frames of 0.01 s keep most acts apart, those of 0.1 s join some, and one of 1 s holds them
    // all. The expected list is the same for all three.
    for (const auto& [name, acts, expected] : cases)
        for (float frame : {0.01f, 0.1f, 1.0f}) {
            SCOPED_TRACE(std::string(name) + ", frames of " + NumberText(frame) + " s");
            TestScreen screen;
            Input input(screen.world);
            // Anchors and pivot of 0 put the root into the lower left corner. A child's position
            // plus 50 gives the place where it is pressed: Help 50 + 50 = 100, News 200 + 50 =
            // 250, and the height 250 + 50 = 300. The board is the exception and is pressed at 700
            // + 0.
            SceneObject& root = screen.Show(
                R"({"LayoutRect": {"anchorMin": [0, 0], "anchorMax": [0, 0], "pivot": [0, 0]}, "children": [
                {"name": "Help", "LayoutRect": {"position": [50, 250]}, "Image": {}, "Button": {}},
                {"name": "News", "LayoutRect": {"position": [200, 250]}, "Image": {}, "Button": {}},
                {"name": "account", "LayoutRect": {"position": [350, 250]}, "Image": {}, "InputField": {}},
                {"name": "password", "LayoutRect": {"position": [500, 250]}, "Image": {}, "InputField": {}},
                {"name": "Sell", "LayoutRect": {"position": [1000, 250]}, "Image": {}, "Button": {}},
                {"name": "Bolt", "LayoutRect": {"position": [1150, 250]}, "Image": {}, "EventTrigger": {}},
                {"name": "Board", "LayoutRect": {"position": [700, 250]}, "Image": {}, "EventTrigger": {}},
                {"name": "List", "LayoutRect": {"position": [850, 250]}, "Image": {}, "ScrollRect": {"content": "List/Content"}, "children": [
                    {"name": "Content", "LayoutRect": {"size": [100, 3000]}}]}]})");
            std::vector<std::string> heard;
            for (const char* field : {"account", "password"})
                root.Need<InputField>(field).onEndEdit.Add([&heard, field](const std::string& text) {
                    heard.push_back(std::string(field) + " " + text);
                });
            root.Need<Button>("News").onClick.Add([&] { heard.push_back("news"); });
            root.Need<Button>("Help").onClick.Add([&] {
                heard.push_back("help");
                // The clone lies exactly over News and comes later among the children, so it takes
                // the next click. "close" without "news" shows that the click reached the clone
                // and that News's listener didn't come along.
                SceneObject& panel = root.Child("News")->Clone(&root);
                panel.Need<Button>("").onClick.Add([&] { heard.push_back("close"); });
            });
            auto& sells = root.Need<Button>("Sell");
            sells.onClick.Add([&] {
                heard.push_back("sold");
                // Destroy leaves the button in place until destroyed objects are removed. Within
                // one long frame that has to happen before the second press, or "sold" would be
                // heard twice.
                sells.Owner().Destroy();
            });
            auto& bolts = root.Need<EventTrigger>("Bolt");
            bolts.onDrag.Add([&](const SharedPointerEvent&) {
                heard.push_back("slid");
                bolts.Owner().Destroy();
            });
            // No case expects "dropped": it would show that the drag's end was still told to the
            // destroyed bolt.
            bolts.onEndDrag.Add([&](const SharedPointerEvent&) { heard.push_back("dropped"); });
            auto& trigger = root.Need<EventTrigger>("Board");
            auto note = [&](const char* what) {
                return [&heard, what](const SharedPointerEvent& event) {
                    heard.push_back(std::string(what) + " " + NumberText(event->position.x) + " " +
                                    NumberText(event->position.y));
                };
            };
            trigger.onPointerDown.Add(note("down"));
            trigger.onDrag.Add(note("drag"));

            auto next = acts.begin();
            // The bound lies a little above 1 because the sum of many float steps may end just
            // beyond it; the next step of 0.01 would already be too far.
            for (float end = frame; end < 1.005f; end += frame) {
                for (; next != acts.end() && next->at <= end; ++next) {
                    // How long before the frame's end the act happened: in a frame of 1 s, a press
                    // at 0.15 is 0.85 s old. It is set before the act, so that the event can carry
                    // it.
                    input.events.age = end - next->at;
                    next->act(input);
                }
                screen.Step(frame);
            }
            screen.Step();  // The widgets hear of it a frame later, for the input is younger than they are.
            // Ends the typing in the field that is still selected. "password secret" came when the
            // other field was pressed, but "account cat" is heard only through this.
            EventSystem::Current().Select(nullptr);
            // The finger left at 0.31 s, so this speed is what remains of the flick. In cases that
            // don't touch the list it stays at rest and adds nothing.
            if (root.Need<ScrollRect>("List").Velocity().y > 100) heard.push_back("rolls on");
            EXPECT_EQ(heard, expected);
        }
}

TEST(EventSystem, GivesKeysOnlyToWhatAFingerReaches) {
    TestScreen screen;
    SceneObject& list = screen.Show(
        R"({"LayoutRect": {"size": [200, 200]}, "Image": {}, "Mask": {}, "ScrollRect": {"content": "Content"},
        "children": [{"name": "Content", "LayoutRect": {"anchorMin": [0, 1], "anchorMax": [0, 1], "pivot": [0, 1], "size": [200, 900]},
            "children": [{"name": "Buy", "LayoutRect": {"anchorMin": [0, 1], "anchorMax": [0, 1], "pivot": [0, 1], "size": [200, 50]}, "Image": {}, "Button": {}}]}]})");
    auto& events = EventSystem::Current();
    int bought = 0;
    list.Need<Button>("Content/Buy").onClick.Add([&] { ++bought; });
    // This buys once and also selects the button, which the keys below depend on.
    screen.Click(*list.Child("Content/Buy"));
    // The notice covers the whole button, so Enter must not buy and the count stays at 1.
    SceneObject& notice = screen.Show(R"({"LayoutRect": {"size": [1300, 700]}, "Image": {}})");
    events.PressKey({Key::Enter});
    EXPECT_EQ(bought, 1);
    // The button is 200 wide and the notice now 100, which leaves 50 free on each side. Any
    // reachable part is enough.
    notice.Need<LayoutRect>("").SetSize({100, 700});  // Its ends stand free.
    events.PressKey({Key::Enter});
    EXPECT_EQ(bought, 2);
    // The content of 900 moves up by 700 in a list of 200, which takes the button of 50 out of the
    // mask. Being scrolled away must not count as being covered.
    list.Need<ScrollRect>("").SetPosition({0, 0});  // It only has to be scrolled to.
    events.PressKey({Key::Enter});
    EXPECT_EQ(bought, 3);
}

// The press takes the focus from the field, whose listener replaces the row with a copy in the
// middle of that press. The player must still get exactly one click, on the old button or the new
// one.
TEST(EventSystem, PressesAgainWhatTheLostFocusRebuilt) {
    TestScreen screen;
    Input input(screen.world);
    SceneObject& root = screen.Show(R"({"LayoutRect": {"size": [400, 400]}, "children": [
        {"name": "Field", "LayoutRect": {"position": [0, 100]}, "Image": {}, "InputField": {}},
        {"name": "Rows", "LayoutRect": {}, "ColumnLayout": {"controlWidth": false, "controlHeight": false}, "children": [
            {"name": "Row", "LayoutRect": {}, "children": [
                {"name": "Cat", "LayoutRect": {"position": [0, -50]}, "Label": {"text": "Mimi"}},
                {"name": "Delete", "LayoutRect": {}, "Image": {}, "Button": {}}]}]}]})");
    auto& field = root.Need<InputField>("Field");
    SceneObject& rows = *root.Child("Rows");
    int clicks = 0;
    // The clone gets its own listener; a count of exactly 1 also shows that it didn't bring the
    // old one along.
    auto listen = [&](SceneObject& row) { row.Need<Button>("Delete").onClick.Add([&] { ++clicks; }); };
    listen(*rows.Child("Row"));
    // The field's listener reads this and the cat's name by reference, so later changes to them
    // decide how it rebuilds the row.
    bool atOnce = false;
    std::string cat = "Mimi";
    field.onEndEdit.Add([&](const std::string&) {
        auto before = rows.Child("Row");
        // Until the old row is gone both stand in the column, the new one behind it. Then the
        // layout moves the new one up to where the pointer went down.
        SceneObject& row = before->Clone(&rows);
        row.SetName("Row");
        listen(row);
        // DestroyNow takes the pressed button away during the press, Destroy leaves it for a
        // while; both ways of rebuilding have to work.
        atOnce ? before->DestroyNow() : before->Destroy();
        row.Need<Label>("Cat").SetText(cat);
    });
    // Focusing first makes the press end the typing. With 0 frames held, press and release reach
    // the same frame; with more, the row is rebuilt while the button is still down. The steps at
    // the end give a repeated press time to happen, and the count starts at 0 again for the next
    // call.
    auto click = [&](int framesHeld) {
        field.Focus();
        input.pointer.MoveTo(screen.CenterOf(rows));
        input.pointer.Press();
        for (int i = 0; i < framesHeld; ++i) screen.Step();
        input.pointer.Release();
        for (int i = 0; i < 3; ++i) screen.Step();
        return std::exchange(clicks, 0);
    };
    for (bool now : {false, true})
        for (int framesHeld : {0, 1, 2, 5}) {
            atOnce = now;
            EXPECT_EQ(click(framesHeld), 1) << now << " " << framesHeld;
        }
    // The new row now shows another name, so the sight isn't restored and the press isn't
    // repeated. Without that check the player would delete a cat that wasn't meant.
    cat = "Tora";  // The list was filtered, and another cat's button came to lie there.
    EXPECT_EQ(click(2), 0);
}

// Outer draws nothing itself; it is entered because the pointer meets Inner, two levels below it.
TEST(EventSystem, TellsAllAroundThatThePointerLeft) {
    TestScreen screen;
    SceneObject& outer = screen.Show(R"({"LayoutRect": {}, "EventTrigger": {}, "children": [
        {"name": "Middle", "LayoutRect": {}, "children": [{"name": "Inner", "LayoutRect": {}, "Image": {}}]}]})");
    std::vector<std::string> heard;
    outer.Get<EventTrigger>()->onPointerEnter.Add(
        [&](const SharedPointerEvent&) { heard.push_back("enter"); });
    outer.Get<EventTrigger>()->onPointerLeave.Add(
        [&](const SharedPointerEvent&) { heard.push_back("leave"); });
    Vector2 place = screen.CenterOf(outer);
    EventSystem::Current().MovePointer(place, false);
    outer.Child("Middle")->DestroyNow();
    // The pointer doesn't move, yet the hovered objects are looked up again. Nothing takes the
    // pointer there any more, so outer has to hear that it left, though the objects between are
    // gone.
    EventSystem::Current().MovePointer(place, false);
    EXPECT_THAT(heard, ElementsAre("enter", "leave"));
}

TEST(EventSystem, DragsAListByItsButtonsWithoutClickingThem) {
    TestScreen screen;
    SceneObject& list = screen.Show(
        R"({"LayoutRect": {"size": [200, 200]}, "Image": {}, "Mask": {}, "ScrollRect": {"content": "Content", "horizontal": false},
        "children": [{"name": "Content", "LayoutRect": {"anchorMin": [0, 1], "anchorMax": [1, 1], "pivot": [0.5, 1], "size": [0, 1000]}, "children": [
            {"name": "Item", "LayoutRect": {"anchorMin": [0.5, 1], "anchorMax": [0.5, 1], "size": [200, 200], "position": [0, -100]}, "Image": {}, "Button": {}}]}]})");
    auto& scroll = list.Need<ScrollRect>("");
    int clicks = 0;
    list.Need<Button>("Content/Item").onClick.Add([&] { ++clicks; });
    // 1 is the top of the list and 0 its bottom.
    EXPECT_EQ(scroll.Position().y, 1);

    auto& events = EventSystem::Current();
    Vector2 start = screen.CenterOf(list);
    events.MovePointer(start, true);
    EXPECT_TRUE(list.Need<Button>("Content/Item").IsPressed());
    // Ten moves of 8 pixels, 80 in all. The first stays below the threshold of 10 and the second,
    // at 16, begins the drag, so the content follows for 80 - 16 = 64. The steps between let time
    // pass, from which the list gets its speed.
    for (int i = 1; i <= 10; ++i) {
        events.MovePointer(start + Vector2{0, static_cast<float>(i * 8)}, true);
        screen.Step();
    }
    // When the drag began, the button was told that the pointer is up, though it is still held.
    EXPECT_FALSE(list.Need<Button>("Content/Item").IsPressed());
    EXPECT_EQ(scroll.Content()->Position().y, 64);  // From where it began to be a drag.
    events.MovePointer(start + Vector2{0, 80}, false);
    EXPECT_EQ(clicks, 0);
    screen.Step();
    EXPECT_GT(scroll.Content()->Position().y, 66);  // It glides on,
    for (int i = 0; i < 500; ++i) screen.Step();
    EXPECT_EQ(scroll.Velocity(), Vector2{});  // and comes to rest.

    // The pointer rests 80 above the middle, within the list's half height of 100, so the wheel
    // reaches it. The content stops at its top however far the wheel turns.
    events.TurnWheel({0, 100});
    EXPECT_EQ(scroll.Position().y, 1);
    scroll.SetPosition({0, 0});
    // At the bottom the content of 1000 has moved by all that exceeds the list's 200.
    EXPECT_EQ(scroll.Content()->Position().y, 800);
}

TEST(EventSystem, LogsAHandlersErrorAndGoesOn) {
    TestScreen screen;
    LogCapture log;
    SceneObject& button = screen.Show(R"({"LayoutRect": {}, "Image": {}, "Button": {}})");
    // The error must not leave Click, or the test would end here.
    button.Get<Button>()->onClick.Add([] { throw Error("no cat"); });
    screen.Click(button);
    EXPECT_THAT(log.Texts(LogKind::Exception), ElementsAre(testing::HasSubstr("no cat")));
    // The throwing listener goes first, so that the second click tests just the destruction.
    button.Get<Button>()->onClick.Clear();
    // The button is destroyed during its own click, while the system still has it selected. The
    // Ref has to read as empty afterwards, without anyone calling Select.
    button.Get<Button>()->onClick.Add([&] { button.DestroyNow(); });
    screen.Click(button);
    EXPECT_EQ(EventSystem::Current().Selected(), nullptr);
}
