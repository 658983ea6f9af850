/*
 * Drops the connection to the server at once, then shows the dialog a moment later from a routine
 * that the kit's MonoCoroutine runs.
 */
#include "game/startup/save_failed_tip.h"

#include "game/net/network_mgr.h"
#include "game/startup/launch_tip.h"
#include "kit/foundation/mono_coroutine.h"
#include "kit/ui/overlay_canvas.h"
#include "presentation/language/language_mgr.h"

namespace DAvevorizi {
namespace {

Engine::Routine ShowIOExecptionTip() {
    co_await Engine::RealSeconds(0.1f);
    // Saves fail in any scene, and no panel may hide it.
    constexpr int aboveAllPanels = 10000;
    auto canvas = BKPublic::UI::OverlayCanvas("SaveFailed", aboveAllPanels);
    // Several saves may fail in a row. A dialog that is already on this canvas is enough.
    if (canvas->ChildCount() > 0) co_return;
    auto dialog = LaunchTip::OpenOn(*canvas);
    dialog->SetText(LanguageMgr::GetValue("637545333011316600"));
    // With no other button set either, nothing in the dialog can be clicked away.
    dialog->btn_close()->Owner().SetActive(false);
}

}  // namespace

void ShowSaveFailedTip() {
    if (auto network = NetworkMgr::Instance()) network->DestroyNetClient();
    BKPublic::MonoCoroutine::Instance()->StartRoutine(ShowIOExecptionTip());
}

}  // namespace DAvevorizi
