// Needs: kit/ui/rich_text/tag_parser.cpp engine/draw/text_tags.cpp engine/base/text.cpp engine/base/color_text.cpp

#include <cstdlib>

#include "engine/base/text.h"
#include "engine/draw/text_tags.h"
#include "kit/ui/rich_text/tag_parser.h"

namespace {

void Demand(bool holds) {
    if (!holds) std::abort();
}

}  // namespace

// Whatever a player writes, effects lie inside the shown text, and each of its characters has a look.
extern "C" int LLVMFuzzerTestOneInput(const char* bytes, std::size_t size) {
    auto tagged = Pemba::UI::ParseText({bytes, size});
    std::u16string shown = Engine::ToUtf16(tagged ? tagged->shown : std::string(bytes, size));
    if (tagged)
        for (const auto& element : tagged->elements)
            Demand(element.begin >= 0 && element.begin <= element.end &&
                   static_cast<std::size_t>(element.end) < shown.size());
    auto looks = Engine::ReadTags(shown, {}, 1.5f);
    Demand(looks.size() == shown.size());
    for (const auto& look : looks) Demand(look.size > 0 && look.placeholder >= 0 && look.placeholder < 1e9f);
    return 0;
}
