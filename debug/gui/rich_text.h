#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/font.h"

namespace Gui {

// A text with tags for colours and bold letters, which is read once and drawn often. A tag that isn't closed
// is text, and half characters and the like show as boxes. Only what is in sight is drawn, however long the
// text is.
class RichText {
public:
    RichText(std::string_view text, Engine::Color color, Engine::FontStyle style = Engine::FontStyle::Normal);

    // Its size when no row may be wider; 0 lets them be as wide as they are.
    Engine::Vector2 SizeIn(float width);
    void DrawAt(Engine::Vector2 upperLeft) const;  // Once it was measured.
    void Draw(float width = 0);                    // As a control; 0 is all the room that is left.

    std::string Plain() const;  // As it is seen.

private:
    struct Look {
        Engine::Color color;
        Engine::FontStyle style;
        bool operator==(const Look&) const = default;
    };
    struct Run {  // Within one row.
        std::u32string text;
        Look look;
        bool endsRow;
    };
    struct Piece {
        std::string text;
        Look look;
        Engine::Vector2 place;
        float width;
    };
    void Arrange(float width);

    std::vector<Run> runs_;
    std::vector<Piece> pieces_;
    Engine::Vector2 size_;
    float arrangedWidth_ = -1;
    int arrangedLetters_ = 0;
};

}  // namespace Gui
