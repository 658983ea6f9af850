#include "engine/base/crypto.h"
#include "engine/base/log.h"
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

// A changed bit often deciphers to other values, so their digest stands before them.
std::string WithDigest(const std::string& values) { return Engine::Md5::HexOf(values) + values; }

// Older files have no digest and begin with the object's brace.
std::optional<std::string> WithoutDigest(const std::string& text) {
    constexpr std::size_t digestLength = 32;
    if (text.starts_with('{')) return text;
    const std::string values = text.size() < digestLength ? "" : text.substr(digestLength);
    return WithDigest(values) == text ? std::optional(values) : std::nullopt;
}

std::optional<Json> Open(const std::string& bytes) try {
    if (bytes.size() <= blockLength) return std::nullopt;
    std::string start = bytes.substr(0, blockLength);
    auto values = WithoutDigest(Engine::Decipher(Engine::Cipher::AesCbc, Key(start),
                                                 std::string_view(bytes).substr(blockLength), start));
    auto json = Json::Parse(values.value_or(""));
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

// Without a file that can be read, players begin anew. Those that can't are kept: it may only be the wrong
// key.
Json ReadAll() {
    if (remembered.Holds()) return remembered.values;
    Engine::RemoveUnfinished(KeychainFile().parent_path(), Engine::Subfolders::No);
    for (const Engine::Path& file : {KeychainFile(), Engine::SpareOf(KeychainFile())}) {
        if (!exists(file)) continue;
        if (auto values = Open(Engine::ReadFile(file).value_or(""))) {
            if (file == KeychainFile()) remembered.Keep(*values);
            return *values;
        }
        Engine::Log::Warning("the key store is damaged or was written with another key: " + file.string());
        Engine::SetAside(file);
    }
    return Json::Object();
}

void WriteAll(const Json& values) {
    const std::string start = Engine::RandomBytes(blockLength);
    Engine::ReplaceFile(
        KeychainFile(),
        start + Engine::Encipher(Engine::Cipher::AesCbc, Key(start), WithDigest(values.Write()), start),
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
