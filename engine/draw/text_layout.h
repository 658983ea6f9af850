#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/alignment.h"
#include "engine/draw/mesh.h"
#include "engine/draw/text_tags.h"

namespace Engine {

struct TextSettings {
    Ref<Font> font;  // None: the default one.
    int size = 24;
    FontStyle style = FontStyle::Normal;
    Color color;
    Alignment alignment = Alignment::UpperLeft;
    float lineSpacing = 1;
    bool tags = true;      // Read tags in the text, or show them as they are.
    bool wrap = true;      // Begin a new line where the area ends.
    bool cut = false;      // Leave out the lines that don't fit.
    bool bestFit = false;  // Take the largest size between the two that fits.
    int smallestSize = 10, largestSize = 40;
    Vector2 area;  // What the text may fill.
    Vector2 pivot{0.5f, 0.5f};
    float scale = 1;  // Pixels for each unit of the sizes above.

    bool operator==(const TextSettings&) const = default;
};

struct TextLine {
    int firstCharacter = 0;
    float height = 0, top = 0;
};

struct TextCharacter {
    float left = 0, width = 0;
};

// Where each character of a text stands. Characters are UTF-16 units, those of tags included. All measures
// are pixels: the settings' units times their scale. Positions count from the pivot of the area, y upwards.
class TextLayout {
public:
    TextLayout() = default;
    TextLayout(std::string_view text, const TextSettings& settings);

    const std::vector<TextLine>& Lines() const { return lines_; }
    // One more than the text has: the last is the place behind it.
    const std::vector<TextCharacter>& Characters() const { return characters_; }
    Vector2 Size() const { return size_; }
    int FontSize() const { return fontSize_; }  // In pixels; what best fit chose.

    // Character i has the vertices 4i to 4i + 3; a blank and a tag have theirs in one point. In the settings'
    // units.
    void Fill(Mesh& mesh) const;

    // The place in the text that a point is nearest to, for a caret.
    int CharacterAt(Vector2 point) const;
    int LineOf(int character) const;

private:
    void LayOut(int size);
    void Measure(int size);
    bool MayBreakBefore(int character) const;
    int EndOfLine(int begin, float width) const;
    int EndOf(std::size_t line) const;
    void PlaceLines();
    float WidthOf(int begin, int end) const;  // Without the blanks at its end.

    TextSettings settings_;
    std::u16string text_;
    std::vector<char32_t> codes_;  // A character of two units stands at its first one.
    std::vector<CharacterLook> looks_;
    std::vector<TextLine> lines_;
    std::vector<TextCharacter> characters_;
    std::vector<float> baselines_;
    Vector2 size_;
    int fontSize_ = 0;
};

}  // namespace Engine
