#pragma once

#include <string_view>
#include <vector>

#include "engine/draw/texture.h"

namespace Engine {

// The pixels of a picture, the lowest row first.
struct Picture {
    int width = 0, height = 0;
    std::vector<Pixel> pixels;
};

// Reads a PNG or JPEG file, on any thread. Throws when it is damaged, and before it takes any memory when the
// picture would be too large.
Picture ReadPicture(std::string_view fileBytes);

Ref<Texture> TextureOf(Picture picture);

}  // namespace Engine
