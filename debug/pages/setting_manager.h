#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/device/application.h"
#include "engine/device/preferences.h"
#include "frame/base/utility.h"
#include "kit/foundation/files/keychain.h"
#include "presentation/language/language_mgr.h"

namespace DAvevorizi {

// What the overlay remembers from run to run. A flag is kept as 1 or 0, an object as JSON.
class SettingManager {
public:
    static bool Save() {  // Otherwise it happens within a second.
        Engine::Preferences::Save();
        return true;
    }
    static bool HasSetting(std::string_view settingName) { return Engine::Preferences::Has(settingName); }
    static void RemoveSetting(std::string_view settingName) { Engine::Preferences::Delete(settingName); }
    static void RemoveAllSettings() { Engine::Preferences::DeleteAll(); }  // The game's, too.

    static bool GetBool(std::string_view settingName, bool defaultValue = false) {
        return GetInt(settingName, defaultValue) != 0;
    }
    static void SetBool(std::string_view settingName, bool value) { SetInt(settingName, value); }
    static int GetInt(std::string_view settingName, int defaultValue = 0) {
        return Engine::Preferences::GetInt(settingName, defaultValue);
    }
    static void SetInt(std::string_view settingName, int value) {
        Engine::Preferences::SetInt(settingName, value);
    }
    static float GetFloat(std::string_view settingName, float defaultValue = 0) {
        return Engine::Preferences::GetFloat(settingName, defaultValue);
    }
    static void SetFloat(std::string_view settingName, float value) {
        Engine::Preferences::SetFloat(settingName, value);
    }
    static std::string GetString(std::string_view settingName, std::string_view defaultValue = "") {
        return Engine::Preferences::GetText(settingName, defaultValue);
    }
    static void SetString(std::string_view settingName, std::string_view value) {
        Engine::Preferences::SetText(settingName, value);
    }

    // Throws when the text isn't one of that kind.
    template <class T>
    static T GetObject(std::string_view settingName, const T& defaultObj = {}) {
        return HasSetting(settingName) ? Utility::ToObject<T>(GetString(settingName)) : defaultObj;
    }
    template <class T>
    static void SetObject(std::string_view settingName, const T& obj) {
        SetString(settingName, Utility::ToJson(obj));
    }

    // In the store that outlives the app, for this app alone.
    static void SaveDataByKeychain(const std::string& key, const std::string& value) {
        BKPublic::Keychain::Keychain::SaveUserData(Engine::Application::Identifier() + key, value);
    }
    static std::string LoadDataByKeychain(const std::string& key) {
        return BKPublic::Keychain::Keychain::LoadUserData(Engine::Application::Identifier() + key);
    }

    // To and fro between the two forms of Chinese.
    static void ChangeLanguage() {
        LanguageMgr::SetCurrentLanguage(LanguageMgr::CurrentLanguage() == "zh-CN" ? "zh-TW" : "zh-CN");
    }
};

}  // namespace DAvevorizi
