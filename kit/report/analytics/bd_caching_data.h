#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/files.h"
#include "kit/foundation/singleton.h"

namespace BKPublic::GamePlatform {

// Keeps events on the phone, enciphered as they were, until a collector has taken them.
class BdCachingData : public Singleton<BdCachingData> {
public:
    bool OpenCacheData = false;        // Else what no collector takes is lost.
    std::size_t MaxCachingCount = 10;  // The newest stay.

    void Init() override;
    static std::vector<Engine::Path> CacheFiles();              // The oldest first,
    static std::vector<Engine::Path> RefusedFiles();            // and those that the collector doesn't like.
    Engine::Path CachingBdDataToFile(const std::string& data);  // Empty when there is no room.
    static Engine::Path MarkRefused(const Engine::Path& file);  // Gives its new name.
    static void SendCachingData();                              // Those that earlier runs left.

private:
    std::int64_t last_ = 0;  // Runs ahead of the clock, so that names keep the order of events.
};

}  // namespace BKPublic::GamePlatform
