#pragma once

#include <string>

#include "engine/base/files.h"

namespace BKPublic::Keychain {

// Account values in a file that shows neither their names nor their texts. Failures reach the caller.
class KeychainFile {
public:
    // `owner` tells the files of one folder apart.
    KeychainFile(const Engine::Path& folder, const std::string& owner, std::string key);

    void Save(const std::string& key, const std::string& value) const;
    std::string Load(const std::string& key) const;  // Empty when there is none.

private:
    std::string Hide(const std::string& text) const;

    Engine::Path file_;
    std::string key_;
};

}  // namespace BKPublic::Keychain
