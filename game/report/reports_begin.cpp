#include "game/report/reports_begin.h"

#include "engine/base/log.h"
#include "engine/base/worker.h"
#include "kit/foundation/log/log_controller.h"
#include "kit/report/analytics/bd_caching_data.h"

namespace DAvevorizi {

namespace {

// The studio may ask for the last days on which somebody played.
void DeleteOldLogs() {
    constexpr int days = 90, files = 30;
    Engine::Worker::Run([logs = *BKPublic::LogController::Instance()] {
        try {
            logs.CleanLog(days, files);
        } catch (const std::exception& error) {
            Engine::Log::Warning(std::string("old logs can't be deleted: ") + error.what());
        }
    });
}

}  // namespace

void BeginReports() {
    DeleteOldLogs();
    auto kept = BKPublic::GamePlatform::BdCachingData::Instance();
    kept->OpenCacheData = true;
    kept->MaxCachingCount = 1000;
    try {
        kept->SendCachingData();
    } catch (const std::exception& error) {  // Scripts that don't tell their network still play.
        Engine::Log::Exception(error);
    }
}

}  // namespace DAvevorizi
