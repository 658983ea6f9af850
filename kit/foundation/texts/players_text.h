#pragma once

#include <algorithm>

#include "engine/base/text.h"

namespace BKPublic {

// What somebody else wrote, made fit for a line of a list: it brings no lines of its own and leaves room for
// others.
inline std::string PlayersText(std::string_view text) {
    constexpr std::size_t longest = 600;
    std::string line(Engine::CutBytes(text, longest));
    std::ranges::replace_if(line, [](char c) { return (c >= 0 && c < ' ') || c == '\x7f'; }, ' ');
    return text.size() > longest ? line + "..." : line;
}

}  // namespace BKPublic
