#include "kit/report/crashes/bk_bugly_url.h"

#include "kit/foundation/log/pub_log.h"
#include "kit/foundation/pub_interface.h"
#include "kit/report/crashes/crash_settings.h"

namespace BKPublic {

const Engine::SettingsGroup<CrashCollectors> crashCollectors("crashCollectors");

std::string BKBuglyUrl::GetBuglyUrl(bool bConnectToTestServer, bool bCrash) {
    static const PubLog log("bkbugly");
    auto game = PubInterfaceMgr::Instance()->GetPubInterface();
    if (!game) {
        log.Error("IPubInterface not support yet");
        return "";
    }
    const CrashCollectors& all = *crashCollectors;
    const CrashCollector* place;
    if (game->IsVarrowGame())
        place = game->IsInnerNet()    ? &all.otherStudioInner
                : game->IsMiddleNet() ? &all.otherStudioMiddle
                                      : &all.outer;
    else if (bConnectToTestServer)
        place = game->IsInnerNet() ? &all.innerTest : game->IsMiddleNet() ? &all.middleTest : &all.outerTest;
    else
        place = game->IsInnerNet() ? &all.inner : game->IsMiddleNet() ? &all.middle : &all.outer;

    if (!bCrash && place == &all.inner) log.Warning("非崩溃日志内网正式服暂未支持");
    return bCrash ? place->crash : place->error;
}

}  // namespace BKPublic
