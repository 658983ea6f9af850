#include "presentation/text/hyperlink_text.h"
#include "tests/fuzz/target.h"
#include "tests/support/test_screen.h"

// What players write to each other, with links in it.
static const FuzzTarget target(
    __FILE__,
    {"<url>https://cat</url> <textLink text = 7>a <url>b</url></textLink>",
     "<textLink text = <url>>x</textLink></url>", "<color=red><url>\n\n猫</url></color>"},
    [](std::string_view bytes) {
        static TestScreen& screen = *new TestScreen(320, 200);
        static const bool known = (Engine::ComponentClass::Register<HyperlinkText>(), true);
        static auto& text =
            screen.Show(R"({"LayoutRect": {"size": [300, 180]}, "HyperlinkText": {"fontSize": 20}})")
                .Need<HyperlinkText>("");
        if (!known) return;
        text.SetText(std::string(bytes));
        screen.Step();
        Engine::Mesh mesh;
        text.FillMesh(mesh);
        for (float x : {20.f, 160.f, 300.f})
            for (float y : {20.f, 100.f, 180.f}) screen.Click(Engine::Vector2{x, y});
    });
