#pragma once

#include <algorithm>
#include <bit>
#include <cstdint>

#include "engine/draw/texture.h"

// Colours are painted multiplied by their alpha, so that they mix well. Pixels are one number each, two parts
// worked on at a time; the compiler turns loops of these into vector code.
namespace Engine::PixelMath {

constexpr std::uint32_t pairs = 0x00ff00ff;

inline std::uint32_t ByteTimes(std::uint32_t pair, std::uint32_t factor) {
    std::uint32_t product = pair * factor + 0x00800080;
    return (product + (product >> 8 & pairs)) >> 8 & pairs;
}

// Every part times factor / 255.
inline std::uint32_t Times(std::uint32_t pixel, std::uint32_t factor) {
    return ByteTimes(pixel & pairs, factor) | ByteTimes(pixel >> 8 & pairs, factor) << 8;
}

inline std::uint32_t Premultiplied(std::uint32_t pixel) {
    std::uint32_t alpha = pixel >> 24;
    return (Times(pixel, alpha) & 0x00ffffff) | alpha << 24;
}
inline std::uint32_t Premultiplied(Color color) {
    auto part = [](float value) {
        return static_cast<std::uint32_t>(std::min(1.0f, std::max(0.0f, value)) * 255 + 0.5f);
    };
    return Premultiplied(part(color.r) | part(color.g) << 8 | part(color.b) << 16 | part(color.a) << 24);
}

inline Pixel Straight(Pixel pixel) {
    if (!pixel.a || pixel.a == 255) return pixel;
    auto part = [&](int value) { return static_cast<std::uint8_t>(std::min(255, value * 255 / pixel.a)); };
    return {part(pixel.r), part(pixel.g), part(pixel.b), pixel.a};
}

}  // namespace Engine::PixelMath
