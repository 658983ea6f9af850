#include "kit/report/analytics/bd_caching_data.h"

#include "engine/base/clock.h"
#include "engine/device/application.h"
#include "kit/foundation/log/pub_log.h"
#include "kit/report/analytics/big_data_statistics.h"

namespace BKPublic::GamePlatform {
namespace {

const PubLog cacheLog("bigdatastatistics");

Engine::Path CacheFolder() { return Engine::Application::PersistentFolder() / "BdCachingData"; }

// In their names is the time, always with as many digits: so they are in its order.
std::set<Engine::Path> CacheFiles() {
    std::set<Engine::Path> files;
    std::error_code none;
    for (const auto& entry : std::filesystem::directory_iterator(CacheFolder(), none))
        if (entry.path().extension().empty()) files.insert(entry.path());
    return files;
}

// Since 1601, in steps of 100 nanoseconds.
std::int64_t FileTime() {
    constexpr std::int64_t until1970 = 116'444'736'000'000'000;
    auto since1970 = Engine::Clock::Now().time_since_epoch();
    return until1970 + std::chrono::duration_cast<std::chrono::nanoseconds>(since1970).count() / 100;
}

}  // namespace

void BdCachingData::CachingBdDataToFile(const std::string& data) {
    std::int64_t time = FileTime();
    auto file = [&] { return CacheFolder() / ("BdData_" + std::to_string(time)); };
    while (exists(file())) ++time;
    try {
        Engine::ReplaceFile(file(), data);
    } catch (const Engine::Error& full) {
        return cacheLog.Warning("an event is lost: {0}", full.what());
    }
    cacheLog.Info("埋点数据{0}已缓存", time);

    auto files = CacheFiles();
    for (std::error_code gone; files.size() > MaxCachingCount; files.erase(files.begin()))
        std::filesystem::remove(*files.begin(), gone);
}

void BdCachingData::SendCachingData() {
    if (!exists(CacheFolder())) return cacheLog.Info("no caching data");
    int sent = 0;
    for (const Engine::Path& file : CacheFiles()) {
        auto data = Engine::ReadFile(file);
        if (!data || !underWay_.insert(file).second) continue;
        ++sent;
        BigDataStatistics::Instance()->Post(*data, [file](bool success) {
            Instance()->underWay_.erase(file);
            std::error_code gone;
            if (success) std::filesystem::remove(file, gone);
        });
    }
    if (sent) cacheLog.Info("缓存埋点数据发送完毕,共{0}条", sent);
}

}  // namespace BKPublic::GamePlatform
