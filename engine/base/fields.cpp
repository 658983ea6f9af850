#include "engine/base/fields.h"

#include "engine/base/color_text.h"

namespace Engine {

void FieldValue<Color>::Read(const Json& from, Color& to) {
    if (!from.IsText()) {
        auto [r, g, b, a] = Detail::ReadNumbers<4>(from);
        to = {r, g, b, a};
        return;
    }
    auto color = ColorFromText(from.ToText());
    Detail::Expect(color.has_value(), "a colour like \"#ff8800\"");
    to = *color;
}

Json FieldValue<Color>::Write(const Color& color) { return Json::Array{color.r, color.g, color.b, color.a}; }

}  // namespace Engine
