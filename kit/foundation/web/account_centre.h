#pragma once

#include <string>
#include <vector>

#include "engine/base/settings.h"

namespace BKPublic {

// The web service behind accounts and device identifiers.
struct AccountCentreSettings {
    struct Environment {
        std::vector<std::string> hosts, addresses;

        void Fields(auto& io) {
            io("hosts", hosts);
            io("addresses", addresses);
        }
    };

    std::string salt, gameKey, deviceKey;
    Environment productCN, productTW, reviewCN, reviewIOS, developCN, developTW, developInternal;

    void Fields(auto& io) {
        io("salt", salt);
        io("gameKey", gameKey);
        io("deviceKey", deviceKey);
        io("productCN", productCN);
        io("productTW", productTW);
        io("reviewCN", reviewCN);
        io("reviewIOS", reviewIOS);
        io("developCN", developCN);
        io("developTW", developTW);
        io("developInternal", developInternal);
    }
};
extern const Engine::SettingsGroup<AccountCentreSettings> accountCentre;

}  // namespace BKPublic
