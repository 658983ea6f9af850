#include "engine/draw/font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include FT_SYNTHESIS_H

#include <cmath>
#include <unordered_map>

#include "engine/base/files.h"
#include "engine/base/settings.h"
#include "engine/scene/world.h"

namespace Engine {
namespace {

constexpr int pictureWidth = 1024, firstHeight = 256, usualHeight = 2048, mostHeight = 8192;
constexpr int largestSize = 512;

struct Ui {
    std::string font = "/usr/share/fonts/truetype/wqy/wqy-microhei.ttc";
    void Fields(auto& io) { io("font", font); }
};
const SettingsGroup<Ui> ui("ui");

FT_Library Library() {
    static FT_Library library = [] {
        FT_Library made = nullptr;
        if (FT_Init_FreeType(&made)) throw Error("the font library doesn't start");
        return made;
    }();
    return library;
}

bool Takes(FontStyle style, FontStyle part) { return static_cast<int>(style) & static_cast<int>(part); }

// Marks and joiners that other characters are combined with take no place of their own.
bool IsInvisible(char32_t c) {
    return c < 0x20 || (c >= 0x200b && c <= 0x200f) || c == 0x2060 || (c >= 0xfe00 && c <= 0xfe0f) ||
           c == 0xfeff;
}

}  // namespace

struct Font::Face {
    std::string bytes;
    FT_Face face = nullptr;
    int size = 0;
    std::unordered_map<std::uint64_t, float> advances;
    std::unordered_map<std::uint64_t, Glyph> glyphs;

    static std::uint64_t Key(char32_t character, int size, FontStyle style) {
        return static_cast<std::uint64_t>(character) << 32 | static_cast<std::uint64_t>(size) << 2 |
               static_cast<std::uint64_t>(style);
    }

    void SetSize(int wanted) {
        wanted = std::clamp(wanted, 1, largestSize);
        if (std::exchange(size, wanted) != wanted) FT_Set_Pixel_Sizes(face, 0, static_cast<FT_UInt>(wanted));
    }

    // The character's outline in the face's slot; false when there is nothing to draw.
    bool Load(char32_t character, int wantedSize, FontStyle style) {
        SetSize(wantedSize);
        if (IsInvisible(character) || FT_Load_Char(face, character, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP))
            return false;
        if (Takes(style, FontStyle::Bold)) FT_GlyphSlot_Embolden(face->glyph);
        if (Takes(style, FontStyle::Italic)) FT_GlyphSlot_Oblique(face->glyph);
        return true;
    }
};

Font::Font(std::string fileBytes) : face_(std::make_unique<Face>()), largestHeight_(usualHeight) {
    face_->bytes = std::move(fileBytes);
    if (FT_New_Memory_Face(Library(), reinterpret_cast<const FT_Byte*>(face_->bytes.data()),
                           static_cast<FT_Long>(face_->bytes.size()), 0, &face_->face) ||
        !FT_IS_SCALABLE(face_->face)) {
        FT_Done_Face(face_->face);
        throw ArgumentError("the font can't be read");
    }
    picture_ = Make<Texture>(pictureWidth, firstHeight);
}

Font::~Font() { FT_Done_Face(face_->face); }

std::size_t Font::DataSize() const { return face_->bytes.size(); }  // Its picture is an asset, too.

Ref<Font> Font::Decode(std::string_view fileBytes) { return Make<Font>(std::string(fileBytes)); }

Ref<Font> Font::Default() {
    static Ref<Font> font;
    if (font) return font;
    auto bytes = ReadFile(ui->font);
    if (!bytes) throw Error("the font " + ui->font + " can't be read");
    return font = Make<Font>(std::move(*bytes));
}

bool Font::Has(char32_t character) const { return FT_Get_Char_Index(face_->face, character) != 0; }

float Font::Advance(char32_t character, int size, FontStyle style) {
    auto [entry, isNew] = face_->advances.try_emplace(Face::Key(character, size, style));
    float& advance = entry->second;
    if (!isNew || !face_->Load(character, size, style)) return advance;
    return advance = Has(character) ? std::round(static_cast<float>(face_->face->glyph->advance.x) / 64)
                                    : static_cast<float>(size);
}

float Font::LineHeight(int size) const {
    face_->SetSize(size);
    const FT_Size_Metrics& metrics = face_->face->size->metrics;
    return std::ceil(static_cast<float>(metrics.ascender - metrics.descender) / 64);
}

float Font::Ascent(int size) const {
    face_->SetSize(size);
    return std::ceil(static_cast<float>(face_->face->size->metrics.ascender) / 64);
}

Glyph Font::Draw(char32_t character, int size, FontStyle style) {
    std::uint64_t key = Face::Key(character, size, style);
    auto known = face_->glyphs.find(key);
    if (known != face_->glyphs.end()) return known->second;
    Glyph glyph{.advance = Advance(character, size, style)};
    if (face_->Load(character, size, style)) DrawLoaded(glyph);
    face_->glyphs.emplace(key, glyph);
    return glyph;
}

void Font::DrawLoaded(Glyph& glyph) {
    const FT_GlyphSlot slot = face_->face->glyph;
    if (FT_Render_Glyph(slot, FT_RENDER_MODE_NORMAL)) return;
    const FT_Bitmap& bitmap = slot->bitmap;
    int width = static_cast<int>(bitmap.width), height = static_cast<int>(bitmap.rows);
    // Damaged fonts have characters of any height. The place below relies on this limit.
    if (!width || !height || std::max(width, height) > pictureWidth) return;
    glyph.area = FindPlace(width, height);
    glyph.offset = {static_cast<float>(slot->bitmap_left), static_cast<float>(slot->bitmap_top - height)};
    int left = static_cast<int>(glyph.area.x), bottom = static_cast<int>(glyph.area.y);
    std::vector<Pixel>& pixels = picture_->EditRows(bottom, height);
    for (int y = 0; y < height; ++y) {
        Pixel* row = &pixels[static_cast<std::size_t>((bottom + height - 1 - y) * pictureWidth + left)];
        for (int x = 0; x < width; ++x) row[x] = {255, 255, 255, bitmap.buffer[y * bitmap.pitch + x]};
    }
}

// Rows from left to right, with a clear pixel between neighbours.
Rect Font::FindPlace(int width, int height) {
    if (penX_ + width > pictureWidth) {
        penY_ += rowHeight_ + 1;
        penX_ = rowHeight_ = 0;
    }
    if (penY_ + height > picture_->Height()) MakeRoom(height);
    rowHeight_ = std::max(rowHeight_, height);
    Rect place{static_cast<float>(penX_), static_cast<float>(penY_), static_cast<float>(width),
               static_cast<float>(height)};
    penX_ += width + 1;
    return place;
}

// What one frame shows has to have its place, so the picture begins anew only once in each and grows the next
// time.
void Font::MakeRoom(int height) {
    std::uint64_t frame = World::Exists() ? World::Current().time.frame + 1 : 1;
    int wanted = penY_ + height;
    if (wanted > largestHeight_ &&
        (largestHeight_ == mostHeight || std::exchange(emptiedIn_, frame) != frame)) {
        face_->glyphs.clear();
        std::ranges::fill(picture_->Edit(), Pixel{});
        penX_ = rowHeight_ = 2;
        penY_ = 0;
        ++edition_;
        return;
    }
    int grown = picture_->Height();
    while (grown < wanted) grown *= 2;
    largestHeight_ = std::max(largestHeight_, grown);
    auto larger = Make<Texture>(pictureWidth, grown);
    std::ranges::copy(picture_->Pixels(), larger->Edit().begin());
    picture_->Unload();
    picture_ = larger;
}

}  // namespace Engine
