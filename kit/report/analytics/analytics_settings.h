#pragma once

#include <string>
#include <vector>

#include "engine/base/settings.h"

namespace BKPublic::GamePlatform {

// The studio's collectors of events and of what advertising brought, by the network that the game is in.
struct Analytics {
    struct Place {
        std::vector<std::string> events;  // Tried in this order.
        std::string attribution;
        void Fields(auto& io) {
            io("events", events);
            io("attribution", attribution);
        }
    };

    std::string cryptKey;  // Of the events on their way,
    std::string saveKey;   // and of those that wait on the device.
    Place innerTest, otherStudioTest, test, overseasTest, normal, overseas;

    void Fields(auto& io) {
        io("cryptKey", cryptKey);
        io("saveKey", saveKey);
        io("innerTest", innerTest);
        io("otherStudioTest", otherStudioTest);
        io("test", test);
        io("overseasTest", overseasTest);
        io("normal", normal);
        io("overseas", overseas);
    }
};
extern const Engine::SettingsGroup<Analytics> analytics;

}  // namespace BKPublic::GamePlatform
