#pragma once

#include <optional>
#include <string>

#include "engine/base/files.h"

namespace BKPublic {

// What the grey screen remembers: its status now, and a file of values for the next start.
struct GreyScreenCache {
    static inline int status = 0;  // 1 grey, 0 in colour.

    static Engine::Path File();
    static std::optional<std::string> Load(const std::string& key);
    static void Save(const std::string& key, const std::string& value);  // The other values stay.
};

}  // namespace BKPublic
