/*
 * Splits a tagged text once into runs of one look within one row, and lays these out as pieces
 * when a size is asked for. Drawing walks the pieces, skips those out of sight and has Glyphs make
 * missing letters just before the library needs them. SizeIn has to come before DrawAt; Draw calls
 * both.
 */
#include "debug/gui/rich_text.h"

#include <imgui.h>

#include "debug/gui/glyphs.h"
#include "engine/base/text.h"
#include "engine/draw/text_tags.h"

namespace Gui {
namespace {

constexpr std::size_t longestPiece = 256;

// Nothing leans to the side here.
Engine::FontStyle Upright(Engine::FontStyle style) {
    // Glyphs::Of compares with Bold alone, so bold and slanted together would get the normal face.
    return static_cast<Engine::FontStyle>(static_cast<int>(style) &
                                          static_cast<int>(Engine::FontStyle::Bold));
}

}  // namespace

// A red "a", a blank and a bold "b" in one row become three runs, of which the last ends the row.
RichText::RichText(std::string_view text, Engine::Color color, Engine::FontStyle style) {
    const std::u16string characters = Engine::ToUtf16(text);
    const auto looks = Engine::ReadTags(characters, {.style = style, .color = color}, 1);
    std::u16string run;
    Look look{color, style};
    auto finish = [&](bool endsRow) {
        if (!run.empty() || endsRow) runs_.push_back({Engine::ToUtf32(Engine::ToUtf8(run)), look, endsRow});
        run.clear();
    };
    for (std::size_t i = 0; i < characters.size(); ++i) {
        if (looks[i].hidden || characters[i] == u'\r') continue;
        Look next{looks[i].color, Upright(looks[i].style)};
        if (next != look) finish(false);
        look = next;
        if (characters[i] == u'\n')
            finish(true);
        else
            run +=
                characters[i] ? characters[i] : u'\uFFFD';  // The library would take it for the text's end.
    }
    // Even an empty text gets one row, and a text that ends with a line break gets an empty last
    // one.
    finish(true);
}

Engine::Vector2 RichText::SizeIn(float width) {
    if (width != arrangedWidth_ || Glyphs::Current().Size() != arrangedLetters_) Arrange(width);
    return size_;
}

void RichText::Arrange(float width) {
    const Glyphs& glyphs = Glyphs::Current();
    arrangedWidth_ = width;
    arrangedLetters_ = glyphs.Size();
    pieces_.clear();
    size_ = {};
    Engine::Vector2 pen;
    for (const Run& run : runs_) {
        std::u32string text;
        Engine::Vector2 begin = pen;
        auto finish = [&] {
            if (!text.empty()) pieces_.push_back({Engine::ToUtf8(text), run.look, begin, pen.x - begin.x});
            size_.x = std::max(size_.x, pen.x);
            text.clear();
        };
        for (char32_t c : run.text) {
            float advance = glyphs.Advance(c, run.look.style);
            // A row takes at least one letter, however narrow it is. With width 50 and letters of
            // 8, six fit: 48 + 8 is more than 50, so the seventh begins a new row.
            bool isFull = width > 0 && pen.x > 0 && pen.x + advance > width;
            // A long piece is cut within its row, so that DrawAt can leave out unseen parts: 600
            // letters become 256, 256 and 88.
            if (isFull || text.size() == longestPiece) {
                finish();
                if (isFull) pen = {0, pen.y + ImGui::GetFontSize()};
                begin = pen;
            }
            text += c;
            pen.x += advance;
        }
        finish();
        if (run.endsRow) pen = {0, pen.y + ImGui::GetFontSize()};
    }
    // The last run ends its row, so the pen is now below the whole text.
    size_.y = pen.y;
}

void RichText::DrawAt(Engine::Vector2 upperLeft) const {
    for (const Piece& piece : pieces_) {
        ImVec2 from{upperLeft.x + piece.place.x, upperLeft.y + piece.place.y};
        if (!ImGui::IsRectVisible(from, {from.x + piece.width, from.y + ImGui::GetFontSize()})) continue;
        const auto& [r, g, b, a] = piece.look.color;
        ImGui::PushFont(Glyphs::Current().Of(piece.look.style));
        // Need fills the font that is current, hence after PushFont.
        Glyphs::Current().Need(piece.text);
        ImGui::GetWindowDrawList()->AddText(from, ImGui::GetColorU32({r, g, b, a}), piece.text.data(),
                                            piece.text.data() + piece.text.size());
        ImGui::PopFont();
    }
}

void RichText::Draw(float width) {
    Engine::Vector2 size = SizeIn(width > 0 ? width : ImGui::GetContentRegionAvail().x);
    ImVec2 place = ImGui::GetCursorScreenPos();
    DrawAt({place.x, place.y});
    ImGui::Dummy({size.x, size.y});
}

std::string RichText::Plain() const {
    std::string text;
    // Taken from the runs, so breaks made by the width aren't in it.
    for (const Run& run : runs_) text += Engine::ToUtf8(run.text) + (run.endsRow ? "\n" : "");
    return text;
}

}  // namespace Gui
