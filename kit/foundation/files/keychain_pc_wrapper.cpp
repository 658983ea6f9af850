#include "kit/foundation/files/keychain_pc_wrapper.h"

#include "engine/base/error.h"
#include "engine/device/application.h"
#include "kit/foundation/files/keychain_file.h"
#include "kit/foundation/files/keychain_keys.h"

namespace BKPublic::Keychain::PC {
namespace {

KeychainFile File() {
    return {Engine::Application::PersistentFolder() / "user/common", "", keys->desktopKey};
}

}  // namespace

void KeychainPCWrapper::SaveUserData(const std::string& key, const std::string& value) {
    if (key.empty()) throw Engine::ArgumentError("key can not be null or empty");
    File().Save(key, value);
}

std::string KeychainPCWrapper::LoadUserData(const std::string& key) {
    return key.empty() ? "" : File().Load(key);
}

}  // namespace BKPublic::Keychain::PC
