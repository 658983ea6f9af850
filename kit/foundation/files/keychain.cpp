#include "kit/foundation/files/keychain.h"

#include <functional>

#include "engine/device/application.h"
#include "engine/device/device_facts.h"
#include "kit/foundation/files/keychain_file.h"
#include "kit/foundation/files/keychain_keys.h"
#include "kit/foundation/log/xlog_logger.h"
#include "kit/foundation/pub_core.h"
#include "native/bridge/java.h"

namespace BKPublic::Keychain {

const Engine::SettingsGroup<KeychainKeys> keys("keychain");

namespace {

using Engine::Application;

constexpr const char* store = "com.brasko.accountkit.BKKeychain";

bool IsBeforeAndroid10() {
    return Application::Platform() == Engine::Platform::Android &&
           Java::GetStatic<int>("android.os.Build$VERSION", "SDK_INT") <= 28;
}

// The root of the storage that all apps share.
Engine::Path SharedStorage() {
    try {
        auto folder = Java::CurrentActivity().Call<Java::Object>("getExternalFilesDir", "");
        return Engine::Path(folder.Call<std::string>("getAbsolutePath")) / "../../../..";
    } catch (const std::exception& error) {
        XLog::Logger::LogW(std::string("Error fetching native Android external storage dir: ") +
                           error.what());
        return {};
    }
}

// The copy only helps: its failures are logged, and the phone's own store counts.
void UseCopy(const std::function<void(const KeychainFile&)>& use) {
    if (!IsBeforeAndroid10()) return;
    Engine::Path storage = SharedStorage();
    if (storage.empty()) return;
    try {
        use({storage / "brasko" / Application::Identifier() / "userdata",
             PubCore::Instance()->GetSystemInfo(Engine::DeviceId), keys->fileKey});
    } catch (const std::exception& error) {
        XLog::Logger::LogW(error.what());
    }
}

}  // namespace

void Keychain::SaveUserData(const std::string& key, const std::optional<std::string>& value) {
    if (key.empty()) throw Engine::ArgumentError("key can not be null or empty");
    if (!value) throw Engine::MissingArgumentError("value");
    Java::CallStatic(store, "SaveUserData", key, *value);
    UseCopy([&](const KeychainFile& copy) { copy.Save(key, *value); });
}

std::string Keychain::LoadUserData(const std::string& key) {
    if (key.empty()) return "";
    auto value = Java::CallStatic<std::string>(store, "LoadUserData", key);
    if (value.empty()) UseCopy([&](const KeychainFile& copy) { value = copy.Load(key); });
    return value;
}

}  // namespace BKPublic::Keychain
