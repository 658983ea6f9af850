#include "kit/foundation/ql_logic.h"

#include "kit/foundation/log/log_service.h"
#include "kit/foundation/pub_interface.h"

namespace BKPublic::QLPush {

const Engine::SettingsGroup<LogService> logService("logService");

namespace {

IPubInterface& Game() { return *PubInterfaceMgr::Instance()->GetPubInterface(); }

}  // namespace

std::string Logic::GetQLPushUrl() const {
    return (Game().IsInnerNet() ? logService->innerPush : logService->push) + "/api/game/logpush";
}

std::optional<std::string> Logic::GetQLUploadUrl() {
    const auto& urls = Game().IsInnerNet()   ? logService->innerUpload
                       : Game().IsOverseas() ? logService->overseaUpload
                                             : logService->upload;
    if (col < std::ssize(urls)) return urls[col] + "/api/game/gameuploadfile";
    col = 0;
    return std::nullopt;
}

std::string Logic::GetQLToken() const {
    return Game().IsInnerNet() ? logService->innerToken : logService->token;
}

std::string Logic::GetNetName() const { return Game().IsInnerNet() ? "内网" : "外网"; }

}  // namespace BKPublic::QLPush
