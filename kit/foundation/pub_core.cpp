#include "kit/foundation/pub_core.h"

#include <cmath>
#include <regex>

#include "engine/assets/text_asset.h"
#include "engine/base/text.h"
#include "engine/device/application.h"
#include "engine/device/device_facts.h"
#include "engine/scene/world.h"
#include "kit/foundation/device/native_help.h"
#include "kit/foundation/files/pub_ab_manager.h"
#include "kit/foundation/log/pub_log.h"
#include "native/bridge/java.h"

namespace BKPublic {
namespace {

using Engine::Application;
using Engine::DeviceFacts;
using enum Engine::Platform;

const PubLog m_Logger("baselogic");

constexpr const char* deviceInfo = "com.brasko.androidinfo.MainActivity";

// The value of a name in one of the kit's tables of chips; nothing when the table or the name is missing.
std::string FindChip(const std::string& table, const std::string& name) {
    auto asset = PubABManager::Load<Engine::TextAsset>("com.brasko.baselogic", table);
    auto names = asset ? Engine::Json::Parse(asset->Text()) : Engine::Json();
    return names ? (*names)[name].ToText() : "";
}

Java::Object ScreenShots() {
    constexpr const char* name = "com.brasko.androidpubcore.ScreenShotActivity";
    auto screenShots = Java::NewObject(name);
    Java::CallStatic(name, "Init", Java::CurrentActivity());
    return screenShots;
}

}  // namespace

std::string PubCore::GetMAC() const {
    if (!canGetPrivateInformation) return "";
    std::string address;
    for (const auto& network : Engine::NetworkInterfaces()) {
        address = Engine::ToLower(network.hardwareAddress);
        if (network.name == "en0" || address.empty()) break;
    }
    return address;
}

std::string PubCore::GetIPLocal() const {
    if (!canGetPrivateInformation) return "";
    try {
        return NativeHelp::GetIp();
    } catch (const std::exception& error) {
        m_Logger.Error(std::string("GetIP failed") + error.what());
        return "";
    }
}

std::string PubCore::GetSysVersion() const {
    std::string system = GetNativeSysVersion(), dense = Engine::WithoutSpaces(system);
    if (system.empty()) return "";
    switch (Application::Platform()) {
        case Android: {
            dense = Engine::ToLower(dense);
            constexpr std::string_view name = "androidos";
            auto start = dense.find(name), end = dense.find('/');
            if (start == dense.npos || end == dense.npos || end < start + name.size()) return dense;
            start += name.size();
            return "Android:" + FillVerNum(dense.substr(start, end - start));
        }
        case IPhone:
            return "iOS:" + FillVerNum(dense);
        case WindowsPlayer:
        case WindowsEditor: {
            auto start = dense.find('('), end = dense.find(')');
            if (start == dense.npos || end == dense.npos || end < start) return dense;
            return dense.substr(0, start) + ":" + FillVerNum(dense.substr(start + 1, end - start - 1));
        }
        default:
            return system;
    }
}

std::string PubCore::GetWindowsVersion() const {
    static const std::regex windows(R"(([Ww]indows\s\w+)\s)");
    std::string system = GetNativeSysVersion();
    std::smatch found;
    return std::regex_search(system, found, windows) ? found[1].str() : GetSysVersion();
}

std::string PubCore::GetNativeSysVersion() const {
    return GetSystemInfo([] { return DeviceFacts::Read().system; });
}

float PubCore::GetBatteryLevel() const {
    return GetSystemInfo([] { return DeviceFacts::Read().batteryLevel; });
}

int PubCore::GetBatteryStatus() const {
    return static_cast<int>(GetSystemInfo([] { return DeviceFacts::Read().batteryStatus; }));
}

std::string PubCore::GetPlatform() const {
    switch (Application::Platform()) {
        case Android:
            return "Android";
        case IPhone:
            return "IOS";
        case WindowsPlayer:
            return "PC";
        case WindowsEditor:
            return "WindowsEditor";
        case Switch:
            return "Switch";
        default:
            return "获取当前平台信息失败";
    }
}

bool PubCore::IsAndroid() const { return Application::Platform() == Android; }
bool PubCore::IsPC() const { return GetPlatform() == "PC" || GetPlatform() == "WindowsEditor"; }
bool PubCore::IsIOS() const { return Application::Platform() == IPhone; }
bool PubCore::IsSwitch() const { return Application::Platform() == Switch; }

std::string PubCore::GetNetType() const { return NativeHelp::GetNetType(); }

std::string PubCore::GetNetTypeEnumStr() const {
    std::string type = Engine::ToLower(GetNetType());
    if (type == "wifi") return "1";
    bool cellular = type.size() == 2 && type[0] >= '2' && type[0] <= '5' && type[1] == 'g';
    return cellular ? type.substr(0, 1) : "0";
}

std::string PubCore::GetChanelID() const {
    std::string file = Application::PackagedLocation() + "/copy_res/ini/tg.id";
    if (!NativeHelp::IsStreamingAssetsExists(file)) return "";
    return NativeHelp::LoadStreamingAssetsFile(file).value_or("");
}

std::string PubCore::GetAppsTimeInfo() const { return NativeHelp::GetAppsTimeInfo(); }
std::string PubCore::GetImei() const { return NativeHelp::GetImei(); }
std::string PubCore::GetAndroidID() const { return NativeHelp::GetAndroidID(); }
std::string PubCore::GetLocale() const { return NativeHelp::GetLC(); }
std::string PubCore::GetDeviceType() const { return NativeHelp::GetSystemModel(); }

std::string PubCore::GetBuild() const {
    std::string build = NativeHelp::GetBuildVersion();
    return build.empty() ? build : "Build/" + build;
}

std::string PubCore::GetSystemLanguage() const { return DeviceFacts::Read().language; }
std::string PubCore::GetEngineVersion() const { return Application::EngineVersion(); }
std::string PubCore::GetBundleIdentifier() const { return Application::Identifier(); }
std::string PubCore::GetAppWorkPath() const { return Application::PersistentFolder(); }

std::string PubCore::GetExecutablePath() const {
    auto assets = Application::FileOf(Application::PackagedLocation());
    return assets ? assets->parent_path().string() : "";
}

std::string PubCore::GetActiveScenePath() const { return Engine::World::Current().ActiveScene().name; }

float PubCore::GetAppUsedMemory(bool isPercent) const {
    double megabytes = static_cast<double>(Engine::MemoryInUse()) / 1e6;
    if (!isPercent) return static_cast<float>(megabytes);
    return static_cast<float>(std::nearbyint(megabytes / DeviceFacts::Read().memory * 1e4) / 1e4);
}

std::string PubCore::GetMemory(const void* oObj) const {
    return Engine::Format("0x{0:X}", reinterpret_cast<std::uintptr_t>(oObj));
}

void PubCore::QuitGame() const { Application::Quit(); }

int PubCore::GetVoiceValue(int iVoiceNum) const {
    Java::CallStatic(deviceInfo, "Init", Java::CurrentActivity());
    constexpr const char* methods[] = {"GetCallVoiceCurrentValue", "GetSystemVoiceCurrentValue",
                                       "GetRingVoiceCurrentValue", "GetMusicVoiceCurrentValue"};
    if (iVoiceNum < 0 || iVoiceNum >= std::ssize(methods)) return -1;
    return Java::CallStatic<int>(deviceInfo, methods[iVoiceNum]);
}

float PubCore::GetScreenBrightess() const {
    auto resolver = Java::CurrentActivity().Call<Java::Object>("getContentResolver");
    int setting =
        Java::CallStatic<int>("android.provider.Settings$System", "getInt", resolver, "screen_brightness");
    return static_cast<float>(setting) / 256;
}

std::string PubCore::GetCPUInfo() const {
    try {
        return Engine::ToLower(Java::CallStatic<std::string>("com.brasko.getcpuname.CallMain", "GetCPU",
                                                             Java::CurrentActivity()));
    } catch (const std::exception& error) {
        m_Logger.Error(std::string("RenderQuality GetCPUInfo is error exption = ") + error.what());
        return "";
    }
}

std::string PubCore::GetCPUName() const {
    std::string info = GetCPUInfo();
    if (info.empty()) {
        m_Logger.Info("GetCPUInfo null");
        return "";
    }
    auto pieces = Engine::Split(info, " ");
    std::erase(pieces, "");
    std::string last = pieces.empty() ? info : pieces.back();
    if (last.find("mt") != last.npos) {
        std::string chip = FindChip("MTKSoC", Engine::ToUpper(last));
        return chip.empty() ? last : chip;
    }
    if (info.find("qualcomm") == info.npos) return last;
    if (last == "pro" && pieces.size() > 1) last = pieces[pieces.size() - 2] + " pro";
    std::string chip = FindChip("QualcommSoC", Engine::ReplaceAll(Engine::ToUpper(last), "-", ""));
    return chip.empty() ? last : "骁龙 " + chip;
}

float PubCore::GetCPUTemperature() const {
    float value = Java::CallStatic<float>(deviceInfo, "getThermalInfo");
    m_Logger.Info("-----CPU----- " + Engine::NumberText(value));
    return value;
}

float PubCore::GetRefreshRate() const {
    return Java::CallStatic<float>(deviceInfo, "GetRefreshRate", Java::CurrentActivity());
}

std::string PubCore::GetSupportedModes() const {
    return Java::CallStatic<std::string>(deviceInfo, "GetSupportedModes", Java::CurrentActivity());
}

void PubCore::SetRefreshRate(int mode) const {
    Java::CallStatic(deviceInfo, "SetRefreshRate", Java::CurrentActivity(), mode);
}

std::string PubCore::NewGetInstallerChannel() const {
    auto channel = Java::CallStatic<std::string>(deviceInfo, "NewGetInstallerChannel");
    m_Logger.Info("渠道编号：{0}", channel);
    return channel;
}

std::vector<std::string> PubCore::GetConnectedBluetoothName() const {
    auto names = Java::CallStatic<Java::TextList>(deviceInfo, "GetBluetoothName");
    std::erase(names, "");
    return names;
}

std::string PubCore::SetScreenShot(bool isCanScreenShot) const {
    return ScreenShots().Call<std::string>("SetScreenShot", isCanScreenShot);
}

bool PubCore::GetScreenShotStatus() const { return ScreenShots().Call<bool>("GetScreenShotStatus"); }

}  // namespace BKPublic
