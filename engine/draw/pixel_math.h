#pragma once

#include <bit>
#include <cstdint>
#include <cstring>

#include "engine/draw/texture.h"

// Pixels as one number each, two parts worked on at a time; the compiler turns loops of these into vector
// code.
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

// `share` goes from 0 to 256.
inline std::uint32_t Mix(std::uint32_t a, std::uint32_t b, std::uint32_t share) {
    std::uint32_t low = ((a & pairs) * (256 - share) + (b & pairs) * share) >> 8 & pairs;
    std::uint32_t high = ((a >> 8 & pairs) * (256 - share) + (b >> 8 & pairs) * share) & ~pairs;
    return low | high;
}

inline std::uint32_t Mean(std::uint32_t a, std::uint32_t b, std::uint32_t c, std::uint32_t d) {
    auto half = [&](int shift) {
        return (((a >> shift & pairs) + (b >> shift & pairs) + (c >> shift & pairs) + (d >> shift & pairs) +
                 0x00020002) >>
                2) &
               pairs;
    };
    return half(0) | half(8) << 8;
}

// Each part times the same part of the tint.
inline std::uint32_t Tinted(std::uint32_t pixel, std::uint32_t tint) {
    std::uint32_t result = 0;
    for (int shift = 0; shift < 32; shift += 8) {
        std::uint32_t product = (pixel >> shift & 0xff) * (tint >> shift & 0xff) + 128;
        result |= (product + (product >> 8)) >> 8 << shift;
    }
    return result;
}

// Both with their colours multiplied by their alpha.
inline std::uint32_t Over(std::uint32_t front, std::uint32_t back) {
    return front + Times(back, 255 - (front >> 24));
}

inline std::uint32_t Premultiplied(std::uint32_t pixel) {
    std::uint32_t alpha = pixel >> 24;
    return (Times(pixel, alpha) & 0x00ffffff) | alpha << 24;
}
inline std::uint32_t Premultiplied(Color color) {
    auto part = [](float value) {
        return static_cast<std::uint32_t>(std::clamp(value, 0.0f, 1.0f) * 255 + 0.5f);
    };
    return Premultiplied(part(color.r) | part(color.g) << 8 | part(color.b) << 16 | part(color.a) << 24);
}

// Four pixels, and room for their products.
using Bytes = std::uint8_t __attribute__((vector_size(16)));
using Words = std::uint16_t __attribute__((vector_size(32)));

inline Bytes Load(const std::uint32_t* pixels) {
    Bytes four;
    std::memcpy(&four, pixels, sizeof four);
    return four;
}
inline void Store(std::uint32_t* pixels, Bytes four) { std::memcpy(pixels, &four, sizeof four); }
inline Bytes Four(std::uint32_t pixel) {
    const std::uint32_t pixels[] = {pixel, pixel, pixel, pixel};
    return Load(pixels);
}
inline Bytes Product(Bytes a, Bytes b) {
    Words product = __builtin_convertvector(a, Words) * __builtin_convertvector(b, Words) + 128;
    return __builtin_convertvector((product + (product >> 8)) >> 8, Bytes);
}
// The second one's shares go from 0 to 255, of 256.
inline Bytes Mix(Bytes a, Bytes b, Bytes shares) {
    Words share = __builtin_convertvector(shares, Words);
    Words sum = __builtin_convertvector(a, Words) * (256 - share) + __builtin_convertvector(b, Words) * share;
    return __builtin_convertvector(sum >> 8, Bytes);
}
inline Bytes Over(Bytes front, Bytes back) {
    Bytes alpha =
        __builtin_shufflevector(front, front, 3, 3, 3, 3, 7, 7, 7, 7, 11, 11, 11, 11, 15, 15, 15, 15);
    return front + Product(back, 255 - alpha);
}

}  // namespace Engine::PixelMath
