#include "bindings/modules.h"
#include "kit/net/net_client_mgr.h"

namespace Bindings {

using namespace BKPublic;

void BindXB(const Lua::Module& module) {
    module.Class<XB::XBInterfaceMgr, Singleton<XB::XBInterfaceMgr>>("XBInterfaceMgr")
        .Method<&XB::XBInterfaceMgr::GetNetInstance>("GetNetInstance")
        .New();
}

}  // namespace Bindings
