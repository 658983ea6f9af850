/*
 * Works through a queue of downloads, one at a time. AddToQueue adds a job; Repair looks about
 * once a second, takes a job that is due into _current and starts it; Judge drops it or queues it
 * again once it is complete.
 */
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
    // The wait stands in the loop header, so each continue passes through it, too.
    for (;; co_await Engine::RealSeconds(1)) {
        if (_current && _current->Complete()) Judge(std::exchange(_current, nullptr));
        if (_current || !Valid()) continue;
        // A job still resting after a failure is skipped and does not hold up those behind it.
        auto next = std::ranges::find_if(_queue, [](const auto& job) { return job->Due(); });
        if (next == _queue.end()) continue;
        _current = *next;
        _queue.erase(next);
        // Not awaited: the loop goes on and notices the end by Complete().
        StartRoutine(_current->Start());
    }
}

void ABRepairer::Judge(const std::shared_ptr<ABDownloader>& finished) {
    if (!finished->IsError()) return;
    Log::Error("[Repair] Download " + finished->Name() + " failed. " + finished->Error());
    if (finished->Hopeless())
        Log::Warning("[Repair] " + finished->Name() + " is left to the next start");
    else
        _queue.push_back(finished);
}

}  // namespace DAvevorizi
