#include "kit/foundation/files/pub_file_loader.h"

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/device/application.h"

namespace BKPublic {

PubFileLoader::Bytes PubFileLoader::LoadBytes(const std::string& strFile) {
    using Engine::Application;
    if (FunLoadFile) return FunLoadFile(strFile);
    std::string path = Application::PersistentFolder().string() + "/" + RelateUpate + "/" + strFile;
    if (!std::filesystem::exists(path))
        path = Application::PackagedLocation() + "/" + RelateStream + "/" + strFile;
    auto file = Application::FileOf(path);
    auto bytes = file ? Engine::ReadFile(*file) : std::nullopt;
    if (!bytes) Engine::Log::Error("ReadByWww :" + path + " error = the file can't be read");
    return bytes && FunDecrypt ? FunDecrypt(path, *bytes) : bytes;
}

std::vector<std::string> PubFileLoader::LoadLines(const std::string& strFile) {
    std::string text = LoadBytes(strFile).value_or("");
    if (text.empty()) return {};
    return Engine::Split(Engine::ReplaceAll(std::move(text), "\r\n", "\n"), "\n");
}

}  // namespace BKPublic
