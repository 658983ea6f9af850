/*
 * Does the parts of field reading that need no template. FieldReader::Read looks each listed name
 * up in the JSON object and hands its value to a reader function, while a FieldError on its way
 * out gathers the names it passes. RefuseUnknown then compares the names visited with those
 * present.
 */
#include "engine/base/fields.h"

#include "engine/base/color_text.h"

namespace Engine {

FieldError::FieldError(const std::string& place, const std::string& reason)
    : ArgumentError(place.empty() ? reason : place + ": " + reason), place_(place), reason_(reason) {}

// A dot goes only before a name: "color" inside "[2]" becomes "[2].color", and that inside
// "children" becomes "children[2].color".
FieldError FieldError::Inside(std::string_view outer) const {
    const std::string between = place_.empty() || place_[0] == '[' ? "" : ".";
    return {std::string(outer) + between + place_, reason_};
}

void FieldReader::Read(std::string_view name, void* field, ReadInto read) {
    if (rules_.unknown == UnknownFields::Refuse) known_.insert(name);
    const Json* value = from_.Find(name);
    if (!value) return;
    try {
        read(*value, field, rules_);
    } catch (const FieldError& error) {
        throw error.Inside(name);
    }
}

void FieldReader::RefuseUnknown() const {
    if (rules_.unknown == UnknownFields::Ignore) return;
    for (const auto& [name, value] : from_.Members())
        if (!known_.contains(name)) throw FieldError(name, "there is no such field");
}

void Detail::Refuse(const char* wanted) { throw FieldError("", std::string("expected ") + wanted); }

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
