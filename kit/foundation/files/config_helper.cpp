#include "kit/foundation/files/config_helper.h"

#include "kit/foundation/files/ini_file.h"

namespace BKPublic::Keychain::Utils {

void ConfigHelper::SaveData(const Engine::Path& filePath, const std::string& section, const std::string& key,
                            const std::string& value) {
    IniFile document;
    document.Load(filePath);
    if (document.Count() == 0 && std::filesystem::file_size(filePath) > 0)
        std::filesystem::rename(filePath, filePath.string() + ".damaged");
    document[section].Set(key, value);
    document.Save(filePath);
}

std::optional<std::string> ConfigHelper::LoadData(const Engine::Path& filePath, const std::string& section,
                                                  const std::string& key) {
    IniFile document;
    document.Load(filePath);
    return document[section][key].Value;
}

}  // namespace BKPublic::Keychain::Utils
