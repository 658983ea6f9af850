/*
 * Fetches the update ini until one names the very address it came from, and then hands its review
 * version to VersionManager. Retry() counts and starts an attempt; BeginRepair() calls it again
 * after a failure, with the next address already chosen.
 */
#include "frame/update/review_repairer.h"

#include "engine/base/log.h"
#include "engine/net/web_request.h"
#include "frame/update/version_manager.h"

using DAvevorizi::BKUpdateIni;

namespace {

constexpr int tryTimeLimit = 15;

}  // namespace

void ReviewRepairer::Retry() {
    _repairing = ++tryTimes <= tryTimeLimit;
    if (_repairing) StartRoutine(BeginRepair());
}

Engine::Routine ReviewRepairer::BeginRepair() {
    co_await Engine::NextFrame();
    remoteIniUrl = BKUpdateIni::FindRemoteIniUrl(remoteIniUrl);
    Engine::Log::Info("RemoteIniUrl:" + remoteIniUrl);
    auto request = Engine::WebRequest::Get(remoteIniUrl);
    request.SetTimeout(5);
    co_await request.Send();

    BKUpdateIni remote;
    if (!request.Failed()) remote.LoadText(request.Bytes());
    const std::string url = remote.GetRemoteIniUrl();  // Empty in what only looks like an answer.
    if (BKUpdateIni::IsWebAddress(url) && url == remoteIniUrl) {
        VersionManager::Instance()->SetReviewVersion(remote.GetReviewVersion());
        _repairing = false;
        _repairDone = true;
        BKUpdateIni::UpdateRemoteIniUrl(url);
        co_return;
    }
    // An ini that names another web address sends the next attempt there, so a move costs one of
    // the 15.
    remoteIniUrl = BKUpdateIni::IsWebAddress(url) ? url : BKUpdateIni::KnownUrlAfter(remoteIniUrl);
    Retry();
}
