#include "kit/foundation/device/native_help.h"

#include "native/bridge/java.h"

namespace BKPublic {
namespace {

template <class R = void>
R Ask(std::string_view method, const auto&... arguments) {
    return Java::CallStatic<R>("com.brasko.nativehelp.NativeHelp", method, arguments...);
}

}  // namespace

std::string NativeHelp::GetAndroidID() { return Ask<std::string>("GetAndroidID"); }
std::string NativeHelp::GetBuildVersion() { return Ask<std::string>("GetBuildVersion"); }
std::string NativeHelp::GetLC() { return Ask<std::string>("GetLC"); }
std::string NativeHelp::GetSystemModel() { return Ask<std::string>("GetSystemModel"); }
std::string NativeHelp::GetDeviceBrand() { return Ask<std::string>("GetDeviceBrand"); }
bool NativeHelp::HasPermission(const std::string& strPermission) {
    return Ask<bool>("HasPermission", strPermission);
}

std::string NativeHelp::GetNetType() { return Ask<std::string>("GetNetType"); }
std::string NativeHelp::GetIp() { return Ask<std::string>("GetIp"); }
std::string NativeHelp::GetMac() { return Ask<std::string>("GetMac"); }
std::string NativeHelp::GetAppsTimeInfo() { return Ask<std::string>("GetAppsTimeInfo"); }

bool NativeHelp::IsStreamingAssetsExists(const std::string& path) {
    return Ask<bool>("IsAssetsFile", ParsePath(path));
}
std::optional<std::string> NativeHelp::LoadStreamingAssetsFile(const std::string& path) {
    auto bytes = Ask<std::optional<Java::Bytes>>("LoadAssetsFile", ParsePath(path));
    return bytes ? std::optional(std::move(bytes->data)) : std::nullopt;
}
void NativeHelp::CopyStreamingAssetsTo(const std::string& path, const std::string& targetPath,
                                       bool bReplace) {
    Ask("CopyAssets", ParsePath(path), targetPath, bReplace);
}

std::string NativeHelp::ParsePath(const std::string& strPath) {
    for (std::string_view assets : {"!assets/", "!/assets/"})
        if (auto found = strPath.find(assets); found != strPath.npos)
            return strPath.substr(found + assets.size());
    return strPath;
}

}  // namespace BKPublic
