#pragma once

#include <cstdint>
#include <string>

namespace BKPublic::GamePlatform {

// What events tell of the device.
class BigDataBase {
public:
    static std::string GetCurTime();  // "2024-01-31 13:05:09", the device's own time.
    static std::string
    GetMAC();  // Of the first network that has an address. Empty while private facts are off.

    // As PubCore tells them.
    static std::string GetBuild();
    static std::string GetNetType();
    static std::string GetNetTypeEnumStr();
    static std::string GetIPLocal();
    static std::string GetAppsTimeInfo();
    static std::string GetImei();
    static std::string GetAndroidID();
    static std::string GetLocale();
    static std::string GetSysVersion();
    static std::string GetDeviceType();

    static std::string GetIP() { return "${remoteIp}"; }  // The collector knows it.
    static std::string GetAdvertisingTrackingEnabled() { return ""; }
    static std::string GetIdentifierForVendor() { return ""; }
    static std::string GetIdentifierForAdvertising() { return ""; }
    static std::string GetPlatformEnum() { return "2"; }  // 1 is an iPhone, 3 a PC.
    static std::string GetPlatform() { return "android"; }
    static std::uint64_t GetDiskID() { return 0; }

    // Once the phone has told it.
    static inline bool IsGoogleAdvIdGetted = false;
    static inline std::string GoogleAdvId;
};

}  // namespace BKPublic::GamePlatform
