#include "tools/kit_service/code_picture.h"

#include <random>

#include "engine/draw/texture.h"

namespace Tools {
namespace {

constexpr int width = 120, height = 38, dot = 4;

// Each digit is five rows of three dots, the upper one first.
constexpr const char* shapes[] = {
    "####.##.##.####", ".#.##..#..#.###", "###..#####..###", "###..####..####", "#.##.####..#..#",
    "####..###..####", "####..####.####", "###..#..#..#..#", "####.#####.####", "####.####..####",
};

}  // namespace

std::string CodePicture(const std::string& digits) {
    std::random_device random;
    Engine::Texture picture(width, height);
    picture.SetPixels(std::vector<Engine::Pixel>(width * height, {240, 235, 225, 255}));
    for (std::size_t i = 0; i < digits.size(); ++i) {
        const int left = 8 + static_cast<int>(i) * 28, top = height - 6 - static_cast<int>(random() % 8);
        for (int at = 0; at < 15; ++at) {
            if (shapes[digits[i] - '0'][at] != '#') continue;
            for (int pixel = 0; pixel < dot * dot; ++pixel)
                picture.Set(left + at % 3 * dot + pixel % dot, top - at / 3 * dot - pixel / dot,
                            {90, 60, 40, 255});
        }
    }
    return picture.EncodePng();
}

}  // namespace Tools
