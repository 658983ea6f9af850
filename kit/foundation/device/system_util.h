#pragma once

#include <cstdint>
#include <string>

namespace BKPublic::SystemUtil {

// Memory, storage, network and other apps, as the phone tells them, sizes in its own units. What fails inside
// the phone reaches the caller.
class Native {
public:
    static void Install();  // Every question does this first.
    static void Uninstall();

    static std::string GetCurrentLanguage();
    static void IntentUrl(const std::string& url);
    static bool IsTablet();

    static std::int64_t GetAvailMemory();
    static std::int64_t GetTotalMemory();
    static std::int64_t GetUsedMemory();
    static std::int64_t GetAvailableInternalMemorySize();
    static std::int64_t GetTotalInternalMemorySize();
    static std::int64_t GetAvailableExternalMemorySize();
    static std::int64_t GetTotalExternalMemorySize();

    static bool IsEnableInternet();
    static bool IsEnableWIFI();
    static std::string GetWifiIPAddress();

    static bool CheckIsAppInstalled(const std::string& packageName);
    static void JumpToApp(const std::string& packName, const std::string& extraData);

    // App stores forbid it: both only log that.
    static void OpenApk(const std::string& path);
    static void InstallApk(const std::string& path);
};

}  // namespace BKPublic::SystemUtil
