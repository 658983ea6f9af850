#include "kit/net/grey_screen_cache.h"

#include "engine/device/application.h"
#include "kit/foundation/ini_file.h"

namespace BKPublic {
namespace {

constexpr auto section = "GreyScreenData";

IniFile Read() {
    IniFile file;
    if (exists(GreyScreenCache::File())) file.Load(GreyScreenCache::File());
    return file;
}

}  // namespace

Engine::Path GreyScreenCache::File() {
    return Engine::Application::PersistentFolder() / "PubData/greyscreen/greyscreen.ini";
}

std::optional<std::string> GreyScreenCache::Load(const std::string& key) {
    return Read()[section][key].Value;
}

void GreyScreenCache::Save(const std::string& key, const std::string& value) {
    IniFile file = Read();
    file[section].Set(key, value);
    file.Save(File());
}

}  // namespace BKPublic
