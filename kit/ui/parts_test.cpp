#include "engine/ui/input_field.h"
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
    EXPECT_EQ(password.Need<Engine::InputField>("").Content(), Engine::InputContent::Any);
}
