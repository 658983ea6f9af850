#include "engine/base/fields.h"

#include <charconv>

namespace Engine {

void FieldValue<Color>::Read(const Json& from, Color& to) {
    if (!from.IsText()) {
        auto [r, g, b, a] = Detail::ReadNumbers<4>(from);
        to = {r, g, b, a};
        return;
    }
    const std::string& text = from.ToText();
    std::uint32_t number = 0;
    bool longForm = text.size() == 9;
    bool valid = (text.size() == 7 || longForm) && text[0] == '#' &&
                 std::from_chars(text.data() + 1, text.data() + text.size(), number, 16).ptr ==
                     text.data() + text.size();
    Detail::Expect(valid, "a colour like \"#ff8800\"");
    if (!longForm) number = number << 8 | 0xff;
    auto part = [&](int shift) { return static_cast<float>(number >> shift & 0xff) / 255; };
    to = {part(24), part(16), part(8), part(0)};
}

Json FieldValue<Color>::Write(const Color& color) { return Json::Array{color.r, color.g, color.b, color.a}; }

}  // namespace Engine
