#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Pemba::UI {

// What a tag does to its characters. The engine itself renders those without an effect: bold, for example.
enum class TagEffect { None, Link, Colour, Gradient, Emoji, Strike, Underline, Wobbly };

// A text without the tags that are taken out of it. Characters are counted as UTF-16 units of the shown text.
struct TaggedText {
    struct Element {
        TagEffect effect;
        int begin, end;  // The first and the last character.
        std::string param;
        bool operator==(const Element&) const = default;
    };
    std::string shown;
    std::vector<Element> elements;  // As they close: an inner one before the one around it.
};

// Reads "<c=red>a <u>cat</u></c><img=paws,0,3,0.1>". What is no whole tag is plain text; where a tag stays
// open or closes another's, there is no result.
std::optional<TaggedText> ParseText(std::string_view text);

}  // namespace Pemba::UI
