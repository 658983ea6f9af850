#include "kit/foundation/ql_logic.h"

#include "engine/base/settings.h"
#include "kit/foundation/pub_interface.h"

namespace BKPublic::QLPush {
namespace {

using Engine::Settings;

IPubInterface& Game() { return *PubInterfaceMgr::Instance()->GetPubInterface(); }

}  // namespace

std::string Logic::GetQLPushUrl() const {
    return Settings::Text(Game().IsInnerNet() ? "logService.innerPush" : "logService.push") +
           "/api/game/logpush";
}

std::optional<std::string> Logic::GetQLUploadUrl() {
    const auto& urls = Settings::Get(Game().IsInnerNet()   ? "logService.innerUpload"
                                     : Game().IsOverseas() ? "logService.overseaUpload"
                                                           : "logService.upload")
                           .Items();
    if (col < std::ssize(urls)) return urls[col].ToText() + "/api/game/gameuploadfile";
    col = 0;
    return std::nullopt;
}

std::string Logic::GetQLToken() const {
    return Settings::Text(Game().IsInnerNet() ? "logService.innerToken" : "logService.token");
}

std::string Logic::GetNetName() const { return Game().IsInnerNet() ? "内网" : "外网"; }

}  // namespace BKPublic::QLPush
