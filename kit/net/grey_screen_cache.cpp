#include "kit/net/grey_screen_cache.h"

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

void GreyScreenCache::Save(const std::string& key, const std::string& value) {
    if (!exists(File())) Engine::ReplaceFile(File(), "");
    ConfigHelper::SaveData(File(), section, key, value);
}

}  // namespace BKPublic
