#include "bindings/modules.h"
#include "kit/net/net_xb_push_token.h"

namespace Bindings::Classes {

using namespace BKPublic;

void bk_public_xb_push_service(const Lua::Module& global) {
    const Lua::Module module(global, "BKPublic.XB.PushService");
    using XB::PushService::NetXBPushToken;
    module.Class<NetXBPushToken, Singleton<NetXBPushToken>>("NetXBPushToken")
        .Method<&NetXBPushToken::Init>("Init")
        .Method<&NetXBPushToken::SendToken>("SendToken")
        .New()
        .Variable<&NetXBPushToken::C2GS_GAME_PUBLIC>("C2GS_GAME_PUBLIC")
        .Variable<&NetXBPushToken::C2GS_NSCENTER>("C2GS_NSCENTER")
        .Variable<&NetXBPushToken::C2GSUpdateToken>("C2GSUpdateToken");
}

}  // namespace Bindings::Classes
