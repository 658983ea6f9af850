/*
 * Turns a text with tags into one look for each UTF-16 unit. ReadTags walks over the tags that
 * FindTags has paired, fills the stretch before each with the current look and keeps the outer
 * looks on a stack, from which a closing tag takes its look back. Tags without a partner are
 * dropped before that, so the stack relies on FindTags for correct nesting.
 */
#include "engine/draw/text_tags.h"

#include <charconv>

#include "engine/base/color_text.h"
#include "engine/base/text.h"

namespace Engine {
namespace {

struct Tag {
    std::size_t begin, end;  // Up to behind its ">".
    std::string name, value;
    bool closing = false, valid = false;
};

// A material tag is paired and hidden like the others, but Apply changes nothing for it.
constexpr std::string_view enclosing[] = {"b", "i", "color", "size", "material"};

std::vector<Tag> FindTags(std::u16string_view text) {
    std::vector<Tag> tags;
    // Holds indices into tags, not pointers, because tags grows meanwhile. For the same reason
    // unpaired tags are erased only after the loop.
    std::vector<std::size_t> open;
    for (std::size_t begin = text.npos, end = 0; end < text.size(); ++end) {
        if (text[end] == u'<') begin = end;  // An unfinished tag before it was plain text.
        if (text[end] != u'>' || begin == text.npos) continue;
        std::string body = ToUtf8(text.substr(begin + 1, end - begin - 1));
        // Resetting begin makes a further ">" plain text until another "<" comes.
        Tag tag{std::exchange(begin, text.npos), end + 1, body, {}};
        tag.closing = body.starts_with('/');
        // Has to come before the search for the end of the name, which would stop at the leading
        // slash.
        if (tag.closing) {
            tag.name = body.substr(1);
        } else if (auto nameEnd = body.find_first_of("= /"); nameEnd != body.npos) {
            tag.name = body.substr(0, nameEnd);
            tag.value = body.substr(nameEnd + 1);
        }
        if (tag.name == "quad" && !tag.closing) {
            tag.valid = true;
        } else if (std::ranges::find(enclosing, tag.name) == std::end(enclosing)) {
            continue;
        } else if (!tag.closing) {
            // Only the innermost open tag can be closed. In "<b><i>x</b>" the open <i> stands in
            // the way, so all three tags stay text.
            open.push_back(tags.size());
        } else if (!open.empty() && tags[open.back()].name == tag.name) {
            tags[open.back()].valid = tag.valid = true;
            open.pop_back();
        }
        tags.push_back(std::move(tag));
    }
    std::erase_if(tags, [](const Tag& tag) { return !tag.valid; });
    return tags;
}

std::string_view Unquoted(std::string_view value) {
    if (value.size() >= 2 && value.front() == '"' && value.back() == '"')
        return value.substr(1, value.size() - 2);
    return value;
}

float Number(std::string_view text, float fallback) {
    text = Unquoted(text);
    // from_chars leaves the fallback untouched when there is no number or it overflows a float.
    // What follows the number is ignored: "30/" gives 30.
    std::from_chars(text.data(), text.data() + text.size(), fallback);
    return fallback;
}

// The value behind "name=" among several.
float Attribute(std::string_view attributes, std::string_view name, float fallback) {
    for (const std::string& part : Split(attributes, " "))
        if (part.starts_with(name) && part.size() > name.size() && part[name.size()] == '=')
            return Number(std::string_view(part).substr(name.size() + 1), fallback);
    return fallback;
}

// Texts come from other people, too.
constexpr float largestTagSize = 512;

// No number and one below 1 give the fallback.
float Size(float wanted, float fallback) { return wanted >= 1 ? std::min(wanted, largestTagSize) : fallback; }

void Apply(const Tag& tag, float scale, CharacterLook& look) {
    auto with = [&](FontStyle part) {
        look.style = static_cast<FontStyle>(static_cast<int>(look.style) | static_cast<int>(part));
    };
    if (tag.name == "b") with(FontStyle::Bold);
    if (tag.name == "i") with(FontStyle::Italic);
    // The number must be at least 1 before scaling; the result is then kept within 1 and 512. Size
    // 30 at scale 2 gives 60, size 1 at scale 0.5 gives 1.
    if (tag.name == "size" && Number(tag.value, 0) >= 1)
        look.size = static_cast<int>(std::lround(Size(Number(tag.value, 0) * scale, 1)));
    // The alpha is multiplied, so a coloured part of half transparent text stays half transparent.
    if (tag.name == "color")
        if (auto color = ColorFromText(Unquoted(tag.value)))
            look.color = {color->r, color->g, color->b, color->a * look.color.a};
}

}  // namespace

std::vector<CharacterLook> ReadTags(std::u16string_view text, const CharacterLook& plain, float scale) {
    std::vector<CharacterLook> looks(text.size(), plain), outer;
    CharacterLook now = plain;
    std::size_t next = 0;
    for (const Tag& tag : FindTags(text)) {
        std::fill(looks.begin() + static_cast<std::ptrdiff_t>(next),
                  looks.begin() + static_cast<std::ptrdiff_t>(tag.begin), now);
        // The units of a tag carry the look from before it, as now changes only afterwards.
        for (next = tag.begin; next < tag.end; ++next) {
            looks[next] = now;
            looks[next].hidden = true;
        }
        if (tag.name == "quad") {
            // The fallback now.size is not multiplied by the scale here. With size=30 width=0.5 at
            // scale 2 the side is 60 and the reserved width 30.
            float side = Size(Attribute(tag.value, "size", 0) * scale, static_cast<float>(now.size));
            float share = Attribute(tag.value, "width", 1);
            looks[tag.begin].placeholder = share > 0 ? std::round(std::min(side * share, largestTagSize)) : 0;
        } else if (tag.closing) {
            // Can't be empty: each closing tag that FindTags keeps has its opening tag before it.
            now = outer.back();
            outer.pop_back();
        } else {
            outer.push_back(now);
            Apply(tag, scale, now);
        }
    }
    std::fill(looks.begin() + static_cast<std::ptrdiff_t>(next), looks.end(), now);
    return looks;
}

}  // namespace Engine
