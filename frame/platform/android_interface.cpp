/*
 * Passes requests to a Java helper object, jo, that is built once with the interface, and to the
 * kit for the language, channel and device ids. Calls through jo catch Java::BridgeError and log
 * it; the caller then gets false or an empty text, except that SavePhoto throws and AutoInstall
 * just returns.
 */
#include "frame/platform/android_interface.h"

#include "engine/device/application.h"
#include "frame/base/log.h"
#include "kit/foundation/device/native_help.h"
#include "kit/foundation/pub_core.h"

namespace DAvevorizi {

// No try here, unlike in the methods that use jo: an error while creating the object reaches
// whoever constructs the interface.
AndroidInterface::AndroidInterface() : jo(Java::NewObject("com.brasko.tools.Tools")) {}

bool AndroidInterface::HasAsset(const std::string& assetName) {
    try {
        return jo.Call<bool>("hasAsset", assetName);
    } catch (const Java::BridgeError& error) {
        Log::Error("Search asset Exception: {0}", error.what());
        return false;
    }
}

bool AndroidInterface::MoveAsset(const std::string& desPath, const std::string& assetName) {
    try {
        // The phone answers with a description of the problem, so an empty text means success. It
        // takes the asset first and the destination second, the reverse of this method's
        // parameters.
        std::string problem = jo.Call<std::string>("copyAssetTo", assetName, desPath);
        if (!problem.empty()) Log::Error("Move android assets failed: {0}", problem);
        return problem.empty();
    } catch (const Java::BridgeError& error) {
        Log::Error("Move android assets Exception: {0}", error.what());
        return false;
    }
}

void AndroidInterface::SavePhoto(const std::string& path) {
    try {
        jo.Call("addPhoto", path);
    } catch (const Java::BridgeError& error) {
        Log::Error("Add Photo apk Exception: {0}", error.what());
        // Callers see Engine::Error, and not the bridge's own type.
        throw Engine::Error(error.what());
    }
}

bool AndroidInterface::CopyTextToClipBoard(const std::string& text) {
    try {
        return jo.Call<bool>("copyTextToClipboard", text);
    } catch (const Java::BridgeError& error) {
        Log::Error("Copy Text To Clipboard Failed: {0}", error.what());
        return false;
    }
}

void AndroidInterface::AutoInstall(const std::string& path) {
    try {
        jo.Call("autoInstallApk", path);
    } catch (const Java::BridgeError& error) {
        Log::Error("Install apk Exception: {0}", error.what());
    }
}

std::string AndroidInterface::GetExPackName() {
    // With version code 57 the name starts with main.57. and goes on with the application's
    // identifier.
    return Engine::Format("main.{0}.{1}.obb", GetBuildVersion(), Engine::Application::Identifier());
}

std::string AndroidInterface::GetBuildVersion() {
    try {
        return std::to_string(jo.Call<int>("getVersionCode"));
    } catch (const Java::BridgeError& error) {
        Log::Error("Get version code failed: {0}", error.what());
        return "";
    }
}

std::string AndroidInterface::GetLanguageAndCountry() { return BKPublic::NativeHelp::GetLC(); }
std::string AndroidInterface::GetChannelId() { return BKPublic::PubCore::Instance()->GetChanelID(); }
std::string AndroidInterface::GetImei() { return BKPublic::NativeHelp::GetImei(); }
std::string AndroidInterface::GetAndroidID() { return BKPublic::NativeHelp::GetAndroidID(); }

}  // namespace DAvevorizi
