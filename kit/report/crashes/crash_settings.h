#pragma once

#include <string>

#include "engine/base/settings.h"

namespace BKPublic {

struct CrashCollector {
    std::string crash, error;
    void Fields(auto& io) {
        io("crash", crash);
        io("error", error);
    }
};

// The maker's collectors, by the network that the game is in.
struct CrashCollectors {
    CrashCollector innerTest, middleTest, outerTest;
    CrashCollector inner, middle, outer;
    CrashCollector otherStudioInner, otherStudioMiddle;
    std::string innerMonitor, outerMonitor;  // They configure the performance monitor.

    void Fields(auto& io) {
        io("innerTest", innerTest);
        io("middleTest", middleTest);
        io("outerTest", outerTest);
        io("inner", inner);
        io("middle", middle);
        io("outer", outer);
        io("otherStudioInner", otherStudioInner);
        io("otherStudioMiddle", otherStudioMiddle);
        io("innerMonitor", innerMonitor);
        io("outerMonitor", outerMonitor);
    }
};
extern const Engine::SettingsGroup<CrashCollectors> crashCollectors;

}  // namespace BKPublic
