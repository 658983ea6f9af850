/*
 * Draws the letters of the game's font and describes them to ImGui as two fonts of the current
 * context, one normal and one bold. The constructor puts both into the library's atlas, still
 * empty. Prepare fills them with plain ASCII for the scale and has to run before the first frame;
 * Need adds further characters before a text is measured or drawn. Advance asks the game's font
 * directly, so it works for letters that aren't made yet.
 */
#include "debug/gui/glyphs.h"

#include <imgui.h>

#include "engine/base/text.h"

namespace Gui {
namespace {

constexpr float textSize = 16;  // In units.
constexpr char32_t unknown =
    U'\uFFFD';  // Stands for half characters, and for those that the library can't number.
constexpr char32_t lastNumbered = 0xFFFF;
constexpr float blanksInTab = 4;

}  // namespace

Glyphs::Glyphs() {
    ImFontAtlas& atlas = *ImGui::GetIO().Fonts;
    for (Face& face : faces_) {
        // The atlas deletes its fonts with the library's own allocator, so they have to come from
        // IM_NEW.
        face.font = IM_NEW(ImFont);
        atlas.Fonts.push_back(face.font);
    }
    atlas.TexReady = true;  // The picture is the font's.
    ImGui::GetIO().UserData = this;
}

Glyphs& Glyphs::Current() { return *static_cast<Glyphs*>(ImGui::GetIO().UserData); }

void Glyphs::Prepare(float scale) {
    int size = std::max(1, static_cast<int>(std::lround(textSize * scale)));
    // The scale counts beside the size: 1 and 1.01 both give 16 pixels, but Scale differs.
    if (scale == scale_ && size == size_ && Valid()) return;
    size_ = size;
    scale_ = scale;
    // The middle of a large full stop is white, as plain surfaces need it.
    Engine::Vector2 white = font_->Draw(U'.', 100).area.Center();
    ImGui::GetIO().Fonts->TexUvWhitePixel = {white.x, white.y};
    for (const Face& face : faces_) {
        face.font->ClearOutputData();
        face.font->ContainerAtlas = ImGui::GetIO().Fonts;
        face.font->FontSize = font_->LineHeight(size);
        face.font->Ascent = font_->Ascent(size);
        face.font->Scale = 1 / scale;
        // This one comes first, since Add looks up the fallback at its end and reads its advance;
        // without it the pointer would be null.
        Add(face, unknown);
        for (char32_t c = U' '; c <= U'~'; ++c) Add(face, c);
        Add(face, U'\t');
    }
    edition_ = Engine::Font::Edition();
}

void Glyphs::Need(std::string_view text) {
    if (std::ranges::all_of(text, [](char c) { return static_cast<signed char>(c) >= 0; })) return;
    const Face& face = faces_[ImGui::GetFont() == faces_[1].font];
    // FindGlyph would answer with the fallback, and the character would never be made.
    for (char32_t c : Engine::ToUtf32(text))
        if (c > U'~' && c <= lastNumbered && !face.font->FindGlyphNoFallback(static_cast<ImWchar>(c)))
            Add(face, c);
}

float Glyphs::Advance(char32_t character, Engine::FontStyle style) const {
    if (character == U'\t') return font_->Advance(U' ', size_, style) * blanksInTab / scale_;
    return font_->Advance(character <= lastNumbered ? character : unknown, size_, style) / scale_;
}

void Glyphs::Add(const Face& face, char32_t character) {
    bool isTab = character == U'\t';
    Engine::Glyph glyph = font_->Draw(isTab ? U' ' : character, size_, face.style);
    if (isTab) glyph.advance *= blanksInTab;
    const Engine::Rect& area = glyph.area;
    // The library counts down from the row's top, the font up from the base line: with ascent 12,
    // offset -3 and height 10, the top is 12 + 3 - 10 = 5.
    float left = glyph.offset.x, top = face.font->Ascent - glyph.offset.y - area.height;

    ImFont& font = *face.font;
    ImFontGlyph made{};
    made.Visible = area.width > 0;
    made.Codepoint = character;
    made.AdvanceX = glyph.advance;
    made.X0 = left, made.X1 = left + area.width;
    made.Y0 = top, made.Y1 = top + area.height;
    // U and V count pixels of the picture, not 0 to 1, and Surface hands them on unchanged.
    made.U0 = area.x, made.U1 = area.Right();
    made.V0 = area.Top(), made.V1 = area.y;

    font.GrowIndex(static_cast<int>(character) + 1);
    font.IndexLookup[static_cast<int>(character)] = static_cast<ImWchar>(font.Glyphs.Size);
    font.IndexAdvanceX[static_cast<int>(character)] = made.AdvanceX;
    font.Glyphs.push_back(made);
    font.DirtyLookupTables = false;
    font.FallbackChar = static_cast<ImWchar>(unknown);
    font.FallbackGlyph = font.FindGlyphNoFallback(font.FallbackChar);  // It moves when others come.
    font.FallbackAdvanceX = font.FallbackGlyph->AdvanceX;
}

}  // namespace Gui
