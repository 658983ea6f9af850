#include "engine/device/application.h"
#include "engine/device/clipboard.h"
#include "engine/device/system_prompt.h"
#include "native/bridge/java.h"
#include "native/device/gallery.h"
#include "native/device/packaged_files.h"

namespace Java {
namespace {

// Empty when it went well.
std::string CopyOut(const std::string& asset, const std::string& target) {
    auto file = FindPackaged(asset);
    if (!file) return "the package has no " + asset;
    try {
        CopyPackaged(*file, target, true);
    } catch (const std::exception& error) {
        return error.what();
    }
    return "";
}

void AddPhoto(const std::string& path) {
    auto bytes = Engine::ReadFile(path);
    if (!bytes) throw Engine::Error("can't read " + path);
    SaveToGallery(*bytes, Engine::Application::ProductName(), Engine::Path(path).stem().string());
}

// This phone has no installer, so it only tells what would happen.
void InstallPackage(const std::string& path) {
    if (!std::filesystem::is_regular_file(path)) throw Engine::Error("there is no package " + path);
    Engine::SystemPrompt::Show({"Package installer", path, {{"OK", nullptr}}});
}

}  // namespace

void RegisterTools() {
    const std::string name = "com.brasko.tools.Tools";
    const Methods methods{
        {"hasAsset",
         [](const std::string& asset) {
             auto file = FindPackaged(asset);
             return file && is_regular_file(*file);
         }},
        {"copyAssetTo", CopyOut},
        {"addPhoto", AddPhoto},
        {"copyTextToClipboard",
         [](const std::string& text) {
             Engine::Clipboard::SetText(text);
             return true;
         }},
        {"autoInstallApk", InstallPackage},
        {"getVersionCode", Engine::Application::VersionCode},
    };
    Register(name, {{"new", [=] { return Object(name, methods); }}});
}

}  // namespace Java
