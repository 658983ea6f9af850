#include "kit/ui/rich_text/rich_text.h"
#include "engine/base/text.h"
#include "tests/fuzz/target.h"
#include "tests/support/test_screen.h"

// What players write to each other, with effects.
static const FuzzTarget target(
    __FILE__,
    {"ab<u>cd</u>\n<s=red,#00f> x</s>", "<a=1>x<color=red>y</color></a>", "<img=paw,0,3,0.1><b>x</b>",
     "<c=red,#00f><g=red,blue>喵</g></c><w=3,1,1e38>w</w>", std::string(20'000, '<') + "u>"},
    [](std::string_view bytes) {
        auto tagged = Pemba::UI::ParseText(bytes);
        if (tagged)
            for (const auto& [effect, begin, end, param] : tagged->elements)
                if (begin < 0 || begin > end || end >= static_cast<int>(Engine::Utf16Length(tagged->shown)))
                    std::abort();

        static TestScreen screen;
        static auto& text = screen.canvas.Add<Pemba::UI::RichText>();
        text.SetText(std::string(bytes));
        screen.Step();
    });
