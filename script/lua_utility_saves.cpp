/*
 * Holds the host's settings in memory and keeps encrypted saves with a spare copy. SaveData writes
 * the file and then its spare; LoadData opens both and picks the better one. Each calls keys.Use
 * before anything else, because Open takes the keys from shared state. Neither that state nor the
 * settings are locked, so callers must not overlap.
 */
#include <map>

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/device/application.h"
#include "frame/base/file_helper.h"
#include "frame/base/utility_aes.h"
#include "script/lua_utility.h"

namespace DAvevorizi {
namespace {

std::map<std::string, std::string> m_Setting;

// Deriving takes long, so the keys of the last password are kept.
struct SaveKeys {
    std::optional<std::string> CachePassword;
    std::string CacheKey, CacheIV;

    void Use(const std::string& password) {
        // With no password kept yet this is never equal, so even an empty password derives its
        // keys.
        if (password == CachePassword) return;
        CacheKey = Utility::AES::CreateKey(password, 32);
        CacheIV = Utility::AES::CreateKey(password, 16);
        CachePassword = password;
    }
} keys;

// Empty when there is none. Throws when it can't be read, and an ArgumentError when it doesn't decipher.
std::string Open(const std::string& fileName) {
    auto stored = FileHelper::ReadFileKeepSize(fileName);
    return stored ? Utility::AES::DecryptStringFromBytes(*stored, keys.CacheKey, keys.CacheIV) : "";
}

// Bytes that are no valid UTF-8 don't come back the same from UTF-16.
bool IsText(const std::string& data) { return Engine::ToUtf8(Engine::ToUtf16(data)) == data; }

}  // namespace

void LuaUtility::SetSetting(const std::string& key, const std::string& value) { m_Setting[key] = value; }

std::string LuaUtility::GetSetting(const std::string& key) {
    auto found = m_Setting.find(key);
    return found == m_Setting.end() ? "" : found->second;
}

void LuaUtility::SaveData(const std::string& fileName, const std::string& data, const std::string& password) {
    keys.Use(password);
    // Stays outside the try: a text that can't be encrypted is no disk failure and must not raise
    // saveFailed.
    std::string stored = Utility::AES::EncryptStringToBytes(data, keys.CacheKey, keys.CacheIV);
    try {
        FileHelper::WriteFileKeepSize(fileName, stored);
        Engine::KeepSpare(Engine::Application::PersistentFolder() / fileName);
    } catch (const std::exception& error) {
        Engine::Log::Error(std::string("磁盘写入异常!") + error.what());
        if (saveFailed) saveFailed();
        throw;
    }
}

std::string LuaUtility::LoadData(const std::string& fileName, const std::string& password) {
    keys.Use(password);
    std::exception_ptr unreadable;
    auto openUndamaged = [&](const std::string& name) -> std::string {
        try {
            return Open(name);
        } catch (const Engine::ArgumentError&) {
        } catch (const Engine::Error&) {
            // Kept for later, since the other copy may still be good. A copy that doesn't decipher
            // is only passed over here.
            unreadable = std::current_exception();
        }
        return "";
    };
    std::string data = openUndamaged(fileName), spare = openUndamaged(Engine::SpareOf(fileName).string());
    // Damage that deciphers still shows in a text.
    if (!spare.empty() && (data.empty() || (!IsText(data) && IsText(spare)))) return spare;
    if (!data.empty()) return data;
    // Neither copy gave data and one couldn't be read; an empty result would pass for a missing
    // save.
    if (unreadable) std::rethrow_exception(unreadable);
    // Opened again for its outcome: a missing file gives an empty text, a wrong password throws.
    return Open(fileName);
}

void LuaUtility::ClearData(const std::string& fileName) { FileHelper::DeleteFile(fileName); }

}  // namespace DAvevorizi
