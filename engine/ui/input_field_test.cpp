#include <gmock/gmock.h>

#include "engine/ui/input_field.h"
#include "tests/support/test_screen.h"

using namespace Engine;
using testing::ElementsAre;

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
