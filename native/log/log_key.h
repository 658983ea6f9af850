#pragma once

#include <string>

#include "engine/base/settings.h"

namespace NativeLog {

struct LogKey {
    std::string key;  // Of 16, 24 or 32 bytes.
    void Fields(auto& io) { io("key", key); }
};
extern const Engine::SettingsGroup<LogKey> log;

}  // namespace NativeLog
