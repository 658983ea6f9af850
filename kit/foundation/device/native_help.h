#pragma once

#include <optional>
#include <string>

namespace BKPublic {

// What the phone tells of itself and of the files packed in the app. What fails inside the phone reaches the
// caller.
class NativeHelp {
public:
    static std::string GetAndroidID();
    static std::string GetImei() { return ""; }
    static std::string GetBuildVersion();
    static std::string GetLC();  // The locale.
    static std::string GetSystemModel();
    static std::string GetDeviceBrand();
    static bool HasPermission(const std::string& strPermission);  // By its Android name.

    static std::string GetNetType();  // "wifi", "2g", "3g", "4g" or "5g", in any case of letters.
    static std::string GetIp();
    static std::string GetMac();
    static std::string GetAppsTimeInfo();

    // Paths may be addresses inside the app package.
    static bool IsStreamingAssetsExists(const std::string& path);
    static std::optional<std::string> LoadStreamingAssetsFile(const std::string& path);
    static void CopyStreamingAssetsTo(const std::string& path, const std::string& targetPath, bool bReplace);

    // The part of an address that lies inside the package's assets; any other path as it is.
    static std::string ParsePath(const std::string& strPath);
};

}  // namespace BKPublic
