#pragma once

#include <algorithm>
#include <chrono>
#include <concepts>
#include <cstdio>

namespace Bench {

// Or what the work itself says that it took.
inline double SecondsOf(auto&& work) {
    if constexpr (std::same_as<decltype(work()), double>) return work();
    auto start = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

// Runs both by turns, so that a busy machine slows both, and compares their best times.
void Ratio(const char* ours, const char* known, double atMost, auto&& runOurs, auto&& runKnown,
           int rounds = 100) {
    double bestOurs = 1e9, bestKnown = 1e9;
    for (int i = 0; i < rounds; ++i) {
        bestKnown = std::min(bestKnown, SecondsOf(runKnown));
        bestOurs = std::min(bestOurs, SecondsOf(runOurs));
    }
    double ratio = bestOurs / bestKnown;
    std::printf("%6.2f times %s: %s (wanted: at most %g)%s\n", ratio, known, ours, atMost,
                ratio > atMost ? "  MISSED" : "");
}

}  // namespace Bench
