#pragma once

#include <string>
#include <vector>

#include "engine/base/settings.h"

namespace DAvevorizi {

struct UpdateSettings {
    std::string configHost;
    std::vector<std::string> downloadHosts;  // The third one has the large packages.
    bool plainFallback = false;              // Servers asked by number need not prove their name.
    bool installChanges = false;  // Packaged content that differs is installed without a new version, too.

    void Fields(auto& io) {
        io("configHost", configHost);
        io("downloadHosts", downloadHosts);
        io("plainFallback", plainFallback);
        io("installChanges", installChanges);
    }
};
extern const Engine::SettingsGroup<UpdateSettings> updateServers;

}  // namespace DAvevorizi
