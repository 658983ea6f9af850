/*
 * Pairs the loading panel with a countdown that reports once, when the time is up; closing stops
 * both.
 */
#include "kit/ui/loading_mgr.h"

#include "kit/ui/loading_dialog.h"
#include "kit/ui/panel_manger.h"

namespace BKPublic::UI {

void LoadingMgr::OpenLoading(float iRemainCD, const CountDown::Callback& onCallback) {
    auto panels = PanelManger::Instance();
    panels->AddPanelPrefab<LoadingDialog>("Res/prefab/loading", "com.brasko.baseui");
    panels->OpenPanel<LoadingDialog>();
    // Otherwise the countdown of an earlier opening would report during this one.
    if (count) count->StopCountDown();
    count = std::make_shared<CountDown>(iRemainCD, onCallback, 1.0f, true);
    count->StartCountDown();
}

void LoadingMgr::CloseLoading() {
    PanelManger::Instance()->ClosePanel<LoadingDialog>();
    if (count) count->StopCountDown();
}

}  // namespace BKPublic::UI
