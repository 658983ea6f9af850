#include "bindings/modules.h"
#include "game/report/bugly_mgr.h"

namespace Bindings::Classes {

void crashes(const Lua::Module& global) {
    using DAvevorizi::BuglyMgr;
    Lua::Module(global, "DAvevorizi")
        .Library("BuglyMgr")
        .Method<&BuglyMgr::Init>("Init")
        .Method<&BuglyMgr::UpdateInfo>("UpdateInfo")
        .Method<&BuglyMgr::SendToBugly>("SendToBugly")
        .Method<&BuglyMgr::UploadCrashLog>("UploadCrashLog")
        .Variable<&BuglyMgr::bInitFlag>("bInitFlag");
}

}  // namespace Bindings::Classes
