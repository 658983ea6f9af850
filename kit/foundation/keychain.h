#pragma once

#include <string>

namespace BKPublic::Keychain {

// Small account data that outlives the app on its device: accounts, certificates, open orders. Phones before
// Android 10 keep a copy in the shared storage.
class Keychain {
public:
    static void SaveUserData(const std::string& key, const std::string& value);  // Throws for an empty key.
    static std::string LoadUserData(const std::string& key);                     // Empty when there is none.
};

}  // namespace BKPublic::Keychain
