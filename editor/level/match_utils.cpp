/*
 * Turns sides by eighths of a circle and hands out preset colours by index. Both Mirrior overloads
 * end in Rotate, which counts places in allSides rather than enum numbers, so the clockwise order
 * of that list decides the result. A value outside the list comes back as -1, or as Side::Null
 * from the Side overload.
 */
#include "editor/level/match_utils.h"

#include <array>

#include "frame/base/utility.h"

namespace LevelEditor {
namespace {

constexpr std::array<std::array<int, 3>, 15> presets{{{255, 0, 0},
                                                      {255, 100, 0},
                                                      {255, 200, 0},
                                                      {200, 255, 0},
                                                      {100, 255, 0},
                                                      {0, 255, 0},
                                                      {0, 255, 100},
                                                      {0, 255, 200},
                                                      {0, 200, 255},
                                                      {0, 100, 255},
                                                      {0, 0, 255},
                                                      {100, 0, 255},
                                                      {200, 0, 255},
                                                      {255, 0, 100},
                                                      {255, 0, 200}}};

}  // namespace

int MatchUtils::Rotate(int dir, int steps) {
    auto side = std::ranges::find(allSides, static_cast<Side>(dir));
    if (side == std::end(allSides)) return -1;
    constexpr int count = std::size(allSides);
    // A negative step count leaves a negative remainder, so count is added before the last %. Top
    // (place 0) by -1: 0 - 1 + 8 = 7, TopLeft.
    auto place = (side - allSides + steps % count + count) % count;
    return static_cast<int>(allSides[place]);
}

int MatchUtils::Mirrior(int dir) { return Rotate(dir, 4); }

Side MatchUtils::Mirrior(Side side) {
    // The cast picks the int overload; without it this one would call itself.
    int opposite = Mirrior(static_cast<int>(side));
    return opposite < 0 ? Side::Null : static_cast<Side>(opposite);
}

Engine::Color MatchUtils::GetColorByIndex(int index) {
    if (index >= std::ssize(presets)) {
        DAvevorizi::Utility::LogWarning("Color kind too less! Use default Black");
        return {0, 0, 0, 1};
    }
    auto [r, g, b] = presets.at(index);
    // Index 1 gives 1, 0.39, 0 and a last part of 0.39, while the fallback above has 1 there.
    return {r / 255.0f, g / 255.0f, b / 255.0f, 100 / 255.0f};
}

}  // namespace LevelEditor
