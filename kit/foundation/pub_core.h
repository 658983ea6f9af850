#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/fields.h"
#include "engine/device/preferences.h"
#include "kit/foundation/singleton.h"

namespace BKPublic {

// What kit modules and scripts ask about platform, device and network, with small helpers for texts and data.
class PubCore : public Singleton<PubCore> {
public:
    // While this is off, the private questions answer something neutral and the device isn't asked.
    bool canGetPrivateInformation = true;

    // Asks the device only while that is allowed; else the answer is 1, 1.0, "" or false.
    template <class Query>
    auto GetSystemInfo(const Query& systemInfo) const {
        using T = std::remove_cvref_t<decltype(systemInfo())>;
        if (canGetPrivateInformation) return T(systemInfo());
        if constexpr (std::same_as<T, int> || std::same_as<T, float>)
            return T(1);
        else
            return T();
    }

    // Private questions.
    std::string GetMAC() const;
    std::string GetIPLocal() const;
    std::string GetSysVersion() const;  // "Android:10.0.0"
    std::string GetWindowsVersion() const;
    std::string GetNativeSysVersion() const;  // As the device tells it.
    float GetBatteryLevel() const;
    int GetBatteryStatus() const;  // 0 unknown, 1 charging, 2 discharging, 3 not charging, 4 full.

    std::string GetPlatform() const;
    bool IsAndroid() const;
    bool IsPC() const;
    bool IsIOS() const;
    bool IsSwitch() const;
    std::string GetNetType() const;
    std::string GetNetTypeEnumStr() const;  // "1" for Wi-Fi, "2" to "5" for 2G to 5G, else "0".
    std::string GetChanelID() const;
    std::string GetAppsTimeInfo() const;
    std::string GetImei() const;
    std::string GetAndroidID() const;
    std::string GetLocale() const;
    std::string GetDeviceType() const;
    std::string GetBuild() const;
    std::uint64_t GetDiskID() const { return 0; }
    std::string GetIDFA() const { return ""; }
    std::string GetSystemLanguage() const;
    std::string GetEngineVersion() const;
    std::string GetBundleIdentifier() const;
    std::string GetAppWorkPath() const;
    std::string GetExecutablePath() const;
    std::string GetActiveScenePath() const;
    float GetAppUsedMemory(bool isPercent) const;   // In megabytes, or as a part of the device's memory.
    std::string GetMemory(const void* oObj) const;  // Where it lies.
    void QuitGame() const;

    int GetVoiceValue(int iVoiceNum) const;  // The volume of calls, the system, the ring tone or music.
    float GetScreenBrightess() const;
    std::string GetCPUInfo() const;
    std::string GetCPUName() const;  // What people call the chip, where a table knows it.
    float GetCPUTemperature() const;
    float GetRefreshRate() const;
    std::string GetSupportedModes() const;
    void SetRefreshRate(int mode) const;
    std::string NewGetInstallerChannel() const;
    std::vector<std::string> GetConnectedBluetoothName() const;
    std::string SetScreenShot(bool isCanScreenShot) const;
    bool GetScreenShotStatus() const;

    // Small values that outlive the run.
    void SetInt(const std::string& key, int value) const { Engine::Preferences::SetInt(key, value); }
    void SetFloat(const std::string& key, float value) const { Engine::Preferences::SetFloat(key, value); }
    void SetString(const std::string& key, const std::string& value) const {
        Engine::Preferences::SetText(key, value);
    }
    void SetBool(const std::string& key, bool value) const { SetInt(key, value); }
    int GetInt(const std::string& key, int defaultValue) const {
        return Engine::Preferences::GetInt(key, defaultValue);
    }
    float GetFloat(const std::string& key, float defaultValue) const {
        return Engine::Preferences::GetFloat(key, defaultValue);
    }
    std::string GetString(const std::string& key, const std::string& defaultValue) const {
        return Engine::Preferences::GetText(key, defaultValue);
    }
    bool GetBool(const std::string& key, bool defaultValue) const { return GetInt(key, defaultValue) != 0; }
    bool HasKey(const std::string& key) const { return Engine::Preferences::Has(key); }
    bool GameSave() const {
        Engine::Preferences::Save();
        return true;
    }
    bool DeleteKey(const std::string& key) const {
        Engine::Preferences::Delete(key);
        return true;
    }
    bool DeleteAllKeys() const {
        Engine::Preferences::DeleteAll();
        return true;
    }

    // Texts. Positions count UTF-16 units.
    std::string MD5(const std::optional<std::string>& sStr) const;  // Throws for a missing text.
    std::string Base64EncodeString(const std::string& sCodeType, const std::string& sStr) const;
    std::string Base64DecodeString(const std::string& sCodeType, const std::string& sStr) const;
    std::string SB2DB(const std::string& str) const;  // Half-width characters become full-width ones,
    std::string DB2SB(const std::string& str) const;  // and full-width ones half-width.
    // Hides what lies from one position up to the other; throws when they don't lie in the text.
    std::string AddMosaic(const std::string& cSymbol, const std::string& sStr, int iStartPos,
                          int iEndPos) const;
    std::string Process(const std::string& sStr) const;  // Writes line breaks and tabs as "\n" and "\t".
    std::string ReverseProcess(const std::string& sStr) const;
    std::string FillVerNum(const std::string& strIn) const;              // "9" becomes "9.0.0".
    std::string ScanToken(const std::string& key) const { return key; }  // Marks a text to translate.
    std::string CompressBytes(const std::string& bytes) const;
    std::string DeCompressString(const std::string& bytes, int bufferSize) const;

    std::string ReadData(const std::string& sPath) const;
    void SaveData(const std::string& sPath, const std::string& oData) const;
    template <class T>
        requires(!std::convertible_to<T, std::string>)
    void SaveData(const std::string& sPath, const T& oData) const {
        SaveData(sPath, Engine::WriteValue(oData).Write());
    }
    bool IsEmptyFile(const std::string& path) const;  // Throws when it is nowhere.
};

}  // namespace BKPublic
