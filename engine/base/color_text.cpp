/*
 * Turns a color name or a hex notation into a Color. Both ways first build one number with red in
 * the top byte and alpha in the lowest, which FromNumber splits into parts from 0 to 1.
 */
#include "engine/base/color_text.h"

#include <cstdint>
#include <string>

#include "engine/base/text.h"

namespace Engine {
namespace {

struct NamedColor {
    std::string_view name;
    std::uint32_t rgb;
};
// Names are looked up in lower case, so an entry with a capital would never be found.
constexpr NamedColor names[] = {
    {"aqua", 0x00ffff},   {"black", 0x000000},     {"blue", 0x0000ff},    {"brown", 0xa52a2a},
    {"cyan", 0x00ffff},   {"darkblue", 0x0000a0},  {"fuchsia", 0xff00ff}, {"green", 0x008000},
    {"grey", 0x808080},   {"lightblue", 0xadd8e6}, {"lime", 0x00ff00},    {"magenta", 0xff00ff},
    {"maroon", 0x800000}, {"navy", 0x000080},      {"olive", 0x808000},   {"orange", 0xffa500},
    {"purple", 0x800080}, {"red", 0xff0000},       {"silver", 0xc0c0c0},  {"teal", 0x008080},
    {"white", 0xffffff},  {"yellow", 0xffff00},
};

Color FromNumber(std::uint32_t rgba) {
    auto part = [&](int shift) { return static_cast<float>(rgba >> shift & 0xff) / 255; };
    return {part(24), part(16), part(8), part(0)};
}

}  // namespace

std::optional<Color> ColorFromText(std::string_view text) {
    if (!text.starts_with('#')) {
        std::string name = ToLower(text);
        for (const auto& [known, rgb] : names)
            if (known == name) return FromNumber(rgb << 8 | 0xff);
        return std::nullopt;
    }
    std::size_t digits = text.size() - 1;
    if (digits != 3 && digits != 4 && digits != 6 && digits != 8) return std::nullopt;
    std::uint32_t number = 0;
    for (char c : text.substr(1)) {
        // Setting bit 0x20 makes capitals small, 'A' (0x41) to 'a' (0x61), and leaves the digits
        // as they are.
        std::size_t digit = std::string_view("0123456789abcdef").find(c | 0x20);
        if (digit == std::string_view::npos) return std::nullopt;
        auto part = static_cast<std::uint32_t>(digit);
        // Short forms double each digit: "#f80" becomes 0xff8800.
        number = digits > 4 ? number << 4 | part : number << 8 | part << 4 | part;
    }
    // Three or six digits carry no alpha, so an opaque 0xff is added: 0xff8800 becomes 0xff8800ff.
    return FromNumber(digits % 4 ? number << 8 | 0xff : number);
}

}  // namespace Engine
