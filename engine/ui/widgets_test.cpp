#include <gmock/gmock.h>

#include "engine/base/text.h"
#include "engine/ui/button.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/event_trigger.h"
#include "engine/ui/fade_group.h"
#include "engine/ui/image.h"
#include "engine/ui/scroll_rect.h"
#include "engine/ui/slider.h"
#include "engine/ui/toggle.h"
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
