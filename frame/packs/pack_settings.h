#pragma once

#include <string>

#include "engine/base/settings.h"

namespace DAvevorizi {

struct PackSettings {
    std::string key;   // All bundles are enciphered with this one.
    std::string fill;  // One character, with which a key that is too short goes on.
    std::string testKey;

    void Fields(auto& io) {
        io("key", key);
        io("fill", fill);
        io("testKey", testKey);
    }
};
extern const Engine::SettingsGroup<PackSettings> packs;

}  // namespace DAvevorizi
