#pragma once

#include <optional>
#include <string>

#include "engine/base/files.h"

namespace BKPublic::Keychain::Utils {

// Single values of an INI file, which must exist. Failures reach the caller.
class ConfigHelper {
public:
    // A file that holds no document any more is put aside as ".damaged" before it is written anew.
    static void SaveData(const Engine::Path& filePath, const std::string& section, const std::string& key,
                         const std::string& value);
    static std::optional<std::string> LoadData(const Engine::Path& filePath, const std::string& section,
                                               const std::string& key);
};

}  // namespace BKPublic::Keychain::Utils
