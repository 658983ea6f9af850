#pragma once

#include <map>
#include <string>

#include "engine/base/settings.h"

namespace Engine {

// Leads the game to servers of one's own.
struct NetSettings {
    std::map<std::string, std::string> hosts;  // "game.example:9000" to "127.0.0.1:4711"
    std::string authority;  // The file of the certificates to trust; empty for the system's own.

    void Fields(auto& io) {
        io("hosts", hosts);
        io("authority", authority);
    }
};
extern const SettingsGroup<NetSettings> net;

}  // namespace Engine
