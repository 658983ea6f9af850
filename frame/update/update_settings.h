#pragma once

#include <string>
#include <vector>

#include "engine/base/settings.h"

namespace DAvevorizi {

struct UpdateSettings {
    std::string configHost;
    std::vector<std::string> downloadHosts;  // The third one has the large packages.

    void Fields(auto& io) {
        io("configHost", configHost);
        io("downloadHosts", downloadHosts);
    }
};
inline const Engine::SettingsGroup<UpdateSettings> updateServers("update");

}  // namespace DAvevorizi
