#pragma once

#include <string>

#include "engine/base/settings.h"

namespace DAvevorizi {

// What the stores know this game by.
struct StoreAccounts {
    std::string googlePlayKey, weChatAppId;

    void Fields(auto& io) {
        io("googlePlayKey", googlePlayKey);
        io("weChatAppId", weChatAppId);
    }
};
extern const Engine::SettingsGroup<StoreAccounts> storeAccounts;

}  // namespace DAvevorizi
