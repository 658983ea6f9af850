/*
 * Registers the network manager as a component class of the engine.
 */
#include "game/net/network_mgr.h"

namespace SetUp {

void game_net() { Engine::ComponentClass::Register<DAvevorizi::NetworkMgr>(); }

}  // namespace SetUp
