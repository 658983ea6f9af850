#pragma once

#include <string>
#include <vector>

#include "engine/base/settings.h"

namespace BKPublic::QLPush {

// The maker's service for error records and log files, also for games in the maker's inner network.
struct LogService {
    std::string token, innerToken;
    std::string push, innerPush;
    std::vector<std::string> upload, overseaUpload, innerUpload;  // Tried in this order.

    void Fields(auto& io) {
        io("token", token);
        io("innerToken", innerToken);
        io("push", push);
        io("innerPush", innerPush);
        io("upload", upload);
        io("overseaUpload", overseaUpload);
        io("innerUpload", innerUpload);
    }
};
extern const Engine::SettingsGroup<LogService> logService;

}  // namespace BKPublic::QLPush
