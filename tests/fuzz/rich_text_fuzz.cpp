// Needs: kit/ui/rich_text/tag_parser.cpp engine/base/text.cpp

#include <cstdlib>

#include "engine/base/text.h"
#include "kit/ui/rich_text/tag_parser.h"

// Whatever a player writes, effects lie inside the shown text.
extern "C" int LLVMFuzzerTestOneInput(const char* bytes, std::size_t size) {
    auto tagged = Pemba::UI::ParseText({bytes, size});
    if (!tagged) return 0;
    int shown = static_cast<int>(Engine::Utf16Length(tagged->shown));
    for (const auto& [effect, begin, end, param] : tagged->elements)
        if (begin < 0 || begin > end || end >= shown) std::abort();
    return 0;
}
