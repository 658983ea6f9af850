#include "game/report/reports_begin.h"

#include "engine/base/log.h"
#include "kit/report/analytics/bd_caching_data.h"

namespace DAvevorizi {

void BeginReports() {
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
