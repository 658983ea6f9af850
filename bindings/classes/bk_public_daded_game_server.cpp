#include "bindings/account_records.h"
#include "bindings/modules.h"
#include "kit/account/ql_account_system.h"

namespace Bindings::Classes {

using BKPublic::DaDed::Vessel::GameServer::GameServerFactory;

void bk_public_daded_game_server(const Lua::Module& global) {
    const Lua::Module module(global, "BKPublic.DaDed.Vessel.GameServer");
    module.Class<GameServerFactory>("GameServerFactory")
        .Method<&GameServerFactory::CreateGameServer>("CreateGameServer")
        .Variable<&GameServerFactory::GameServer>("GameServer");
    module.Class<BKPublic::DaDed::Vessel::GameServer::XelborServer>("XelborServer");
}

}  // namespace Bindings::Classes
