#pragma once

#include <chrono>

namespace Engine {

// When nobody looks after a connection for longer, the app rests, and no server is to blame for it.
inline constexpr std::chrono::milliseconds longestFrame{500};

}  // namespace Engine
