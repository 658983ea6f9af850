#pragma once

#include <chrono>
#include <ctime>
#include <optional>
#include <string>

namespace Engine {

// The time of day. A test may stop or move it.
class Clock {
public:
    using Time = std::chrono::system_clock::time_point;

    static Time Now();
    static void Set(std::optional<Time> fixed);  // Nothing: the machine's clock again.

    static std::tm Local(Time time);  // In the machine's time zone.
    static std::string Text(std::int64_t unixSeconds,
                            const char* format = "%Y-%m-%d %H:%M:%S");  // There, too.
    static std::int64_t UnixSeconds() { return std::chrono::system_clock::to_time_t(Now()); }
};

}  // namespace Engine
