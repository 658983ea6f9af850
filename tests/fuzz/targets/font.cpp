#include "engine/draw/font.h"

#include "tests/fuzz/target.h"

static const FuzzTarget target(__FILE__, {"tests/fuzz/font/*"}, [](std::string_view bytes) {
    auto font = Engine::Font::Decode(bytes);
    for (int size : {9, 400})
        for (char32_t character : {U'a', U'b', U'g'})
            font->Draw(character, size,
                       size < 10 ? Engine::FontStyle::Normal : Engine::FontStyle::BoldItalic);
    font->LineHeight(20);
    font = nullptr;
    Engine::Asset::ReleaseUnreferenced();
});
