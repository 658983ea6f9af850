#pragma once

namespace Engine {

// How a movement is spread over its time: In starts slowly, Out ends slowly, Back overshoots.
// clang-format off
enum class Ease {
    Linear,
    InSine, OutSine, InOutSine,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InCirc, OutCirc, InOutCirc,
    InBack, OutBack, InOutBack
};
// clang-format on

float Eased(Ease ease, float progress);  // Both from 0 to 1.

}  // namespace Engine
