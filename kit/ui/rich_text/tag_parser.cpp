#include "kit/ui/rich_text/tag_parser.h"

#include "engine/base/text.h"

namespace Pemba::UI {
namespace {

struct Tag {
    std::u16string_view name;
    TagEffect effect;
    bool strict;    // Behind "=" is a parameter up to the next ">".
    bool enclosed;  // It needs a closing tag.
    std::u16string_view replacement = {};
};

// The first one whose name fits is taken, so that longer names come first.
constexpr Tag tags[] = {
    {u"a", TagEffect::Link, true, true},     {u"b", TagEffect::None, false, true},
    {u"color", TagEffect::None, true, true}, {u"c", TagEffect::Colour, true, true},
    {u"g", TagEffect::Gradient, true, true}, {u"img", TagEffect::Emoji, true, false, u"<quad />"},
    {u"i", TagEffect::None, false, true},    {u"material", TagEffect::None, true, true},
    {u"quad", TagEffect::None, true, false}, {u"size", TagEffect::None, true, true},
    {u"s", TagEffect::Strike, true, true},   {u"u", TagEffect::Underline, true, true},
    {u"w", TagEffect::Wobbly, true, true},
};

// The text behind the name must not be empty.
const Tag* TagAt(std::u16string_view text) {
    for (const Tag& tag : tags)
        if (text.starts_with(tag.name) && text.size() > tag.name.size()) return &tag;
    return nullptr;
}

class Parser {
public:
    explicit Parser(std::u16string_view text) : text_(text) {}

    std::optional<TaggedText> Run() {
        while (next_ < text_.size()) {
            if (text_[next_] != u'<' || !(ReadClosing() || ReadOpening())) shown_ += text_[next_++];
            if (failed_) return std::nullopt;
        }
        if (!open_.empty()) return std::nullopt;
        return TaggedText{Engine::ToUtf8(shown_), std::move(elements_)};
    }

private:
    struct OpenTag {
        const Tag* tag;
        int begin;
        std::string param;
    };

    int Place() const { return static_cast<int>(shown_.size()); }

    void Pass(const Tag& tag, std::size_t length) {
        shown_ += tag.effect == TagEffect::None ? text_.substr(next_, length) : tag.replacement;
        next_ += length;
    }

    bool ReadOpening() {
        std::u16string_view rest = text_.substr(next_ + 1);
        const Tag* tag = TagAt(rest);
        if (!tag) return false;
        std::size_t end = tag->name.size();
        std::string param;
        if (rest[end] == u'=' && tag->strict) {
            if (next_ + 1 + end > lastEnd_ || lastEnd_ == text_.npos) return false;
            std::size_t begin = end + 1;
            end = rest.find(u'>', begin);
            param = Engine::ToUtf8(rest.substr(begin, end - begin));
        } else if (rest[end] != u'>' && rest[end] != u'=') {
            return false;
        }
        int begin = Place();
        if (tag->enclosed) open_.push_back({tag, begin, param});
        Pass(*tag, end + 2);
        if (!tag->enclosed && tag->effect != TagEffect::None)
            elements_.push_back({tag->effect, begin, Place() - 1, std::move(param)});
        return true;
    }

    bool ReadClosing() {
        std::u16string_view rest = text_.substr(next_ + 1);
        if (!rest.starts_with(u'/')) return false;
        rest.remove_prefix(1);
        const Tag* tag = TagAt(rest);
        if (!tag || rest[tag->name.size()] != u'>') return false;
        failed_ = open_.empty() || open_.back().tag != tag;
        if (failed_) return true;
        OpenTag opened = std::move(open_.back());
        open_.pop_back();
        if (tag->effect != TagEffect::None && opened.begin < Place())
            elements_.push_back({tag->effect, opened.begin, Place() - 1, std::move(opened.param)});
        Pass(*tag, tag->name.size() + 3);
        return true;
    }

    const std::u16string_view text_;
    const std::size_t lastEnd_ = text_.rfind(u'>');
    std::size_t next_ = 0;
    bool failed_ = false;
    std::u16string shown_;
    std::vector<OpenTag> open_;
    std::vector<TaggedText::Element> elements_;
};

}  // namespace

std::optional<TaggedText> ParseText(std::string_view text) { return Parser(Engine::ToUtf16(text)).Run(); }

}  // namespace Pemba::UI
