#include <gmock/gmock.h>

#include "engine/base/text.h"
#include "engine/ui/button.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/event_trigger.h"
#include "engine/ui/fade_group.h"
#include "engine/ui/image.h"
#include "engine/ui/input_field.h"
#include "engine/ui/scroll_rect.h"
#include "engine/ui/slider.h"
#include "engine/ui/toggle.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_screen.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

// What a template's events can call.
class Diary : public Component {
public:
    std::vector<std::string> entries;
    void Note(const std::string& text) { entries.push_back(text); }
    void Count(float number) { entries.push_back(NumberText(number)); }
    static void Operations(auto& list) {
        list("Note", &Diary::Note);
        list("Count", &Diary::Count);
    }
};

}  // namespace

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
    root.Need<FadeGroup>("Above").takesPointer = false;
    screen.Click(center);
    EXPECT_EQ(clicks, 2);
    root.Need<Image>("Above").SetIgnoresPointer(true);
    root.Need<FadeGroup>("Above").takesPointer = true;
    screen.Click(center);
    EXPECT_EQ(clicks, 3);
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
    input.pointer.MoveTo(screen.CenterOf(button));
    input.pointer.Press();
    input.pointer.Release();  // A quick tap, between two frames.
    for (int i = 0; i < 3; ++i) screen.Step();
    EXPECT_EQ(clicks, 1);
    input.keyboard.Press(Key::Enter);
    for (int i = 0; i < 2; ++i) screen.Step();
    EXPECT_EQ(clicks, 2);
}

// Whatever a player does, it does the same in one long frame as in many short ones.
TEST(EventSystem, PlaysALongFrameAgainAsItCame) {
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
    // From the left: two buttons, a field, another one, a board, a list and a third button. The first button
    // opens a panel over the second one, the third one destroys itself.
    const float help = 100, news = 250, account = 400, password = 550, board = 700, list = 900, sell = 1050,
                y = 300;
    struct Case {
        const char* name;
        std::vector<Act> acts;
        std::vector<std::string> heard;
    };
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
        {"a window that leaves the front",
         {move(.1f, help, y), press(.15f), {.2f, [](Input& input) { input.pointer.Lose(); }}, release(.25f)},
         {}},
        {"a flick",
         {move(.1f, list, y), press(.15f), move(.2f, list, y + 20), move(.25f, list, y + 60),
          move(.3f, list, y + 100), release(.31f)},
         {"rolls on"}},
    };
    for (const auto& [name, acts, expected] : cases)
        for (float frame : {0.01f, 0.1f, 1.0f}) {
            SCOPED_TRACE(std::string(name) + ", frames of " + NumberText(frame) + " s");
            TestScreen screen;
            Input input(screen.world);
            SceneObject& root = screen.Show(
                R"({"LayoutRect": {"anchorMin": [0, 0], "anchorMax": [0, 0], "pivot": [0, 0]}, "children": [
                {"name": "Help", "LayoutRect": {"position": [50, 250]}, "Image": {}, "Button": {}},
                {"name": "News", "LayoutRect": {"position": [200, 250]}, "Image": {}, "Button": {}},
                {"name": "account", "LayoutRect": {"position": [350, 250]}, "Image": {}, "InputField": {}},
                {"name": "password", "LayoutRect": {"position": [500, 250]}, "Image": {}, "InputField": {}},
                {"name": "Sell", "LayoutRect": {"position": [1000, 250]}, "Image": {}, "Button": {}},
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
                SceneObject& panel = root.Child("News")->Clone(&root);
                panel.Need<Button>("").onClick.Add([&] { heard.push_back("close"); });
            });
            auto& sells = root.Need<Button>("Sell");
            sells.onClick.Add([&] {
                heard.push_back("sold");
                sells.Owner().Destroy();
            });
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
            for (float end = frame; end < 1.005f; end += frame) {
                for (; next != acts.end() && next->at <= end; ++next) {
                    input.events.age = end - next->at;
                    next->act(input);
                }
                screen.Step(frame);
            }
            screen.Step();  // The widgets hear of it a frame later, for the input is younger than they are.
            EventSystem::Current().Select(nullptr);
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
    screen.Click(*list.Child("Content/Buy"));
    SceneObject& notice = screen.Show(R"({"LayoutRect": {"size": [1300, 700]}, "Image": {}})");
    events.PressKey({Key::Enter});
    EXPECT_EQ(bought, 1);
    notice.Need<LayoutRect>("").SetSize({100, 700});  // Its ends stand free.
    events.PressKey({Key::Enter});
    EXPECT_EQ(bought, 2);
    list.Need<ScrollRect>("").SetPosition({0, 0});  // It only has to be scrolled to.
    events.PressKey({Key::Enter});
    EXPECT_EQ(bought, 3);
}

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
    auto listen = [&](SceneObject& row) { row.Need<Button>("Delete").onClick.Add([&] { ++clicks; }); };
    listen(*rows.Child("Row"));
    bool atOnce = false;
    std::string cat = "Mimi";
    field.onEndEdit.Add([&](const std::string&) {
        auto before = rows.Child("Row");
        SceneObject& row = before->Clone(&rows);
        row.SetName("Row");
        listen(row);
        atOnce ? before->DestroyNow() : before->Destroy();
        row.Need<Label>("Cat").SetText(cat);
    });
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
    cat = "Tora";  // The list was filtered, and another cat's button came to lie there.
    EXPECT_EQ(click(2), 0);
}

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
    EventSystem::Current().MovePointer(place, false);
    EXPECT_THAT(heard, ElementsAre("enter", "leave"));
}

TEST(FadeGroup, ShowsWhatItSwitchesOff) {
    TestScreen screen;
    SceneObject& root = screen.Show(R"({"LayoutRect": {}, "FadeGroup": {"interactable": false}, "children": [
        {"name": "Ok", "LayoutRect": {}, "Image": {}, "Button": {}}]})");
    auto alpha = [&] {
        screen.Step();
        return root.Need<Image>("Ok").CurrentMesh().vertices[0].color.a;
    };
    EXPECT_EQ(alpha(), 0.5f);
    root.Get<FadeGroup>()->SetInteractable(true);
    EXPECT_EQ(alpha(), 1);
    root.Get<FadeGroup>()->SetInteractable(false);
    EXPECT_EQ(alpha(), 0.5f);
    root.Get<FadeGroup>()->SetEnabled(false);
    EXPECT_EQ(alpha(), 1);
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
    EXPECT_EQ(scroll.Position().y, 1);

    auto& events = EventSystem::Current();
    Vector2 start = screen.CenterOf(list);
    events.MovePointer(start, true);
    EXPECT_TRUE(list.Need<Button>("Content/Item").IsPressed());
    for (int i = 1; i <= 10; ++i) {
        events.MovePointer(start + Vector2{0, static_cast<float>(i * 8)}, true);
        screen.Step();
    }
    EXPECT_FALSE(list.Need<Button>("Content/Item").IsPressed());
    EXPECT_EQ(scroll.Content()->Position().y, 64);  // From where it began to be a drag.
    events.MovePointer(start + Vector2{0, 80}, false);
    EXPECT_EQ(clicks, 0);
    screen.Step();
    EXPECT_GT(scroll.Content()->Position().y, 66);  // It glides on,
    for (int i = 0; i < 500; ++i) screen.Step();
    EXPECT_EQ(scroll.Velocity(), Vector2{});  // and comes to rest.

    events.TurnWheel({0, 100});
    EXPECT_EQ(scroll.Position().y, 1);
    scroll.SetPosition({0, 0});
    EXPECT_EQ(scroll.Content()->Position().y, 800);
}

TEST(ScrollRect, SpringsBackFromBeyondItsEdge) {
    TestScreen screen;
    SceneObject& list =
        screen.Show(R"({"LayoutRect": {"size": [400, 400]}, "Image": {}, "ScrollRect": {"content": "Content"},
        "children": [{"name": "Content", "LayoutRect": {"anchorMin": [0, 1], "anchorMax": [0, 1], "pivot": [0, 1], "size": [900, 900]}}]})");
    auto& content = list.Need<LayoutRect>("Content");
    auto& events = EventSystem::Current();
    events.MovePointer({600, 400}, true);
    events.MovePointer({611, 400}, true);
    events.MovePointer({711, 400}, true);
    EXPECT_NEAR(content.Position().x, 48.35, 0.01);
    events.MovePointer({711, 400}, false);
    for (int i = 0; i < 100; ++i) screen.Step();
    EXPECT_NEAR(content.Position().Length(), 0, 0.01);
}

TEST(EventSystem, LogsAHandlersErrorAndGoesOn) {
    TestScreen screen;
    LogCapture log;
    SceneObject& button = screen.Show(R"({"LayoutRect": {}, "Image": {}, "Button": {}})");
    button.Get<Button>()->onClick.Add([] { throw Error("no cat"); });
    screen.Click(button);
    EXPECT_THAT(log.Texts(LogKind::Exception), ElementsAre(testing::HasSubstr("no cat")));
    button.Get<Button>()->onClick.Clear();
    button.Get<Button>()->onClick.Add([&] { button.DestroyNow(); });
    screen.Click(button);
    EXPECT_EQ(EventSystem::Current().Selected(), nullptr);
}

TEST(WidgetEvent, KeepsTheTemplatesListenersApart) {
    ComponentClass::Register<Diary>();
    TestScreen screen;
    SceneObject& root = screen.Show(R"({"LayoutRect": {}, "Diary": {}, "children": [
        {"name": "Ok", "LayoutRect": {}, "Image": {}, "Button": {"onClick": [{"target": "", "operation": "Note", "argument": "ok"}]}},
        {"name": "Sound", "LayoutRect": {}, "Slider": {"onValueChanged": [{"target": "", "operation": "Count"}]}}]})");
    auto& diary = root.Need<Diary>("");
    auto& ok = root.Need<Button>("Ok");
    ok.onClick.Add([&] { diary.Note("code"); });
    ok.onClick();
    SceneObject& copy = root.Clone(&screen.canvas);
    copy.Need<Button>("Ok").onClick();
    EXPECT_THAT(copy.Need<Diary>("").entries, ElementsAre("ok"));
    ok.onClick.Clear();
    ok.onClick();
    root.Need<Slider>("Sound").SetValue(0.5f);
    EXPECT_THAT(diary.entries, ElementsAre("ok", "code", "ok", "0.5"));
}

TEST(Toggle, TellsAtOnceAndSwitchesItsGroup) {
    TestScreen screen;
    SceneObject& root = screen.Show(R"({"LayoutRect": {}, "ToggleGroup": {}, "children": [
        {"name": "A", "LayoutRect": {}, "Toggle": {"isOn": true, "group": ""}},
        {"name": "B", "LayoutRect": {}, "Toggle": {"group": ""}}]})");
    auto &a = root.Need<Toggle>("A"), &b = root.Need<Toggle>("B");
    std::vector<std::string> heard;
    a.onValueChanged.Add([&](bool on) { heard.push_back(on ? "a on" : "a off"); });
    b.onValueChanged.Add([&](bool on) { heard.push_back(on ? "b on" : "b off"); });
    b.SetIsOn(true);
    b.SetIsOn(true);
    b.SetIsOn(false);  // One has to be on.
    EXPECT_TRUE(b.IsOn());
    EXPECT_FALSE(a.IsOn());
    a.SetIsOnSilently(true);
    EXPECT_FALSE(b.IsOn());
    EXPECT_THAT(heard, ElementsAre("a off", "b on"));

    root.Need<ToggleGroup>("").allowSwitchOff = true;
    heard.clear();
    bool again = true;
    a.onValueChanged.Add([&](bool) {
        if (std::exchange(again, false)) a.SetIsOn(true);
    });
    a.SetIsOn(false);
    EXPECT_TRUE(a.IsOn());
    EXPECT_THAT(heard, ElementsAre("a off", "a on"));
}

TEST(Slider, ClampsBeforeItCompares) {
    TestScreen screen;
    SceneObject& root = screen.Show(
        R"({"LayoutRect": {"size": [200, 20]}, "Image": {}, "Slider": {"most": 10, "wholeNumbers": true, "value": 10, "handle": "Handle"},
        "children": [{"name": "Handle", "LayoutRect": {"size": [20, 0]}}]})");
    auto& slider = root.Need<Slider>("");
    std::vector<float> heard;
    slider.onValueChanged.Add([&](float value) { heard.push_back(value); });
    slider.SetValue(12);
    slider.SetValueSilently(3.4f);
    EXPECT_EQ(slider.Value(), 3);
    EXPECT_TRUE(heard.empty());
    screen.Click(screen.CenterOf(root) + Vector2{40, 0});
    EXPECT_THAT(heard, ElementsAre(7));
    EXPECT_EQ(screen.CenterOf(*root.Child("Handle")), screen.CenterOf(root) + Vector2(40, 0));
    slider.SetValue(NAN);
    slider.SetMostSilently(5);
    EXPECT_EQ(slider.Value(), 5);
    slider.SetMostSilently(NAN);
    slider.SetLeast(6);
    EXPECT_THAT(heard, ElementsAre(7, 6));
}

TEST(Dropdown, TellsWhatWasChosen) {
    TestScreen screen;
    SceneObject& root = screen.Show(
        R"({"LayoutRect": {"size": [200, 30]}, "Image": {}, "Dropdown": {"options": ["猫", "犬", "鳥"], "caption": "Caption", "list": "List"}, "children": [
        {"name": "Caption", "LayoutRect": {}, "Label": {}},
        {"name": "List", "active": false, "LayoutRect": {"anchorMin": [0, 0], "anchorMax": [1, 0], "pivot": [0.5, 1], "size": [0, 300]}, "Image": {}, "children": [
            {"name": "Viewport", "LayoutRect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "size": [0, 0]}, "children": [
                {"name": "Content", "LayoutRect": {"anchorMin": [0, 1], "anchorMax": [1, 1], "pivot": [0.5, 1], "size": [0, 40]}, "children": [
                    {"name": "Item", "LayoutRect": {"anchorMin": [0, 1], "anchorMax": [1, 1], "pivot": [0.5, 1], "size": [0, 40]}, "Image": {}, "Toggle": {}, "children": [
                        {"name": "Label", "LayoutRect": {"size": [100, 30]}, "Label": {}}]}]}]}]}]})");
    auto& dropdown = root.Need<Dropdown>("");
    std::vector<int> heard;
    dropdown.onValueChanged.Add([&](int value) { heard.push_back(value); });
    dropdown.SetValue(0);
    dropdown.SetValue(7);
    dropdown.SetValue(99);  // It became 2, and stays it.
    EXPECT_THAT(heard, ElementsAre(2));
    EXPECT_EQ(root.Need<Label>("Caption").Text(), "鳥");

    screen.Click(root);
    ASSERT_TRUE(dropdown.IsOpen());
    EXPECT_EQ(root.Need<LayoutRect>("Dropdown List").Height(), 120);
    screen.Click(*root.Child("Dropdown List/Viewport/Content/Item 1: 犬"));
    EXPECT_FALSE(dropdown.IsOpen());
    EXPECT_EQ(dropdown.Value(), 1);
    screen.Click(root);
    screen.Click({5, 5});  // Beside it.
    EXPECT_FALSE(dropdown.IsOpen());
    EXPECT_FALSE(root.Child("Dropdown List"));

    dropdown.ShowOther("鼠");
    EXPECT_EQ(root.Need<Label>("Caption").Text(), "鼠");
    screen.Click(root);
    screen.Click(*root.Child("Dropdown List/Viewport/Content/Item 0: 猫"));
    EXPECT_THAT(heard, ElementsAre(2, 1, 0));

    screen.Click(root);
    root.SetActive(false);
    EXPECT_FALSE(dropdown.IsOpen()) << "or it would cover what comes next";

    dropdown.ClearOptions();
    EXPECT_EQ(dropdown.Value(), 0);
    EXPECT_EQ(root.Need<Label>("Caption").Text(), "");
}

TEST(InputField, TakesKeysWhileItIsFocused) {
    TestScreen screen;
    SceneObject& root = screen.Show(
        R"({"LayoutRect": {"size": [300, 40]}, "Image": {}, "InputField": {"label": "Text", "placeholder": "Hint", "characterLimit": 6}, "children": [
        {"name": "Text", "LayoutRect": {"size": [300, 40]}, "Label": {"wrap": false}},
        {"name": "Hint", "LayoutRect": {}, "Label": {"text": "Name"}}]})");
    auto& field = root.Need<InputField>("");
    std::vector<std::string> heard, ended;
    field.onValueChanged.Add([&](const std::string& text) { heard.push_back(text); });
    field.onEndEdit.Add([&](const std::string& text) { ended.push_back(text); });
    auto& events = EventSystem::Current();
    events.TypeText("lost");
    EXPECT_FALSE(events.WantsText());
    screen.Click(root);
    EXPECT_TRUE(events.WantsText());
    events.TypeText("a<b>😀\n");
    EXPECT_EQ(field.Text(), "a<b>😀");
    events.TypeText("x");  // The limit counts UTF-16 units.
    events.PressKey({Key::Backspace});
    EXPECT_EQ(field.Text(), "a<b>");
    events.PressKey({Key::Home});
    events.PressKey({Key::Right, true});
    EXPECT_EQ(field.SelectedText(), "a");
    events.PressKey({.key = Key::X, .control = true});
    events.PressKey({.key = Key::V, .control = true});
    EXPECT_EQ(field.Text(), "a<b>");
    events.PressKey({Key::Backspace});
    events.TypeText("猫");
    EXPECT_EQ(field.Text(), "猫<b>");
    EXPECT_FALSE(root.Need<Label>("Hint").Enabled());
    screen.Click({5, 5});
    EXPECT_FALSE(events.WantsText());
    EXPECT_THAT(ended, ElementsAre("猫<b>"));

    screen.Click(root);
    events.TypeText("!");
    events.PressKey({Key::Escape});
    EXPECT_FALSE(events.WantsText());
    EXPECT_EQ(heard.back(), "猫<b>");
    EXPECT_THAT(ended, ElementsAre("猫<b>", "猫<b>"));

    heard.clear();
    field.SetText("猫<b>");
    field.SetText("犬");
    field.SetTextSilently("");
    EXPECT_THAT(heard, ElementsAre("犬"));
    EXPECT_TRUE(root.Need<Label>("Hint").Enabled());

    field.SetContent(InputContent::Password);
    screen.Click(root);
    events.TypeText("meow");
    events.PressKey({.key = Key::A, .control = true});
    events.PressKey({.key = Key::X, .control = true});
    EXPECT_EQ(field.Text(), "meow") << "nobody takes a password out of its field";
    screen.Click({5, 5});
}

TEST(InputField, ShowsWhatAnInputMethodWillType) {
    TestScreen screen;
    SceneObject& root = screen.Show(
        R"({"LayoutRect": {"size": [300, 40]}, "Image": {}, "InputField": {"label": "Text", "text": "喵喵喵喵"}, "children": [
        {"name": "Text", "LayoutRect": {"size": [300, 40]}, "Label": {"wrap": false}}]})");
    auto& field = root.Need<InputField>("");
    auto& label = root.Need<Label>("Text");
    auto& events = EventSystem::Current();
    EXPECT_FALSE(events.CaretArea());
    const float second = screen.CenterOf(root).x + label.Characters().Characters()[2].left;
    screen.Click({second, screen.CenterOf(root).y});
    EXPECT_EQ(field.Caret(), 2);
    EXPECT_NEAR(events.CaretArea()->x, second, 0.5f);
    events.ComposeText("mao");
    EXPECT_EQ(label.Text(), "喵喵mao喵喵");
    EXPECT_EQ(field.Text(), "喵喵喵喵");
    events.TypeText("猫");
    EXPECT_EQ(label.Text(), "喵喵猫喵喵");
    events.ComposeText("mi");
    screen.Click({5, 5});
    EXPECT_EQ(label.Text(), field.Text());
}

TEST(InputField, StepsFromLineToLine) {
    TestScreen screen;
    SceneObject& root = screen.Show(
        R"({"LayoutRect": {"size": [400, 200]}, "Image": {}, "InputField": {"label": "Text", "multiLine": true, "text": "喵喵喵喵\n喵\n喵喵喵喵"}, "children": [
        {"name": "Text", "LayoutRect": {"size": [400, 200]}, "Label": {}}]})");
    auto& field = root.Need<InputField>("");
    screen.Click(root);
    screen.Step();
    field.SetCaret(3);
    std::vector<int> places;
    for (Key key : {Key::Down, Key::Down, Key::Down, Key::Up, Key::Up, Key::Up, Key::Up}) {
        EventSystem::Current().PressKey({key});
        places.push_back(field.Caret());
    }
    EXPECT_THAT(places, ElementsAre(6, 10, 11, 6, 3, 0, 0));
}

TEST(InputField, MovesItsTextOnlyWhileItIsTooLong) {
    TestScreen screen;
    SceneObject& root = screen.Show(
        R"({"LayoutRect": {"size": [200, 40]}, "Image": {}, "InputField": {"label": "Text"}, "children": [
        {"name": "Text", "LayoutRect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "size": [-20, 0]}, "Label": {"wrap": false, "fontSize": 30}}]})");
    auto& field = root.Need<InputField>("");
    auto& text = root.Need<LayoutRect>("Text");
    auto step = [&] {  // One frame lays the text out, the next one moves it.
        screen.Step();
        screen.Step();
    };
    screen.Click(root);
    EventSystem::Current().TypeText("the cat that has the longest name");
    step();
    EXPECT_LT(text.Position().x, 0);
    field.SetText("cat");
    step();
    EXPECT_EQ(text.Position().x, 0);
    root.Need<LayoutRect>("").SetWidth(100);  // Something else needs room beside it.
    step();
    EXPECT_EQ(text.Position().x, 0);
}

TEST(EventTrigger, PassesThePointerOrNothing) {
    TestScreen screen;
    SceneObject& root = screen.Show(R"({"LayoutRect": {}, "Image": {}, "EventTrigger": {}})");
    std::vector<float> heard;
    auto note = [&](const SharedPointerEvent& event) { heard.push_back(event ? event->position.x : -1); };
    root.Get<EventTrigger>()->onPointerDown.Add(note);
    root.Get<EventTrigger>()->onPointerEnter.Add(note);
    screen.Click(root);
    root.Get<EventTrigger>()->onPointerDown(nullptr);
    EXPECT_THAT(heard, ElementsAre(667, 667, -1));
}
