#include "kit/net/grey_screen_cache.h"

#include "engine/base/log.h"
#include "engine/device/application.h"
#include "kit/foundation/files/config_helper.h"

namespace BKPublic {
namespace {

using Keychain::Utils::ConfigHelper;

constexpr auto section = "GreyScreenData";

}  // namespace

Engine::Path GreyScreenCache::File() {
    return Engine::Application::PersistentFolder() / "PubData/greyscreen/greyscreen.ini";
}

std::optional<std::string> GreyScreenCache::Load(const std::string& key) {
    return exists(File()) ? ConfigHelper::LoadData(File(), section, key) : std::nullopt;
}

// On a full disk the screen still turns grey, if only until the next start.
void GreyScreenCache::Save(const std::string& key, const std::string& value) {
    try {
        if (!exists(File())) Engine::ReplaceFile(File(), "");
        ConfigHelper::SaveData(File(), section, key, value);
    } catch (const std::exception& error) {
        Engine::Log::Error(error.what());
    }
}

}  // namespace BKPublic
