/*
 * Breaks a text into lines and finds the place of each character, for drawing and for carets. The
 * constructor decodes the text and calls LayOut, several times if the best size is wanted; that
 * measures the characters, breaks the lines by these widths and then places them. All arrays are
 * indexed by UTF-16 unit, so tags and second halves of pairs keep their entries, with nothing to
 * show. Inside, lengths are in scaled pixels with y upwards; Fill divides by the scale again.
 */
#include "engine/draw/text_layout.h"

#include <algorithm>

#include "engine/base/text.h"

namespace Engine {
namespace {

bool IsBlank(char32_t c) { return c == U' ' || c == U'\t' || c == U'\n' || c == U'\r' || c == U'\u3000'; }

// Chinese, Japanese and Korean lines may end behind any character that isn't tied to the next.
bool IsEastAsian(char32_t c) { return c >= 0x2e80 && c != 0xfeff; }
// Closing marks and small kana may not begin a line, and opening marks may not end one.
constexpr std::u32string_view neverFirst =
    U"!),.:;?]}%’”…、。〃々〉》」』】〕〗！＂％），．：；？］｝～ー·ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮ";
constexpr std::u32string_view neverLast = U"([{‘“〈《「『【〔〖（［｛＄￥";

}  // namespace

TextLayout::TextLayout(std::string_view text, const TextSettings& settings)
    : settings_(settings), text_(ToUtf16(text)) {
    if (!settings_.font) settings_.font = Font::Default();
    codes_.reserve(text_.size());
    for (std::size_t i = 0; i < text_.size(); ++i) {
        char32_t unit = text_[i];
        bool pair = unit >= 0xd800 && unit < 0xdc00 && i + 1 < text_.size();
        // The units D83D and DE00 give 0x10000 + (0x3D << 10) + 0x200 = 0x1F600. The second unit
        // gets a 0, so that codes_ stays as long as text_.
        codes_.push_back(pair ? 0x10000 + ((unit - 0xd800) << 10) + (text_[i + 1] - 0xdc00u) : unit);
        if (pair) codes_.push_back(0), ++i;
    }

    auto pixels = [&](int size) { return std::max(1, static_cast<int>(std::lround(size * settings.scale))); };
    if (!settings.bestFit) {
        LayOut(pixels(settings.size));
        return;
    }
    Vector2 room = settings.area * settings.scale;
    // Halves the range between a size taken to fit and one taken to be too large. From 10 to 20 it
    // starts with 10 and 21 and tries 15 first. The smallest size is used even if it doesn't fit.
    int fits = pixels(settings.smallestSize), tooLarge = pixels(settings.largestSize) + 1;
    while (tooLarge - fits > 1) {
        int size = (fits + tooLarge) / 2;
        LayOut(size);
        (size_.x <= room.x && size_.y <= room.y ? fits : tooLarge) = size;
    }
    // The last size tried may have been too large, so the one found is laid out once more.
    LayOut(fits);
}

void TextLayout::LayOut(int size) {
    fontSize_ = size;
    // The order counts: lines are broken by the measured widths, and PlaceLines needs both.
    Measure(size);
    lines_.clear();
    // The small addition keeps a width such as 99.995, meant as 100, from losing a whole pixel.
    float width = settings_.wrap ? std::floor(settings_.area.x * settings_.scale + 0.01f)
                                 : std::numeric_limits<float>::infinity();
    int length = static_cast<int>(text_.size());
    // EndOfLine returns more than begin as long as text is left, or this wouldn't end.
    for (int begin = 0; begin < length; begin = EndOfLine(begin, width)) lines_.push_back({begin});
    // An empty text still has one line, and a line break at the end opens an empty one, so that a
    // caret has a place there.
    if (lines_.empty() || text_.back() == u'\n') lines_.push_back({length});
    PlaceLines();
}

void TextLayout::Measure(int size) {
    CharacterLook plain{settings_.style, size, settings_.color};
    if (settings_.tags)
        looks_ = ReadTags(text_, plain, settings_.scale);
    else
        looks_.assign(text_.size(), plain);
    // One more than the text has: the last entry tells where a caret behind the text stands.
    // Widths that aren't set below stay 0.
    characters_.assign(text_.size() + 1, {});
    for (std::size_t i = 0; i < text_.size(); ++i) {
        const CharacterLook& look = looks_[i];
        float& width = characters_[i].width;
        if (look.hidden)
            width = look.placeholder;
        else if (codes_[i] == U'\t')
            width = 4 * settings_.font->Advance(U' ', look.size, look.style);
        else if (codes_[i])
            width = settings_.font->Advance(codes_[i], look.size, look.style);
    }
}

bool TextLayout::MayBreakBefore(int character) const {
    // A tag that shows nothing is no place to break; one that leaves room for something is.
    if (looks_[character].hidden) return looks_[character].placeholder > 0;
    char32_t after = codes_[character];
    if (!after || neverFirst.contains(after)) return false;
    // Tags between two characters don't tie them together.
    int last = character - 1;
    while (last >= 0 && (looks_[last].hidden ? !looks_[last].placeholder : !codes_[last])) --last;
    if (last < 0) return false;
    // What a tag leaves room for counts as an East Asian character, so a line may end behind it.
    char32_t before = looks_[last].hidden ? U'口' : codes_[last];
    if (neverLast.contains(before)) return false;
    return IsBlank(before) || before == U'-' || IsEastAsian(before) || IsEastAsian(after);
}

int TextLayout::EndOfLine(int begin, float width) const {
    int length = static_cast<int>(text_.size()), lastBreak = 0;
    float filled = 0;
    for (int i = begin; i < length; ++i) {
        if (text_[i] == u'\n' && !looks_[i].hidden) return i + 1;
        // Noted before the width is checked, so a break right before the character that is too
        // much counts. A break lies behind begin, so 0 can mean none.
        if (i > begin && MayBreakBefore(i)) lastBreak = i;
        filled += characters_[i].width;
        // The first character stays even if it is too wide, or the line would be empty. With a
        // width of 50 and 10 for each character, "abc defgh" overflows at e, place 5, and the line
        // ends at the last break, place 4.
        if (filled <= width || i == begin || !characters_[i].width) continue;
        if (IsBlank(codes_[i]) && !looks_[i].hidden) continue;  // Blanks hang over the edge.
        return lastBreak ? lastBreak : i;
    }
    return length;
}

int TextLayout::EndOf(std::size_t line) const {
    return line + 1 < lines_.size() ? lines_[line + 1].firstCharacter : static_cast<int>(text_.size());
}

float TextLayout::WidthOf(int begin, int end) const {
    while (end > begin && !characters_[end - 1].width) --end;
    while (end > begin && IsBlank(codes_[end - 1]) && !looks_[end - 1].hidden) --end;
    // Blanks at the end were cut off above, so those that hang over the edge don't shift centred
    // or right-aligned lines.
    float width = 0;
    for (int i = begin; i < end; ++i) width += characters_[i].width;
    return width;
}

void TextLayout::PlaceLines() {
    baselines_.clear();
    size_ = {};
    std::vector<float> widths;
    float pitch = 0;
    // First the lines are stacked downwards from 0 to learn the size of the whole. For now
    // baselines_ holds only the ascents; the second loop turns them into heights.
    for (std::size_t line = 0; line < lines_.size(); ++line) {
        int begin = lines_[line].firstCharacter, end = EndOf(line), tallest = 0;
        for (int i = begin; i < end; ++i)
            if (!looks_[i].hidden) tallest = std::max(tallest, looks_[i].size);
        // A line without visible characters takes the size of the character before it, or the
        // basic size at the start of the text.
        if (!tallest) tallest = begin > 0 ? looks_[begin - 1].size : fontSize_;
        size_.y += pitch;
        lines_[line].top = -size_.y;
        lines_[line].height = settings_.font->LineHeight(tallest);
        baselines_.push_back(settings_.font->Ascent(tallest));
        widths.push_back(WidthOf(begin, end));
        size_.x = std::max(size_.x, widths.back());
        // Spacing counts between lines only: two lines of height 20 with a spacing of 1.5 are 30 +
        // 20 = 50 high.
        pitch = std::round(lines_[line].height * settings_.lineSpacing);
    }
    size_.y += lines_.back().height;

    Vector2 room = settings_.area * settings_.scale;
    // The alignments count row by row from the upper left, three to a row. Number 4 gives column 1
    // and row 1, so half of the spare room lies before the text each way.
    int column = static_cast<int>(settings_.alignment) % 3, row = static_cast<int>(settings_.alignment) / 3;
    float left = -settings_.pivot.x * room.x;
    float top =
        (1 - settings_.pivot.y) * room.y - std::round((room.y - size_.y) * static_cast<float>(row) / 2);
    for (std::size_t line = 0; line < lines_.size(); ++line) {
        lines_[line].top += top;
        baselines_[line] = lines_[line].top - baselines_[line];
        float pen = left + std::round((room.x - widths[line]) * static_cast<float>(column) / 2);
        for (int i = lines_[line].firstCharacter; i < EndOf(line); ++i) {
            characters_[i].left = pen;
            pen += characters_[i].width;
        }
        // Later lines overwrite this, so the end of the last line remains.
        characters_.back().left = pen;
    }
}

void TextLayout::Fill(Mesh& mesh) const {
    mesh.Clear();
    mesh.vertices.reserve(text_.size() * 4);
    Vector2 room = settings_.area * settings_.scale;
    // Half a pixel of tolerance, so that rounding doesn't hide a line that just fits.
    float bottom = -settings_.pivot.y * room.y - 0.5f, top = (1 - settings_.pivot.y) * room.y + 0.5f;
    float unit = 1 / settings_.scale;
    for (std::size_t line = 0; line < lines_.size(); ++line) {
        bool shown =
            !settings_.cut || (lines_[line].top <= top && lines_[line].top - lines_[line].height >= bottom);
        // Blanks, tags and cut lines get a rectangle as well, an empty one if need be, so
        // rectangles and characters keep the same numbering.
        for (int i = lines_[line].firstCharacter; i < EndOf(line); ++i) {
            const CharacterLook& look = looks_[i];
            Rect place{characters_[i].left, baselines_[line], 0, 0}, part;
            Color color = look.color;
            if (look.hidden) {
                place.width = place.height = look.placeholder;
            } else if (shown && codes_[i] && !IsBlank(codes_[i])) {
                const Glyph glyph = settings_.font->Draw(codes_[i], look.size, look.style);
                part = glyph.area;
                // A glyph with colours of its own takes only the transparency from the text.
                if (glyph.hasColors) color = {1, 1, 1, color.a};
                place = {place.x + glyph.offset.x, place.y + glyph.offset.y, part.width, part.height};
            }
            place = {place.x * unit, place.y * unit, place.width * unit, place.height * unit};
            mesh.AddRectangle(place, part, color);
        }
    }
}

int TextLayout::LineOf(int character) const {
    auto next = std::ranges::upper_bound(lines_, character, {}, &TextLine::firstCharacter);
    return std::max(0, static_cast<int>(next - lines_.begin()) - 1);
}

int TextLayout::CharacterAt(Vector2 point) const {
    std::size_t line = 0;
    while (line + 1 < lines_.size() && point.y < lines_[line + 1].top) ++line;
    int end = EndOf(line);
    // Behind a line's last character is the next line's first place, so a caret stops before it.
    int last = line + 1 < lines_.size() ? std::max(lines_[line].firstCharacter, end - 1) : end;
    // The left half of a character gives the place before it, the right half the one behind.
    // Second halves of pairs are skipped, so a caret can't land inside a pair.
    for (int i = lines_[line].firstCharacter; i < last; ++i)
        if (codes_[i] && point.x < characters_[i].left + characters_[i].width / 2) return i;
    return last;
}

}  // namespace Engine
