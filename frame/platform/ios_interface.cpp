/*
 * Answers from the files inside the app package. Packaged turns a name into a path or throws, and
 * the three methods catch that: HasAsset quietly, the other two with a log line.
 */
#include "frame/platform/ios_interface.h"

#include "engine/device/application.h"
#include "frame/base/log.h"

namespace DAvevorizi {
namespace {

// Throws when the package has no such file.
Engine::Path Packaged(const std::string& name) {
    auto file = Engine::Application::FileOf(Engine::Application::PackagedLocation() + '/' + name);
    // A directory of that name counts as missing, too.
    if (!file || !std::filesystem::is_regular_file(*file)) throw Engine::Error("there is no file " + name);
    return *file;
}

}  // namespace

bool IOSInterface::HasAsset(const std::string& assetName) {
    try {
        return !Packaged(assetName).empty();
    } catch (const Engine::Error&) {
        return false;
    }
}

bool IOSInterface::MoveAsset(const std::string& desPath, const std::string& assetName) {
    try {
        // Without further options copy_file refuses an existing destination, so copying twice to
        // the same desPath gives false the second time.
        std::filesystem::copy_file(Packaged(assetName), desPath);
        return true;
    } catch (const std::exception& error) {
        Log::Error("Move asset failed: " + std::string(error.what()));
        return false;
    }
}

std::string IOSInterface::GetChannelId() {
    try {
        return Engine::ReadFile(Packaged("copy_res/ini/tg.id")).value();
    } catch (const std::exception& error) {
        Log::Error("Get Channel ID Failed: " + std::string(error.what()));
        return "";
    }
}

}  // namespace DAvevorizi
