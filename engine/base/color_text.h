#pragma once

#include <optional>
#include <string_view>

#include "engine/base/vector.h"

namespace Engine {

// "#rgb", "#rgba", "#rrggbb", "#rrggbbaa" or a name like "red"; nothing for any other text.
std::optional<Color> ColorFromText(std::string_view text);

}  // namespace Engine
