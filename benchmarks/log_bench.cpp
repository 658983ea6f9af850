/*
 * Compares writing log lines with merely formatting such lines, on one thread, on four at once,
 * and through the engine's own log. The writing side hands over one line formatted beforehand, so
 * formatting isn't counted in it. The logger must be initialized before the first write and
 * released before its folder is removed.
 */
#include <filesystem>
#include <thread>
#include <vector>

#include "benchmarks/ratio.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/settings.h"
#include "engine/scene/world.h"
#include "kit/foundation/log/xlog_logger.h"
#include "native/log/xlog.h"

using namespace Engine;

namespace {

constexpr int count = 5'000;

// A line as the kit's modules write them.
int FormatLine(char (&line)[128], int number) {
    auto now = Clock::Now();
    std::tm time = Clock::Local(now);
    // Returns the length of the text. Number 7, for instance, ends its time stamp with 07 and
    // reads "pack 7 of 5000 in 0.07 s".
    return std::snprintf(line, sizeof line, "[%02d:%02d:%02d:%02d][%s]loaded pack %d of %d in %.2f s\n",
                         time.tm_hour, time.tm_min, time.tm_sec, number % 100, "baselogic", number, count,
                         number * 0.01);
}

void InThreads(int threads, auto work) {
    // A jthread joins when it is destroyed, so the function returns only after all threads have
    // finished, and the time covers them all.
    std::vector<std::jthread> running;
    for (int i = 0; i < threads; ++i) running.emplace_back(work);
}

}  // namespace

int main() {
    auto folder = std::filesystem::temp_directory_path() / "log_bench";
    Settings::Set("log.key", "0123456789abcdef");
    World world;
    Log::ShowOnConsole(false);
    BKPublic::XLog::Logger::Initialize(true, "log", folder.string(), true, nullptr);

    char ready[128];
    FormatLine(ready, 7);
    auto write = [&] {
        for (int i = 0; i < count; ++i) XLog_Write(2, ready);
    };
    auto format = [] {
        char line[128];
        int length = 0;
        for (int i = 0; i < count; ++i) length += FormatLine(line, i);
        // Using the length keeps the compiler from dropping the formatting as work without effect.
        if (length == 0) std::abort();
    };
    Bench::Ratio("handing a line to the native log", "formatting it", 1, write, format);
    Bench::Ratio(
        "the same in four threads at once", "formatting in four threads", 1, [&] { InThreads(4, write); },
        [&] { InThreads(4, format); });
    Bench::Ratio(
        "the whole way through the game's log", "formatting a line", 1,
        [&] {
            for (int i = 0; i < count; ++i) Log::Info(ready);
        },
        format);

    XLog_release();
    std::filesystem::remove_all(folder);
}
