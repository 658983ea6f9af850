#pragma once

#include <cstdint>

#include "engine/base/files.h"

namespace DAvevorizi {

// What a file of the game takes on its disk, which knows only whole blocks.
std::int64_t BlocksOf(std::int64_t fileSize);

// Whether so many bytes fit on the folder's disk, and the game can still save after them.
bool HasRoomFor(std::int64_t bytes, const Engine::Path& folder);

}  // namespace DAvevorizi
