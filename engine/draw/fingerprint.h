#pragma once

#include <cstdint>

#include "engine/draw/draw_list.h"

namespace Engine {

// The same number for all that paints the same picture: a list, and facts of the painter. Never 0.
std::uint64_t FingerprintOf(const DrawList& list, const std::vector<int>& facts, Color background);

}  // namespace Engine
