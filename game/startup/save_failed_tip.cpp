#include "game/startup/save_failed_tip.h"

#include "game/net/network_mgr.h"
#include "game/startup/launch_tip.h"
#include "kit/foundation/mono_coroutine.h"
#include "presentation/language/language_mgr.h"

namespace DAvevorizi {
namespace {

Engine::Routine ShowIOExecptionTip() {
    co_await Engine::Seconds(0.1f);
    if (auto dialog = LaunchTip::Open()) {
        dialog->SetText(LanguageMgr::GetValue("637545333011316600"));
        dialog->btn_close()->Owner().SetActive(false);
    }
}

}  // namespace

void ShowSaveFailedTip() {
    if (auto network = NetworkMgr::Instance()) network->DestroyNetClient();
    BKPublic::MonoCoroutine::Instance()->StartRoutine(ShowIOExecptionTip());
}

}  // namespace DAvevorizi
