#include <algorithm>

#include "engine/device/application.h"
#include "engine/device/device_facts.h"
#include "native/bridge/java.h"
#include "native/device/phone_profile.h"

namespace Java {
namespace {

using Engine::Application;
using Engine::DeviceFacts;
using Engine::Reachability;

std::int64_t TotalMemory() { return std::int64_t{DeviceFacts::Read().memory} << 20; }
std::int64_t UsedMemory() { return static_cast<std::int64_t>(Engine::MemoryInUse()); }

std::int64_t FreeStorage() {
    return static_cast<std::int64_t>(std::filesystem::space(Application::StorageFolder()).available);
}
std::int64_t TotalStorage() {
    return static_cast<std::int64_t>(std::filesystem::space(Application::StorageFolder()).capacity);
}

std::string WifiAddress() {
    if (Application::Network() != Reachability::Local) return "";
    for (const auto& candidate : Engine::NetworkInterfaces())
        if (!candidate.hardwareAddress.empty() && !candidate.addresses4.empty())
            return candidate.addresses4.front();
    return "";
}

bool Installed(const std::string& package) {
    return package == Application::Identifier() || std::ranges::count(phone->apps, package);
}

}  // namespace

void RegisterSystemUtil() {
    Register("com.brasko.systemutil.Util",
             {
                 {"init", [](const Object& /*activity*/) {}},
                 {"release", [] {}},
                 {"getCurrentLanguage", [] { return DeviceFacts::Read().locale; }},
                 {"IntentURL", Application::OpenUrl},
                 {"isTablet", [] { return DeviceFacts::Read().tablet; }},
                 {"getAvailMemory", [] { return std::max<std::int64_t>(0, TotalMemory() - UsedMemory()); }},
                 {"getTotalMemory", TotalMemory},
                 {"getUsedMemory", UsedMemory},
                 {"getAvailableInternalMemorySize", FreeStorage},
                 {"getTotalInternalMemorySize", TotalStorage},
                 {"getAvailableExternalMemorySize", FreeStorage},
                 {"getTotalExternalMemorySize", TotalStorage},
                 {"isEnableInternet", [] { return Application::Network() != Reachability::None; }},
                 {"isEnableWIFI", [] { return Application::Network() == Reachability::Local; }},
                 {"getWifiIPAddress", WifiAddress},
                 {"checkIsAppInstalled", Installed},
                 {"jumpToApp",
                  [](const std::string& package, const std::string& extra) {
                      if (!Installed(package)) throw Engine::Error(package + " isn't installed");
                      Application::OpenUrl("android-app://" + package + (extra.empty() ? "" : '/' + extra));
                  }},
             });
}

}  // namespace Java
