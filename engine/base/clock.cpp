/*
 * Gives the time of day, either the system's or the one fixed by Set, and turns times into local
 * calendar parts and text.
 */
#include "engine/base/clock.h"

namespace Engine {
namespace {

std::optional<Clock::Time> fixedTime;

}  // namespace

Clock::Time Clock::Now() { return fixedTime.value_or(std::chrono::system_clock::now()); }
void Clock::Set(std::optional<Time> fixed) { fixedTime = fixed; }

std::tm Clock::Local(Time time) {
    std::time_t seconds = std::chrono::system_clock::to_time_t(time);
    std::tm parts{};
    localtime_r(&seconds, &parts);
    return parts;
}

std::string Clock::Text(std::int64_t unixSeconds, const char* format) {
    std::tm time = Local(std::chrono::system_clock::from_time_t(unixSeconds));
    char text[64];
    // A text that doesn't fit into 64 bytes with its final zero comes back empty, as strftime then
    // returns 0.
    return {text, std::strftime(text, sizeof text, format, &time)};
}

}  // namespace Engine
