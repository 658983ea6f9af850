#pragma once

#include "engine/base/delegate.h"
#include "engine/scene/routine.h"
#include "frame/base/singleton.h"
#include "frame/update/package_info.h"

namespace DAvevorizi {

// Downloads into memory. A failure is logged, and what has come is handed over all the same.
class WWWDownloader : public Singleton<WWWDownloader> {
public:
    using Completed = Engine::Delegate<void(std::string bytes)>;
    using Progressed = Engine::Delegate<void(float part)>;  // 0 to 1, once a frame.

    // Either callback may be empty.
    Engine::Routine Download(std::string address, Completed onComplete, Progressed onProgress);
    Engine::Routine Download(const PackageInfo& package, Completed onComplete, Progressed onProgress) {
        return Download(package.address, std::move(onComplete), std::move(onProgress));
    }
};

}  // namespace DAvevorizi
