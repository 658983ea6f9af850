#pragma once

#include <optional>
#include <string>

namespace BKPublic::Keychain {

// Small account data that outlives the app on its device: accounts, certificates, open orders. Phones before
// Android 10 keep a copy in the shared storage.
class Keychain {
public:
    // Throws for an empty key and for a missing value; an empty one is kept.
    static void SaveUserData(const std::string& key, const std::optional<std::string>& value);
    static std::string LoadUserData(const std::string& key);  // Empty when there is none.
};

}  // namespace BKPublic::Keychain
