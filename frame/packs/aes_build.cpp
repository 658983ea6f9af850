#include "frame/packs/aes_build.h"

#include <vector>

#include "engine/base/text.h"
#include "engine/device/application.h"
#include "frame/packs/aes_fast.h"
#include "frame/packs/pack_settings.h"

namespace DAvevorizi {
namespace {

void Transform(const Engine::Path& folder, const SelectFile& selected, std::string_view key,
               std::string (*transform)(std::string_view, std::string_view, bool)) {
    std::vector<std::string> files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        std::string path = Engine::ReplaceAll(entry.path().string(), "\\", "/");
        if (entry.is_regular_file() && !path.ends_with(".meta") && path.find(".DS_Store") == path.npos &&
            selected(path))
            files.push_back(path);
    }
    for (const std::string& file : files) {
        auto bytes = Engine::ReadFile(file);
        if (!bytes) throw Engine::Error("can't read " + file);
        Engine::ReplaceFile(file, transform(*bytes, key, true));
    }
}

}  // namespace

void AesBuild::Encrypt(const Engine::Path& folder, const SelectFile& selected, std::string_view key) {
    Transform(folder, selected, key, AesFast::Encrypt);
}

void AesBuild::Decrypt(const Engine::Path& folder, const SelectFile& selected, std::string_view key) {
    Transform(folder, selected, key, AesFast::Decrypt);
}

bool AesBuild::NeedEncrypt(const std::string& path) { return Engine::Path(path).filename() == "test.txt"; }

void AesBuild::TestEncrypt() {
    if (auto folder = Engine::Application::FileOf(Engine::Application::PackagedLocation()))
        Encrypt(*folder, NeedEncrypt, packs->testKey);
}

}  // namespace DAvevorizi
