#include "presentation/text/hyperlink_text.h"

#include <algorithm>

#include "engine/base/color_text.h"
#include "engine/base/text.h"

using Engine::Rect;

namespace {

constexpr const char* linkColor = "#c46cdf";

// A tag in the text: where it begins, and where what it shows begins and ends.
struct Tag {
    std::size_t begin, shownBegin, shownEnd, end;
    std::u16string value;
};

std::optional<Tag> FindUrl(const std::u16string& text, std::size_t from) {
    constexpr std::u16string_view open = u"<url>", close = u"</url>";
    auto begin = text.find(open, from), end = text.find(close, begin);
    if (begin == text.npos || end == text.npos) return std::nullopt;
    auto shown = begin + open.size();
    return Tag{begin, shown, end, end + close.size(), text.substr(shown, end - shown)};
}

// Its value has no blanks.
std::optional<Tag> FindTextLink(const std::u16string& text, std::size_t from) {
    constexpr std::u16string_view open = u"<textLink text = ", close = u"</textLink>";
    for (auto begin = text.find(open, from); begin != text.npos; begin = text.find(open, begin + 1)) {
        auto value = begin + open.size(), valueEnd = text.find_first_of(u"> \t\r\n", value);
        if (valueEnd == text.npos || valueEnd == value || text[valueEnd] != u'>') continue;
        auto end = text.find(close, valueEnd);
        if (end == text.npos) break;
        return Tag{begin, valueEnd + 1, end, end + close.size(), text.substr(value, valueEnd - value)};
    }
    return std::nullopt;
}

}  // namespace

void HyperlinkText::SetText(const std::string& text) {
    if (text == Text()) return;
    Label::SetText(text);
    GetOutputText();
}

void HyperlinkText::GetOutputText() {
    hrefInfos.clear();
    std::u16string text = Engine::ToUtf16(Text());
    auto replace = [&](auto find, const std::string& before, const std::string& after) {
        const std::u16string head = Engine::ToUtf16(before), tail = Engine::ToUtf16(after);
        std::vector<HrefInfo> links;
        std::size_t at = 0;
        while (std::optional<Tag> tag = find(text, at)) {
            std::size_t length = tag->shownEnd - tag->shownBegin, start = tag->begin + head.size();
            text.replace(tag->shownEnd, tag->end - tag->shownEnd, tail);
            text.replace(tag->begin, tag->shownBegin - tag->begin, head);
            // Links that were found before move with the text.
            auto move = [&](std::size_t& place) {
                if (place >= tag->end)
                    place = place - tag->end + start + length + tail.size();
                else if (place >= tag->shownBegin)
                    place = place - tag->shownBegin + start;
            };
            for (HrefInfo& earlier : hrefInfos) move(earlier.start), move(earlier.end);
            links.push_back({start, start + length, Engine::ToUtf8(tag->value), {}});
            at = start + length + tail.size();
        }
        hrefInfos.insert(hrefInfos.end(), links.begin(), links.end());
    };
    std::string color = std::string("<color=") + linkColor + ">";
    replace(FindUrl, color + "<i>", "</i></color>");
    replace(FindTextLink, color, "</color>");
    shown_ = Engine::ToUtf8(text);
}

void HyperlinkText::FillMesh(Engine::Mesh& mesh) {
    Label::FillMesh(mesh);
    const std::size_t count = mesh.vertices.size() / 4;
    // From its middle, for its ends are soft.
    const Rect glyph = Font()->Draw('_', Characters().FontSize()).area;
    const Rect middle{glyph.x + glyph.width / 2, glyph.y, 0, glyph.height};
    const float thickness = glyph.height / PixelsPerUnit();
    for (HrefInfo& link : hrefInfos) {
        link.boxes.clear();
        for (std::size_t at = link.start; at < std::min(link.end, count); ++at) {
            const Engine::Vector2 low = mesh.vertices[at * 4 + 3].position,
                                  high = mesh.vertices[at * 4 + 1].position;
            if (at == link.start || LineOf(at) != LineOf(at - 1)) link.boxes.push_back({low.x, low.y, 0, 0});
            Rect& box = link.boxes.back();
            const float right = std::max(box.Right(), high.x), top = std::max(box.Top(), high.y);
            box.x = std::min(box.x, low.x);
            box.y = std::min(box.y, low.y);
            box.width = right - box.x;
            box.height = top - box.y;
        }
        if (link.boxes.empty()) continue;
        const Rect& first = link.boxes.front();
        mesh.AddRectangle({first.x, first.y - thickness, first.width, thickness}, middle,
                          *Engine::ColorFromText(linkColor));
    }
}

int HyperlinkText::LineOf(std::size_t character) const {
    return Characters().LineOf(static_cast<int>(character));
}

void HyperlinkText::OnPointerClick(Engine::PointerEvent& event) {
    Engine::Vector2 point = Frame().FromScreen(event.position);
    for (const HrefInfo& link : hrefInfos)
        for (const Rect& box : link.boxes)
            if (box.Contains(point)) return onHrefClick(std::string(link.value));
}
