#pragma once

#include <array>
#include <string_view>

#include "engine/draw/font.h"

struct ImFont;

namespace Gui {

// The characters of all controls, out of the game's own font. Each is made when a text first needs it, as
// large as it shows on the screen: so texts are sharp in every scale, and a language costs what is seen of
// it.
class Glyphs {
public:
    Glyphs();  // For the library's current context.
    static Glyphs& Current();

    // Pixels for each unit. Once before each frame.
    void Prepare(float scale);
    // Before the library draws or measures a text with its current font.
    void Need(std::string_view text);

    float Advance(char32_t character, Engine::FontStyle style) const;  // In units.

    int Size() const { return size_; }  // In pixels.
    ImFont* Of(Engine::FontStyle style) const { return faces_[style == Engine::FontStyle::Bold].font; }
    const Engine::Ref<Engine::Texture>& Picture() const { return font_->Picture(); }
    // False when the font's picture began anew since: the next frame has the right places.
    bool Valid() const { return edition_ == Engine::Font::Edition(); }

private:
    struct Face {
        Engine::FontStyle style;
        ImFont* font = nullptr;
    };
    void Add(const Face& face, char32_t character);

    Engine::Ref<Engine::Font> font_ = Engine::Font::Default();
    std::array<Face, 2> faces_{{{Engine::FontStyle::Normal}, {Engine::FontStyle::Bold}}};
    int size_ = 0, edition_ = 0;
    float scale_ = 1;
};

}  // namespace Gui
