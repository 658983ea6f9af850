#pragma once

#include <string>

#include "engine/base/ordered_map.h"

namespace BKPublic {

using TextMap = Engine::OrderedMap<std::string, std::string>;

}  // namespace BKPublic
