#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/asset.h"
#include "engine/base/vector.h"

namespace Engine {

struct Pixel {
    std::uint8_t r = 0, g = 0, b = 0, a = 0;
    bool operator==(const Pixel&) const = default;
};

// A picture in memory. Row 0 is the lowest.
class Texture : public Asset {
public:
    Texture(int width, int height);
    static Ref<Texture> Decode(std::string_view fileBytes);  // PNG or JPEG; throws when it is damaged.

    int Width() const { return width_; }
    int Height() const { return height_; }
    Pixel At(int x, int y) const;  // Outside it repeats the edge.
    void Set(int x, int y, Pixel pixel);
    const std::vector<Pixel>& Pixels() const { return pixels_; }
    void SetPixels(std::vector<Pixel> pixels);
    std::string EncodePng() const;

    // Grows with every change, so that a painter knows when its own copy is old.
    std::uint64_t Revision() const { return revision_; }

private:
    int width_, height_;
    std::vector<Pixel> pixels_;
    std::uint64_t revision_ = 1;
};

// A part of a texture to be shown. What lies outside the border stretches only one way.
class Sprite : public Asset {
public:
    Ref<Texture> texture;
    Rect area;  // In pixels of the texture.
    Vector2 pivot{0.5f, 0.5f};
    Border border;
    float pixelsPerUnit = 100;
};

}  // namespace Engine
