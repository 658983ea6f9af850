#include "kit/report/analytics/bd_caching_data.h"

#include <algorithm>
#include <cstring>
#include <fstream>

#include "engine/base/clock.h"
#include "engine/base/text.h"
#include "engine/device/application.h"
#include "kit/foundation/log/pub_log.h"
#include "kit/report/analytics/bd_confirm_send_mng.h"
#include "kit/report/analytics/big_data_statistics.h"

namespace BKPublic::GamePlatform {
namespace {

const PubLog cacheLog("bigdatastatistics");

constexpr std::string_view beginning = "BdData_", refused = ".refused";

Engine::Path CacheFolder() { return Engine::Application::PersistentFolder() / "BdCachingData"; }

// Since 1601, in steps of 100 nanoseconds.
std::int64_t FileTime() {
    constexpr std::int64_t until1970 = 116'444'736'000'000'000;
    auto since1970 = Engine::Clock::Now().time_since_epoch();
    return until1970 + std::chrono::duration_cast<std::chrono::nanoseconds>(since1970).count() / 100;
}

// In their names is the time, always with as many digits: so they are in its order.
std::vector<Engine::Path> FilesWith(std::string_view extension) {
    std::vector<Engine::Path> files;
    std::error_code none;
    for (const auto& entry : std::filesystem::directory_iterator(CacheFolder(), none))
        if (entry.path().extension() == extension && entry.path().filename().string().starts_with(beginning))
            files.push_back(entry.path());
    std::ranges::sort(files);
    return files;
}

}  // namespace

std::vector<Engine::Path> BdCachingData::CacheFiles() { return FilesWith(""); }
std::vector<Engine::Path> BdCachingData::RefusedFiles() { return FilesWith(refused); }

Engine::Path BdCachingData::MarkRefused(const Engine::Path& file) {
    Engine::Path marked = file;
    std::error_code failed;
    std::filesystem::rename(file, marked.replace_extension(refused), failed);
    return failed ? file : marked;
}

void BdCachingData::Init() {
    auto files = CacheFiles();
    if (files.empty()) return;
    std::string newest = files.back().filename();
    last_ = Engine::ParseNumber<std::int64_t>(newest.substr(beginning.size())).value_or(0);
}

Engine::Path BdCachingData::CachingBdDataToFile(const std::string& data) {
    last_ = std::max(last_ + 1, FileTime());
    Engine::Path file = CacheFolder() / (std::string(beginning) + std::to_string(last_));
    std::error_code ignored;
    std::filesystem::create_directory(CacheFolder(), ignored);
    // No frame waits until the disk has it. A power cut may take the last events.
    if (std::ofstream written(file, std::ios::binary); !(written << data).flush()) {
        cacheLog.Warning("an event can't be kept: {0}", std::strerror(errno));
        std::filesystem::remove(file, ignored);
        return {};
    }
    cacheLog.Info("埋点数据{0}已缓存", last_);
    return file;
}

void BdCachingData::SendCachingData() {
    if (!exists(CacheFolder())) return cacheLog.Info("no caching data");
    auto kept = CacheFiles().size();
    BdConfirmSendMng::Instance()->m_url = BigDataStatistics::Instance()->BigdataUrl();
    if (kept) cacheLog.Info("缓存埋点数据发送完毕,共{0}条", kept);
}

}  // namespace BKPublic::GamePlatform
