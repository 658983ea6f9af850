#include "engine/base/crypto.h"
#include "engine/base/settings.h"
#include "engine/device/application.h"
#include "native/bridge/java.h"

namespace Java {
namespace {

using Engine::Json;

constexpr std::size_t blockLength = 16;

struct KeyStore {
    std::string keychainKey;
    void Fields(auto& io) { io("keychainKey", keychainKey); }
};
const Engine::SettingsGroup<KeyStore> keyStore("device");

// At the top of the storage, where it outlives the app.
Engine::Path KeychainFile() { return Engine::Application::StorageFolder() / "keychain"; }

std::string Key(std::string_view salt) { return Engine::DeriveKey(keyStore->keychainKey, salt, 1000, 32); }

std::optional<Json> Open(const std::string& bytes) try {
    if (bytes.size() <= blockLength) return std::nullopt;
    std::string start = bytes.substr(0, blockLength);
    auto json = Json::Parse(Engine::Decipher(Engine::Cipher::AesCbc, Key(start),
                                             std::string_view(bytes).substr(blockLength), start));
    return json && json->IsObject() ? std::optional(*json) : std::nullopt;
} catch (const Engine::ArgumentError&) {
    return std::nullopt;
}

// What the file holds, as long as nobody else writes it: deciphering takes a hundred times as long as a look
// at its time.
struct Remembered {
    Engine::Path file;
    std::string key;
    std::filesystem::file_time_type written;
    Json values;

    void Keep(const Json& all) {
        std::error_code missing;
        *this = {KeychainFile(), keyStore->keychainKey, last_write_time(KeychainFile(), missing), all};
        if (missing) file.clear();
    }
    bool Holds() const {
        std::error_code missing;
        return file == KeychainFile() && key == keyStore->keychainKey &&
               written == last_write_time(file, missing) && !missing;
    }
};
Remembered remembered;

// What killed runs were just writing beside the file. Only one game runs on the phone.
void RemoveUnfinished() {
    std::error_code ignored;
    for (const auto& entry : std::filesystem::directory_iterator(KeychainFile().parent_path(), ignored))
        if (entry.path().filename().string().starts_with("keychain.new")) remove(entry.path(), ignored);
}

// Files that can't be read are never replaced: it may only be the wrong key.
Json ReadAll() {
    if (remembered.Holds()) return remembered.values;
    RemoveUnfinished();
    bool isNew = true;
    for (const Engine::Path& file : {KeychainFile(), Engine::SpareOf(KeychainFile())}) {
        auto bytes = Engine::ReadFile(file);
        if (!bytes) continue;
        if (auto values = Open(*bytes)) {
            if (file == KeychainFile()) remembered.Keep(*values);
            return *values;
        }
        isNew = false;
    }
    if (isNew) return Json::Object();
    throw Engine::Error("the key store is damaged or was written with another key");
}

void WriteAll(const Json& values) {
    const std::string start = Engine::RandomBytes(blockLength);
    Engine::ReplaceFile(KeychainFile(),
                        start + Engine::Encipher(Engine::Cipher::AesCbc, Key(start), values.Write(), start),
                        Engine::Readers::OwnerOnly);
    remembered.Keep(values);
    Engine::KeepSpare(KeychainFile());
}

}  // namespace

void RegisterKeychain() {
    Register("com.brasko.accountkit.BKKeychain", {
                                                     {"SaveUserData",
                                                      [](const std::string& key, const std::string& value) {
                                                          Json values = ReadAll();
                                                          values.Set(key, value);
                                                          WriteAll(values);
                                                      }},
                                                     {"LoadUserData",
                                                      [](const std::string& key) {
                                                          Json values = ReadAll();
                                                          const Json* value = values.Find(key);
                                                          return value ? std::optional(value->ToText())
                                                                       : std::nullopt;
                                                      }},
                                                 });
}

}  // namespace Java
