#pragma once

#include <string>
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

// The same as a file, on any thread. The quality of a JPEG goes up to 100.
std::string PngOf(Picture picture);
std::string JpegOf(Picture picture, int quality);

Ref<Texture> TextureOf(Picture picture);
Picture PictureOf(const Texture& texture);  // A copy for another thread.

// Packs the texture as a PNG file without holding up the game. It comes in one of the next frames, empty when
// it couldn't be made.
void PackPng(const Texture& texture, Delegate<void(const std::string& file)> packed);

}  // namespace Engine
