#pragma once

#include <string>
#include <vector>

#include "engine/base/settings.h"

namespace DAvevorizi {

struct UpdateSettings {
    std::string configHost;
    std::vector<std::string> downloadHosts;  // The third one has the large packages.
    bool plainFallback = false;              // Servers asked by number need not prove their name.

    void Fields(auto& io) {
        io("configHost", configHost);
        io("downloadHosts", downloadHosts);
        io("plainFallback", plainFallback);
    }
};
inline const Engine::SettingsGroup<UpdateSettings> updateServers("update");

}  // namespace DAvevorizi
