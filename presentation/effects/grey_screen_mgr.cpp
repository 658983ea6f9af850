/*
 * Carries one status number from the cache to the picture. UseCacheToSetGrey loads it, drops it
 * when CompareTime finds it too old, and ends in SetGreyScreen, which gives it to the GreyScreen
 * in tempobj. Later calls of SetGreyScreen show whatever status GreyScreenCache holds by then.
 */
#include "presentation/effects/grey_screen_mgr.h"

#include "engine/base/clock.h"
#include "engine/base/text.h"
#include "kit/foundation/files/config_helper.h"
#include "kit/foundation/files/file_system_manager.h"

namespace BKPublic {

using Keychain::Utils::ConfigHelper;

// SceneCamera must be set already.
void GreyScreenMgr::AddGreyShader() {
    tempobj = SceneCamera->Owner().Add<GreyScreen>();
    CreateSaveFile();
}

void GreyScreenMgr::SetGreyScreen() {
    if (tempobj) tempobj->SetGreyAmount(static_cast<float>(IgreyStatus()));
}

void GreyScreenMgr::UseCacheToSetGrey() {
    auto status = Engine::ParseNumber<int>(GreyScreenCache::Load("GreyStatus").value_or(""));
    if (!status) log_.Info("未获取到本地缓存的灰屏状态");
    // The status was read above, before CompareTime may overwrite it. Too old, missing or
    // unreadable, it ends as 0.
    SetIgreyStatus(CompareTime() ? 0 : status.value_or(0));
    log_.Info("当前灰屏状态：" + std::to_string(IgreyStatus()));
    SetGreyScreen();
}

// More than a question: when the answer is true, the stored time and status have been reset.
bool GreyScreenMgr::CompareTime() {
    auto since = Engine::ParseNumber<std::int64_t>(GreyScreenCache::Load("GreyTime").value_or(""));
    // Without a readable time nothing expires. With the limit at 259200, an age of 259199 seconds
    // still counts and 259200 is too old.
    if (!since || Engine::Clock::UnixSeconds() - *since < ilimitTime) return false;
    GreyScreenCache::Save("GreyTime", "");
    // Or the start after this one would find no time and be grey again.
    GreyScreenCache::Save("GreyStatus", "0");
    return true;
}

void GreyScreenMgr::CreateSaveFile() {
    auto files = FileSystemManager::Instance()->fileLoader;
    constexpr auto file = "PubData/greyscreen/greyscreen.ini";
    if (!files->FileExists(file, ReadMode::CheckALL)) files->CreateFile(file);
}

std::optional<std::string> GreyScreenMgr::LoadData(const std::string& filePath, const std::string& section,
                                                   const std::string& key) const {
    try {
        return ConfigHelper::LoadData(filePath, section, key);
    } catch (const std::exception&) {
        return std::nullopt;  // There is no such file.
    }
}

void GreyScreenMgr::SaveData(const std::string& filePath, const std::string& section, const std::string& key,
                             const std::string& value) {
    if (!std::filesystem::exists(filePath)) Engine::ReplaceFile(filePath, "");
    ConfigHelper::SaveData(filePath, section, key, value);
}

}  // namespace BKPublic
