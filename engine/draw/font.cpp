/*
 * Draws each character once for a size and style and packs the drawings into one picture. Draw
 * looks into glyphs_ first; for a new character Keep copies the typeface's drawing to a place from
 * FindPlace, which calls MakeRoom when the picture is too low. Since that may replace or empty the
 * picture, Picture() has to be taken after Draw, not before.
 */
#include "engine/draw/font.h"

#include "engine/base/files.h"
#include "engine/base/settings.h"
#include "engine/scene/world.h"

namespace Engine {
namespace {

constexpr int pictureWidth = 1024, firstHeight = 256, usualHeight = 2048, mostHeight = 8192;

struct Ui {
    std::string font = "/usr/share/fonts/truetype/wqy/wqy-microhei.ttc";
    void Fields(auto& io) { io("font", font); }
};
const SettingsGroup<Ui> ui("ui");

// The style takes the lowest two bits, the size those above, the character begins at bit 32: 'A'
// in size 16 with style 0 is 65 << 32 | 64. A style above 3 would run into the size.
std::uint64_t KeyOf(char32_t character, int size, FontStyle style) {
    return static_cast<std::uint64_t>(character) << 32 | static_cast<std::uint64_t>(size) << 2 |
           static_cast<std::uint64_t>(style);
}

}  // namespace

Font::Font(std::string fileBytes)
    : typeface_(std::make_unique<Typeface>(std::move(fileBytes), 0)), largestHeight_(usualHeight) {
    if (!typeface_->HasOutlines()) throw ArgumentError("the font has only one size");
    picture_ = Make<Texture>(pictureWidth, firstHeight);
}

std::size_t Font::DataSize() const { return typeface_->FileSize(); }  // Its picture is an asset, too.

Ref<Font> Font::Decode(std::string_view fileBytes) { return Make<Font>(std::string(fileBytes)); }

Ref<Font> Font::Default() {
    static Ref<Font> font;
    if (font) return font;
    auto bytes = ReadFile(ui->font);
    if (!bytes) throw Error("the font " + ui->font + " can't be read");
    return font = Make<Font>(std::move(*bytes));
}

// Tries its own typeface, the default font's, then the machine's. If none has the character the
// default one still comes back, so Draw and Advance have something to ask while Has gives false.
Typeface& Font::TypefaceOf(char32_t character) const {
    if (typeface_->Has(character)) return *typeface_;
    Typeface& usual = *Default()->typeface_;
    if (usual.Has(character)) return usual;
    Typeface* other = Typeface::OfMachine(character);
    return other ? *other : usual;
}

bool Font::Has(char32_t character) const { return TypefaceOf(character).Has(character); }

float Font::Advance(char32_t character, int size, FontStyle style) {
    auto [entry, isNew] = advances_.try_emplace(KeyOf(character, size, style));
    if (isNew) entry->second = TypefaceOf(character).Advance(character, size, style);
    return entry->second;
}

float Font::LineHeight(int size) const { return typeface_->LineHeight(size); }
float Font::Ascent(int size) const { return typeface_->Ascent(size); }

Glyph Font::Draw(char32_t character, int size, FontStyle style) {
    const std::uint64_t key = KeyOf(character, size, style);
    auto known = glyphs_.find(key);
    if (known != glyphs_.end()) return known->second;
    Glyph glyph{.advance = Advance(character, size, style)};
    Keep(TypefaceOf(character).Draw(character, size, style), glyph);
    // Only after Keep, for MakeRoom may clear glyphs_ on the way and would take an earlier entry
    // with it.
    glyphs_.emplace(key, glyph);
    return glyph;
}

void Font::Keep(const Typeface::Drawing& drawing, Glyph& glyph) {
    const int width = drawing.width, height = drawing.height;
    // Damaged fonts have characters of any height. The place below relies on this limit.
    if (!width || !height || std::max(width, height) > pictureWidth) return;
    glyph.area = FindPlace(width, height);
    glyph.offset = {static_cast<float>(drawing.left), static_cast<float>(drawing.top - height)};
    glyph.hasColors = drawing.hasColors;
    const int left = static_cast<int>(glyph.area.x), bottom = static_cast<int>(glyph.area.y);
    std::vector<Pixel>& pixels = picture_->EditRows(bottom, height);
    // A drawing begins with its top row, the picture with its bottom row: with height 10 and
    // bottom 20, row 0 goes to 29 and row 9 to 20.
    for (int y = 0; y < height; ++y)
        std::copy_n(drawing.pixels.begin() + std::ptrdiff_t{y} * width, width,
                    pixels.begin() + std::ptrdiff_t{bottom + height - 1 - y} * pictureWidth + left);
}

// Rows from left to right, with a clear pixel between neighbours.
Rect Font::FindPlace(int width, int height) {
    if (penX_ + width > pictureWidth) {
        penY_ += rowHeight_ + 1;
        penX_ = rowHeight_ = 0;
    }
    if (penY_ + height > picture_->Height()) MakeRoom(height);
    // Has to follow MakeRoom, which may have set the row back to its beginning.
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
    // Beyond largestHeight_ the picture is emptied the first time in a frame. If the same frame
    // needs room again it grows instead, say from 2048 to 4096, which is then the new limit. At
    // mostHeight it is emptied each time.
    if (wanted > largestHeight_ &&
        (largestHeight_ == mostHeight || std::exchange(emptiedIn_, frame) != frame)) {
        glyphs_.clear();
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
    // The width stays the same, so the old rows fit in at the start and the areas in glyphs_
    // remain right.
    std::ranges::copy(picture_->Pixels(), larger->Edit().begin());
    picture_->Unload();
    picture_ = larger;
}

}  // namespace Engine
