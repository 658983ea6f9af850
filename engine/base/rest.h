#pragma once

#include <time.h>

#include <chrono>

namespace Engine {

// When nobody looks after a connection for longer, the app rests, and no server is to blame for it.
inline constexpr std::chrono::milliseconds longestFrame{500};

// Since the phone was started. While it sleeps, the steady clock stands still, and this one goes on.
inline std::chrono::nanoseconds Uptime() {
    timespec now{};
    clock_gettime(CLOCK_BOOTTIME, &now);
    return std::chrono::seconds(now.tv_sec) + std::chrono::nanoseconds(now.tv_nsec);
}

}  // namespace Engine
