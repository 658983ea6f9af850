#include "game/net/network_mgr.h"
#include "game/purchase/iap_mgr.h"

namespace SetUp {

void game_purchase() { DAvevorizi::NetworkMgr::connectionReplaced = &DAvevorizi::IAPMgr::SetNetObj; }

}  // namespace SetUp
