#include "bindings/modules.h"
#include "kit/net/net_client_mgr.h"

namespace Bindings::Classes {

using namespace BKPublic;

void bk_public_xb(const Lua::Module& global) {
    const Lua::Module module(global, "BKPublic.XB");
    module.Class<XB::XBInterfaceMgr, Singleton<XB::XBInterfaceMgr>>("XBInterfaceMgr")
        .Method<&XB::XBInterfaceMgr::GetNetInstance>("GetNetInstance")
        .New();
}

}  // namespace Bindings::Classes
