/*
 * Reads fonts with FreeType, finds installed ones through Fontconfig, and measures and draws
 * single characters. Advance and Draw go through Load, which sets the size, puts the glyph into
 * the face's slot and applies the style, so its result must be read before the next Load. A face
 * without outlines stays at one of its own sizes; scale_ leads from there to the wanted size, for
 * Advance as a factor and for Shrink as the measure of resampling.
 */
#include "engine/draw/typeface.h"

#include <fontconfig/fontconfig.h>
#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include FT_SYNTHESIS_H

#if __has_feature(address_sanitizer)
#include <sanitizer/lsan_interface.h>
#endif

#include <algorithm>
#include <cmath>
#include <map>
#include <memory>
#include <unordered_map>

#include "engine/base/error.h"
#include "engine/base/files.h"

namespace Engine {
namespace {

constexpr int largestSize = 512;

// Starts FreeType on first use and keeps it. When that throws, the static stays unset and the next
// call tries again.
FT_Library Library() {
    static FT_Library library = [] {
        FT_Library made = nullptr;
        if (FT_Init_FreeType(&made)) throw Error("the font library doesn't start");
        return made;
    }();
    return library;
}

// Tests a bit: styles are flags that can be combined, such as bold with italic.
bool Takes(FontStyle style, FontStyle part) { return static_cast<int>(style) & static_cast<int>(part); }

// Marks and joiners that other characters are combined with take no place of their own.
bool IsInvisible(char32_t c) {
    // Load returns false for these, so their advance is 0 and their drawing empty. Otherwise one
    // that the face lacks would be as wide as the font size, as Advance has it.
    return c < 0x20 || (c >= 0x200b && c <= 0x200f) || c == 0x2060 || (c >= 0xfe00 && c <= 0xfe0f) ||
           c == 0xfeff;
}

// One file can hold several faces, so the index is part of the identity. The comparison makes it a
// key for the map in OfMachine.
struct FontFile {
    std::string path;
    int index = 0;
    auto operator<=>(const FontFile&) const = default;
};

// The system's choice. It always makes one, whether that has the character or not.
std::optional<FontFile> FileWith(char32_t character) {
#if __has_feature(address_sanitizer)
    const __lsan::ScopedDisabler theirs;  // The library hides its pointers from whoever looks for leaks.
#endif
    const std::unique_ptr<FcCharSet, decltype(&FcCharSetDestroy)> wanted(FcCharSetCreate(), FcCharSetDestroy);
    FcCharSetAddChar(wanted.get(), character);
    using Pattern = std::unique_ptr<FcPattern, decltype(&FcPatternDestroy)>;
    const Pattern pattern(FcPatternCreate(), FcPatternDestroy);
    FcPatternAddCharSet(pattern.get(), FC_CHARSET, wanted.get());
    constexpr char32_t firstEmoji = 0x1f000;
    if (character >= firstEmoji)  // In colours, where there are any.
        FcPatternAddString(pattern.get(), FC_FAMILY, reinterpret_cast<const FcChar8*>("emoji"));
    // Both substitutions have to come before the match: they add the user's rules and the defaults
    // that FcFontMatch expects in a pattern.
    FcConfigSubstitute(nullptr, pattern.get(), FcMatchPattern);
    FcDefaultSubstitute(pattern.get());
    FcResult result{};
    const Pattern match(FcFontMatch(nullptr, pattern.get(), &result), FcPatternDestroy);
    FcCharSet* has = nullptr;
    FcChar8* path = nullptr;
    FontFile file;
    // The match is merely the nearest font, hence the look into its character set. The check for
    // null stands first because the other calls read from the match.
    if (!match || FcPatternGetCharSet(match.get(), FC_CHARSET, 0, &has) != FcResultMatch ||
        !FcCharSetHasChar(has, character) ||
        FcPatternGetString(match.get(), FC_FILE, 0, &path) != FcResultMatch)
        return std::nullopt;
    FcPatternGetInteger(match.get(), FC_INDEX, 0, &file.index);
    // The path belongs to the match, which is destroyed on return, so it is copied.
    file.path = reinterpret_cast<const char*>(path);
    return file;
}

}  // namespace

Typeface::Typeface(std::string fileBytes, int index) : bytes_(std::move(fileBytes)) {
    // FreeType reads from these bytes for as long as the face lives and makes no copy, so bytes_
    // must neither change nor go before face_. A face with neither outlines nor fixed sizes is
    // refused, since SetSize needs one of them.
    if (FT_New_Memory_Face(Library(), reinterpret_cast<const FT_Byte*>(bytes_.data()),
                           static_cast<FT_Long>(bytes_.size()), index, &face_) ||
        !(FT_IS_SCALABLE(face_) || FT_HAS_FIXED_SIZES(face_))) {
        // The destructor doesn't run when a constructor throws, so the face is released here.
        FT_Done_Face(face_);
        throw ArgumentError("the font can't be read");
    }
}

// The body runs before the members are destroyed, so the bytes still exist while the face is
// closed.
Typeface::~Typeface() { FT_Done_Face(face_); }

Typeface* Typeface::OfMachine(char32_t character) {
    static std::map<FontFile, std::unique_ptr<Typeface>> files;
    static std::unordered_map<char32_t, Typeface*> known;
    // A new entry starts as null and stays so when no font is found, which saves asking the system
    // again for the same character.
    auto [entry, isNew] = known.try_emplace(character);
    if (!isNew) return entry->second;
    auto file = FileWith(character);
    if (!file) return nullptr;
    // Characters from the same file share one typeface. A file that can't be read leaves a null
    // here, so it isn't read a second time for another character.
    auto [typeface, isNewFile] = files.try_emplace(*file);
    if (auto bytes = isNewFile ? ReadFile(file->path) : std::nullopt) try {
            typeface->second = std::make_unique<Typeface>(std::move(*bytes), file->index);
        } catch (const ArgumentError&) {
            // One that this library can't read is as good as none.
        }
    return entry->second = typeface->second.get();
}

bool Typeface::Has(char32_t character) const { return FT_Get_Char_Index(face_, character) != 0; }
bool Typeface::HasOutlines() const { return FT_IS_SCALABLE(face_); }

void Typeface::SetSize(int size) {
    size = std::clamp(size, 1, largestSize);
    // Stores the new size and compares the old one in one step, so repeated calls with the same
    // size cost nothing.
    if (std::exchange(size_, size) == size) return;
    if (HasOutlines()) {
        FT_Set_Pixel_Sizes(face_, 0, static_cast<FT_UInt>(size));
    } else {
        // Takes the last of the fixed sizes as the largest, to shrink from it.
        const int largest = face_->num_fixed_sizes - 1;
        FT_Select_Size(face_, largest);
        // y_ppem counts 64ths of a pixel, hence the 64. For a wanted size of 32 and pictures of
        // 128 pixels it is 32 * 64 / 8192 = 0.25.
        scale_ = static_cast<float>(size) * 64 / static_cast<float>(face_->available_sizes[largest].y_ppem);
    }
}

// The character in the face's slot; false when there is nothing to draw.
bool Typeface::Load(char32_t character, int size, FontStyle style) {
    SetSize(size);
    const FT_Int32 kind = HasOutlines() ? FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP : FT_LOAD_COLOR;
    // For a character that the face lacks, FT_Load_Char succeeds with the font's substitute glyph,
    // so true doesn't mean that the face has it.
    if (IsInvisible(character) || FT_Load_Char(face_, character, kind)) return false;
    // The two steps for style below are left to outlines; ready pictures stay as they are.
    if (!HasOutlines()) return true;
    if (Takes(style, FontStyle::Bold)) FT_GlyphSlot_Embolden(face_->glyph);
    if (Takes(style, FontStyle::Italic)) FT_GlyphSlot_Oblique(face_->glyph);
    return true;
}

float Typeface::Advance(char32_t character, int size, FontStyle style) {
    if (!Load(character, size, style)) return 0;
    // The advance is in 64ths of a pixel: 1920 at scale 1 gives 30. A character that the face
    // lacks takes the font size as its width, whatever its substitute glyph measures.
    return Has(character) ? std::round(static_cast<float>(face_->glyph->advance.x) * scale_ / 64)
                          : static_cast<float>(size);
}

float Typeface::LineHeight(int size) {
    SetSize(size);
    const FT_Size_Metrics& metrics = face_->size->metrics;
    // The descender is negative below the baseline, so subtracting it adds its depth: 1800 and
    // -500 give 2300 / 64, rounded up to 36.
    return std::ceil(static_cast<float>(metrics.ascender - metrics.descender) / 64);
}

float Typeface::Ascent(int size) {
    SetSize(size);
    return std::ceil(static_cast<float>(face_->size->metrics.ascender) / 64);
}

Typeface::Drawing Typeface::Draw(char32_t character, int size, FontStyle style) {
    if (!Load(character, size, style) || FT_Render_Glyph(face_->glyph, FT_RENDER_MODE_NORMAL)) return {};
    const FT_GlyphSlot slot = face_->glyph;
    const FT_Bitmap& bitmap = slot->bitmap;
    // Colour pictures come in the size of the face's own strike and have yet to be scaled.
    if (bitmap.pixel_mode == FT_PIXEL_MODE_BGRA) return Shrink();
    if (bitmap.pixel_mode != FT_PIXEL_MODE_GRAY) return {};
    Drawing drawing{static_cast<int>(bitmap.width), static_cast<int>(bitmap.rows), slot->bitmap_left,
                    slot->bitmap_top};
    drawing.pixels.reserve(std::size_t{bitmap.width} * bitmap.rows);
    // Coverage becomes the alpha of a white pixel. Rows are found by pitch, as they may be longer
    // than the width.
    for (int y = 0; y < drawing.height; ++y)
        for (int x = 0; x < drawing.width; ++x)
            drawing.pixels.push_back({255, 255, 255, bitmap.buffer[y * bitmap.pitch + x]});
    return drawing;
}

// Each pixel is the mean of those that it covers in the ready picture.
Typeface::Drawing Typeface::Shrink() const {
    const FT_GlyphSlot slot = face_->glyph;
    const FT_Bitmap& bitmap = slot->bitmap;
    const int width = static_cast<int>(bitmap.width), height = static_cast<int>(bitmap.rows);
    auto scaled = [this](int length) {
        return static_cast<int>(std::lround(static_cast<float>(length) * scale_));
    };
    Drawing drawing{scaled(width), scaled(height), scaled(slot->bitmap_left), scaled(slot->bitmap_top), true};
    for (int y = 0; y < drawing.height; ++y)
        for (int x = 0; x < drawing.width; ++x) {
            // The covered ranges join without gaps: ten columns shrunk to four give 0-2, 2-5, 5-7
            // and 7-10, each without its end. Where the picture grows instead, the maximum below
            // keeps a range at one pixel at least.
            const int left = x * width / drawing.width, top = y * height / drawing.height;
            const int right = std::max(left + 1, (x + 1) * width / drawing.width),
                      bottom = std::max(top + 1, (y + 1) * height / drawing.height);
            int sum[4]{};  // Blue, green and red, times their alpha, and that.
            for (int row = top; row < bottom; ++row)
                for (int column = left; column < right; ++column)
                    for (int part = 0; part < 4; ++part)
                        sum[part] += bitmap.buffer[row * bitmap.pitch + column * 4 + part];
            // Divides the alpha out again. An opaque red pixel beside an empty one sums to 255 red
            // and 255 alpha, which gives full red at alpha 127 and no dark fringe. With no alpha
            // at all the colour is 0, which avoids a division by zero.
            auto color = [&](int part) {
                return static_cast<std::uint8_t>(sum[3] ? std::min(255, sum[part] * 255 / sum[3]) : 0);
            };
            const int alpha = sum[3] / ((right - left) * (bottom - top));
            // The bitmap holds blue first and Pixel red first, so the parts are taken in reverse.
            drawing.pixels.push_back({color(2), color(1), color(0), static_cast<std::uint8_t>(alpha)});
        }
    return drawing;
}

}  // namespace Engine
