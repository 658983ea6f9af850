#pragma once

#include <string_view>
#include <vector>

#include "engine/draw/font.h"

namespace Engine {

// How one character of a text is shown.
struct CharacterLook {
    FontStyle style = FontStyle::Normal;
    int size = 24;
    Color color;
    bool hidden = false;    // A character of a tag.
    float placeholder = 0;  // The side of an empty square that is reserved here.
};

// Reads the tags <b>, <i>, <color=red>, <size=30> and <material=1>, each up to its closing tag, and
// <quad size=30 width=1>, which reserves a square. What isn't closed in order is plain text. `scale` applies
// to the sizes in tags.
std::vector<CharacterLook> ReadTags(std::u16string_view text, const CharacterLook& plain, float scale);

}  // namespace Engine
