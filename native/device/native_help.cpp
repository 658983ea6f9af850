#include <algorithm>
#include <chrono>

#include "engine/base/json.h"
#include "engine/device/application.h"
#include "engine/device/device_facts.h"
#include "native/bridge/java.h"
#include "native/device/packaged_files.h"
#include "native/device/permissions.h"
#include "native/device/phone_profile.h"

namespace Java {
namespace {

using Engine::Application;
using Engine::DeviceFacts;

std::string NetType() {
    switch (Application::Network()) {
        case Engine::Reachability::None:
            return "";
        case Engine::Reachability::Carrier:
            return phone->carrierNet;
        case Engine::Reachability::Local:
            return "wifi";
    }
    return "";
}

Engine::NetworkInterface ActiveInterface() {
    for (auto& candidate : Engine::NetworkInterfaces())
        if (!candidate.hardwareAddress.empty() && !candidate.addresses4.empty()) return candidate;
    return {};
}

std::string MacText() {
    std::string text = ActiveInterface().hardwareAddress;
    for (std::size_t i = 2; i < text.size(); i += 3) text.insert(i, 1, ':');
    return text;
}

// Since when this app is installed, in seconds.
std::string AppsTimes() {
    auto installed = last_write_time(Application::PersistentFolder().parent_path());
    auto seconds = std::chrono::duration_cast<std::chrono::seconds>(
        std::chrono::file_clock::to_sys(installed).time_since_epoch());
    return Engine::Json(Engine::Json::Object{{Application::Identifier(), seconds.count()}}).Write();
}

}  // namespace

void RegisterNativeHelp() {
    Register("com.brasko.nativehelp.NativeHelp",
             {
                 {"GetAndroidID", Engine::DeviceId},
                 {"GetBuildVersion", [] { return phone->build; }},
                 {"GetLC", [] { return DeviceFacts::Read().locale; }},
                 {"GetSystemModel", [] { return DeviceFacts::Read().model; }},
                 {"GetDeviceBrand", [] { return DeviceFacts::Read().brand; }},
                 {"HasPermission", Permissions::Granted},
                 {"IsAssetsFile",
                  [](const std::string& path) {
                      auto file = FindPackaged(path);
                      return file && is_regular_file(*file);
                  }},
                 {"LoadAssetsFile",
                  [](const std::string& path) -> std::optional<Bytes> {
                      auto file = FindPackaged(path);
                      auto bytes = file ? Engine::ReadFile(*file) : std::nullopt;
                      if (!bytes) return std::nullopt;
                      return Bytes{std::move(*bytes)};
                  }},
                 {"CopyAssets",
                  [](const std::string& path, const std::string& target, bool replace) {
                      auto file = FindPackaged(path);
                      if (!file) throw Engine::Error("the package has no " + path);
                      CopyPackaged(*file, target, replace);
                  }},
                 {"GetNetType", NetType},
                 {"GetIp",
                  [] {
                      auto addresses = ActiveInterface().addresses4;
                      return addresses.empty() ? std::string() : addresses.front();
                  }},
                 {"GetMac", MacText},
                 {"GetAppsTimeInfo", AppsTimes},
             });
}

}  // namespace Java
