#include "frame/update/ab_repairer.h"

#include "frame/packs/resource_mgr.h"
#include "frame/update/network_checker.h"
#include "frame/update/updater_helper.h"

namespace DAvevorizi {

void ABRepairer::AddToQueue(const std::string& fileName, const FileRepaired& callback) {
    if (!CheckRepeat(fileName)) _queue.push_back(std::make_shared<ABDownloader>(fileName, callback));
}

bool ABRepairer::CheckRepeat(const std::string& fileName) const {
    auto named = [&](const auto& job) { return job->Name() == fileName; };
    return (_current && named(_current)) || std::ranges::any_of(_queue, named);
}

bool ABRepairer::Valid() const {
    return NetworkChecker::CheckConnection() && !_queue.empty() && !UpdaterHelper::rootPatchUrl.empty() &&
           UpdaterHelper::patchIni && !ResourceMgr::Instance()->AssetsPath().empty();
}

Engine::Routine ABRepairer::Repair() {
    for (;; co_await Engine::RealSeconds(1)) {
        if (_current && _current->Complete()) {
            auto finished = std::exchange(_current, nullptr);
            if (finished->IsError()) {
                Log::Error("[Repair] Download " + finished->Name() + " failed. " + finished->Error());
                _queue.push_back(finished);
            }
        }
        if (_current || !Valid()) continue;
        _current = _queue.front();
        _queue.pop_front();
        StartRoutine(_current->Start());
    }
}

}  // namespace DAvevorizi
