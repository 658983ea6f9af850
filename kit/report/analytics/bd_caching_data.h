#pragma once

#include <set>
#include <string>

#include "engine/base/files.h"
#include "kit/foundation/singleton.h"

namespace BKPublic::GamePlatform {

// Keeps events that no collector took, enciphered as they were, until one does.
class BdCachingData : public Singleton<BdCachingData> {
public:
    bool OpenCacheData = false;        // Else they are lost.
    std::size_t MaxCachingCount = 10;  // Of several events each; the newest stay.

    void CachingBdDataToFile(const std::string& data);
    void SendCachingData();

private:
    std::set<Engine::Path> underWay_;
};

}  // namespace BKPublic::GamePlatform
