#pragma once

#include <memory>
#include <string_view>
#include <unordered_map>

#include "engine/draw/typeface.h"

namespace Engine {

// A drawn character, in whole pixels.
struct Glyph {
    Rect area;       // In the font's picture.
    Vector2 offset;  // Of its lower left corner from the pen on the base line.
    float advance = 0;
    bool hasColors = false;  // Its own, an emoji's say.
};

// Characters of one typeface in every size that is asked for. What it lacks comes from the default font, and
// else from whichever font of the machine has it. Widths are whole pixels, so that a text measures the same
// everywhere.
class Font : public Asset {
public:
    explicit Font(std::string fileBytes);
    static Ref<Font> Decode(std::string_view fileBytes);  // TTF, TTC or OTF; throws when it is damaged.
    // For Chinese, Japanese and English; from the file that the setting "ui.font" names. Stays for good.
    static Ref<Font> Default();

    bool Has(char32_t character) const;
    // A character that no font has is a box of a fixed width.
    float Advance(char32_t character, int size, FontStyle style = FontStyle::Normal);
    float LineHeight(int size) const;
    float Ascent(int size) const;  // From the top of a line to its base line.

    // Draws the character into the picture when it isn't there yet. The picture is replaced when it grows.
    // Once it is large it begins anew instead, so that characters that nobody shows any more make room.
    Glyph Draw(char32_t character, int size, FontStyle style = FontStyle::Normal);
    const Ref<Texture>& Picture() const { return picture_; }
    // Counts how often that happened: places that were told before don't hold any more.
    static int Edition() { return edition_; }

protected:
    std::size_t DataSize() const override;

private:
    Typeface& TypefaceOf(char32_t character) const;
    void Keep(const Typeface::Drawing& drawing, Glyph& glyph);
    Rect FindPlace(int width, int height);
    void MakeRoom(int height);

    static inline int edition_ = 0;
    std::unique_ptr<Typeface> typeface_;
    std::unordered_map<std::uint64_t, float> advances_;
    std::unordered_map<std::uint64_t, Glyph> glyphs_;
    Ref<Texture> picture_;
    int penX_ = 2, penY_ = 0, rowHeight_ = 2;  // The first pixels stay clear, for vertices that show nothing.
    int largestHeight_;
    std::uint64_t emptiedIn_ = 0;  // The frame.
};

}  // namespace Engine
