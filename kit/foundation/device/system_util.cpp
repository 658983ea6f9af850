#include "kit/foundation/device/system_util.h"

#include "engine/base/log.h"
#include "native/bridge/java.h"

namespace BKPublic::SystemUtil {
namespace {

Java::Object utilClass;

template <class R = void>
R Ask(std::string_view method, const auto&... arguments) {
    Native::Install();
    return utilClass.Call<R>(method, arguments...);
}

}  // namespace

void Native::Install() {
    if (utilClass) return;
    auto found = Java::Class("com.brasko.systemutil.Util");
    found.Call("init", Java::CurrentActivity());
    utilClass = found;
}

void Native::Uninstall() {
    if (auto found = std::exchange(utilClass, {})) found.Call("release");
}

std::string Native::GetCurrentLanguage() { return Ask<std::string>("getCurrentLanguage"); }
void Native::IntentUrl(const std::string& url) { Ask("IntentURL", url); }
bool Native::IsTablet() { return Ask<bool>("isTablet"); }

std::int64_t Native::GetAvailMemory() { return Ask<std::int64_t>("getAvailMemory"); }
std::int64_t Native::GetTotalMemory() { return Ask<std::int64_t>("getTotalMemory"); }
std::int64_t Native::GetUsedMemory() { return Ask<std::int64_t>("getUsedMemory"); }
std::int64_t Native::GetAvailableInternalMemorySize() {
    return Ask<std::int64_t>("getAvailableInternalMemorySize");
}
std::int64_t Native::GetTotalInternalMemorySize() { return Ask<std::int64_t>("getTotalInternalMemorySize"); }
std::int64_t Native::GetAvailableExternalMemorySize() {
    return Ask<std::int64_t>("getAvailableExternalMemorySize");
}
std::int64_t Native::GetTotalExternalMemorySize() { return Ask<std::int64_t>("getTotalExternalMemorySize"); }

bool Native::IsEnableInternet() { return Ask<bool>("isEnableInternet"); }
bool Native::IsEnableWIFI() { return Ask<bool>("isEnableWIFI"); }
std::string Native::GetWifiIPAddress() { return Ask<std::string>("getWifiIPAddress"); }

bool Native::CheckIsAppInstalled(const std::string& packageName) {
    return Ask<bool>("checkIsAppInstalled", packageName);
}
void Native::JumpToApp(const std::string& packName, const std::string& extraData) {
    Ask("jumpToApp", packName, extraData);
}

void Native::OpenApk(const std::string&) { Engine::Log::Info("由于应用上架的限制，此安装apk的接口不再提供"); }
void Native::InstallApk(const std::string& path) { OpenApk(path); }

}  // namespace BKPublic::SystemUtil
