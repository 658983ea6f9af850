#include "tests/support/panel_looks.h"

// The sample's panel has one of each part.
TEST(Parts, LookGoodOnAnyScreen) {
    PanelLooks::CheckEverywhere("parts", [](TestScreen& screen) {
        std::string sample =
            Engine::ReadFile("content/features/parts/bundles/UI_Parts/Parts.Template.json").value();
        screen.Show(sample, [](const std::string& name, std::string_view className,
                               Engine::ReferenceSource::Fits fits) {
            return Engine::Resources::Find(name, {className, fits});
        });
    });
}
