#pragma once

#include <string>

#include "engine/base/settings.h"

namespace BKPublic::Keychain {

struct KeychainKeys {
    std::string fileKey;     // Of the copy on old phones.
    std::string desktopKey;  // Of the store on a desktop.

    void Fields(auto& io) {
        io("fileKey", fileKey);
        io("desktopKey", desktopKey);
    }
};
extern const Engine::SettingsGroup<KeychainKeys> keys;

}  // namespace BKPublic::Keychain
