#pragma once

#include <algorithm>
#include <chrono>
#include <cstdio>

namespace Bench {

inline double SecondsOf(auto&& work) {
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
