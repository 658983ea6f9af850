#include "bindings/modules.h"
#include "bindings/singletons.h"
#include "game/report/report_manager.h"

namespace Bindings::Classes {

void reports(const Lua::Module& global) {
    BindMonoSingleton<ReportManager>({global, "DAvevorizi"}, "MonoSingleton_ReportManager");
    global.Class<ReportManager, DAvevorizi::MonoSingleton<ReportManager>>("ReportManager")
        .Method<&ReportManager::Init>("Init")
        .Method<&ReportManager::SendReportMessage>("SendReportMessage");
}

}  // namespace Bindings::Classes
