/*
 * Shows the controls screen from its template under the checks of PanelLooks, then uses it: a
 * click on an item of one list and a slider set to 0.5 must bring both lists to the expected
 * items.
 */
#include "engine/base/files.h"
#include "engine/ui/slider.h"
#include "kit/ui/scroll/scroll_view.h"
#include "tests/support/panel_looks.h"

using BKPublic::UI::ScrollView;

TEST(ControlsScreen, LooksGoodEverywhereAndDoesWhatItSays) {
    PanelLooks::CheckEverywhere("controls", [](TestScreen& screen) {
        Engine::AssetFinder find = [](const std::string& name, std::string_view wanted, auto fits) {
            return Engine::Resources::Find(name, {wanted, fits});
        };
        auto file = Engine::ReadFile("content/features/controls/bundles/UI_Controls/Controls.Template.json");
        auto& panel = screen.Show(*file, find).Need<Engine::SceneObject>("Panel");
        auto& list = panel.Need<ScrollView>("List");
        auto& far = panel.Need<ScrollView>("WideList");
        screen.Step();
        TestScreen::Click(list.Content()->Owner().Child(2));
        screen.Step();
        EXPECT_EQ(list.ItemTypeStart(), 7);
        panel.Need<Engine::Slider>("Far").SetValue(0.5f);
        screen.Step();
        // Five items either way are allowed, so 49,995 to 50,005 pass.
        EXPECT_NEAR(far.ItemTypeStart(), 50'000, 5);
    });
}
