/*
 * Shows single parts from small pieces of JSON and uses them as a player would, with clicks, the
 * wheel and the scroll bar. ShowParts gives the screen the lookup that turns the names in the JSON
 * into resources of the class asked for. The two tests of behaviour first make the content and the
 * screen, then run SetUp::kit_ui(), and show their parts after that.
 */
#include "engine/ui/input_field.h"
#include "kit/ui/scroll/scroll_view.h"
#include "tests/support/panel_looks.h"

namespace {

Engine::SceneObject& ShowParts(TestScreen& screen, std::string_view json) {
    return screen.Show(
        json, [](const std::string& name, std::string_view className, Engine::ReferenceSource::Fits fits) {
            return Engine::Resources::Find(name, {className, fits});
        });
}

}  // namespace

// The sample's panel has one of each part.
TEST(Parts, LookGoodOnAnyScreen) {
    PanelLooks::CheckEverywhere("parts", [](TestScreen& screen) {
        ShowParts(screen,
                  Engine::ReadFile("content/features/parts/bundles/UI_Parts/Parts.Template.json").value());
    });
}

TEST(Parts, EmptyAFieldAndShowItsPassword) {
    GameContent content;
    TestScreen screen;
    SetUp::kit_ui();
    auto& phone = ShowParts(screen, R"({"include": "Parts/ClearableField"})");
    phone.Need<Engine::InputField>("").SetText("123");
    screen.Step();
    screen.Click(phone.Need<Engine::SceneObject>("ButtonEmpty"));
    EXPECT_EQ(phone.Need<Engine::InputField>("").Text(), "");

    auto& password = ShowParts(screen, R"({"include": "Parts/PasswordField"})");
    screen.Click(password.Need<Engine::SceneObject>("ButtonViewPassword"));
    // Any in place of the password content means that the field no longer hides what is typed.
    EXPECT_EQ(password.Need<Engine::InputField>("").Content(), Engine::InputContent::Any);
}

TEST(Parts, MoveTheRowsOfAPlainList) {
    GameContent content;
    TestScreen screen;
    SetUp::kit_ui();
    auto& list = ShowParts(screen, R"({"include": "Parts/List"})").Need<BKPublic::UI::ScrollView>("");
    auto& row = ShowParts(screen, R"({"include": "Parts/Row"})");
    // The copies go under the list's content. The row they are made from is destroyed, so that
    // exactly 20 are counted at the end.
    for (int i = 0; i < 20; ++i) row.Clone(&list.Content()->Owner());
    row.Destroy();
    for (int i = 0; i < 3; ++i) screen.Step();

    // 20 rows of 60, 19 gaps of 8 and 10 at either end make 1372, so the bar's size is 500 / 1372,
    // about 0.36, and the content can move by 872.
    const float view = 500, whole = 20 * 60 + 19 * 8 + 2 * 10;
    auto& bar = list.Owner().Need<Engine::ScrollBar>("Bar");
    auto top = [&] { return list.Content()->Position().y; };
    EXPECT_NEAR(bar.Size(), view / whole, 0.01f);
    EXPECT_EQ(bar.Value(), 1);
    Engine::EventSystem::Current().MovePointer(screen.CenterOf(list.Owner()), false);
    // Nine notches reach 540, which is 60 each and still short of the end at 872.
    for (int i = 0; i < 9; ++i) Engine::EventSystem::Current().TurnWheel({0, -1});
    EXPECT_EQ(top(), 540);
    // The bar runs the other way from the content: 1 is the top and 0 the bottom.
    bar.SetValue(0);
    EXPECT_NEAR(top(), whole - view, 0.1f);
    list.JumpToPercent(0.5f);
    EXPECT_NEAR(top(), (whole - view) / 2, 0.1f);
    list.RefreshAll();
    list.RefreshCurrent();
    list.JumpToBottom();
    EXPECT_NEAR(top(), whole - view, 0.1f);
    EXPECT_EQ(list.GetContentCount(), 20);
}
