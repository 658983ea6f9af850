/*
 * Creates the shared interface and holds the default answers. A derived class keeps those it does
 * not override, as IOSInterface does for GetExPackName.
 */
#include "frame/platform/native_interface.h"

#include "engine/device/clipboard.h"
#include "frame/platform/android_interface.h"

namespace DAvevorizi {

std::shared_ptr<NativeInterface> NativeInterface::Instance() {
    static std::shared_ptr<NativeInterface> _instance;
    // Built at the first call. When the constructor throws, the pointer stays empty and the next
    // call tries again.
    if (!_instance) _instance = std::make_shared<AndroidInterface>();
    return _instance;
}

bool NativeInterface::HasAsset(const std::string&) { return false; }
bool NativeInterface::MoveAsset(const std::string&, const std::string&) { return false; }
void NativeInterface::SavePhoto(const std::string&) {}
bool NativeInterface::CopyTextToClipBoard(const std::string& text) {
    // The one default that does something: the engine's own clipboard takes the text.
    Engine::Clipboard::SetText(text);
    return true;
}
void NativeInterface::AutoInstall(const std::string&) {}
std::string NativeInterface::GetExPackName() { return ""; }
std::string NativeInterface::GetBuildVersion() { return ""; }
std::string NativeInterface::GetLanguageAndCountry() { return ""; }
std::string NativeInterface::GetChannelId() { return ""; }
std::string NativeInterface::GetImei() { return ""; }
std::string NativeInterface::GetAndroidID() { return ""; }

}  // namespace DAvevorizi
