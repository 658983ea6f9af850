#pragma once

#include <string>

namespace BKPublic::Keychain::PC {

// Account data of a desktop, which has no store of its own for them.
class KeychainPCWrapper {
public:
    static void SaveUserData(const std::string& key, const std::string& value);  // Throws for an empty key.
    static std::string LoadUserData(const std::string& key);                     // Empty when there is none.
};

}  // namespace BKPublic::Keychain::PC
