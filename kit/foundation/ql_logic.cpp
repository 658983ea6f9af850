/*
 * Builds the log service's addresses and token from one settings group, choosing by the network
 * flags of the game's installed interface. The flags are asked on every call and nothing is kept
 * here.
 */
#include "kit/foundation/ql_logic.h"

#include "kit/foundation/log/log_service.h"
#include "kit/foundation/pub_interface.h"

namespace BKPublic::QLPush {

const Engine::SettingsGroup<LogService> logService("logService");

namespace {

// The interface has to be installed through SetPubInterface before a method here runs.
IPubInterface& Game() { return *PubInterfaceMgr::Instance()->GetPubInterface(); }

}  // namespace

std::string Logic::GetQLPushUrl() const {
    return (Game().IsInnerNet() ? logService->innerPush : logService->push) + "/api/game/logpush";
}

std::optional<std::string> Logic::GetQLUploadUrl(std::size_t attempt) const {
    // The inner network wins when both flags are set.
    const auto& urls = Game().IsInnerNet()   ? logService->innerUpload
                       : Game().IsOverseas() ? logService->overseaUpload
                                             : logService->upload;
    // Counts from 0: with two addresses, 0 and 1 give one and 2 gives nothing.
    if (attempt >= urls.size()) return std::nullopt;
    return urls[attempt] + "/api/game/gameuploadfile";
}

std::string Logic::GetQLToken() const {
    return Game().IsInnerNet() ? logService->innerToken : logService->token;
}

std::string Logic::GetNetName() const { return Game().IsInnerNet() ? "内网" : "外网"; }

}  // namespace BKPublic::QLPush
