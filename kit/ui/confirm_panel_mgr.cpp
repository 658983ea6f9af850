/*
 * Shows questions in dialogs that are cloned from one template and reused through a pool. The
 * first question builds the canvas and loads the template, unless that was done before, and a
 * failed load is tried again with the next question. Each dialog moves in front of its siblings
 * when it is shown.
 */
#include "kit/ui/confirm_panel_mgr.h"

#include "kit/ui/confirm_panel.h"
#include "kit/ui/load_template.h"
#include "kit/ui/overlay_canvas.h"

namespace BKPublic::ConfirmPanel {

void ConfirmPanelMgr::ShowConfirm(const ConfirmPanelData& param) {
    if (!ShowInGame(param.message, param.paramDict)) ShowConfirmPanel(param);
}

void ConfirmPanelMgr::InitConfirmManager() {
    confirmCanvas = UI::OverlayCanvas("ConfirmCanvas", defaultLayerOrder);
    if (!confirmPrefab)
        confirmPrefab = UI::LoadTemplate("com.brasko.xb.confirmpanel", "prefab/pubconfirmwindow", false);
    if (!confirmPrefab) return Engine::Log::Error("not find confirm prefab!");
    // Set up on the template, so clones start hidden and with the component.
    confirmPrefab->Root().SetActive(false);
    confirmPrefab->Root().GetOrAdd<ConfirmPanel>();
}

void ConfirmPanelMgr::ShowConfirmPanel(const ConfirmPanelData& param) {
    if (!confirmCanvas || !confirmPrefab) {
        // Kept for later tries: a layer of 7 still holds when the next question passes 0.
        if (param.layer != 0) defaultLayerOrder = param.layer;
        InitConfirmManager();
    }
    if (!confirmPrefab) return;
    pool.OnCreateElementHandle = [this]() -> Dialog {
        return confirmPrefab->Root().Clone(confirmCanvas.Get());
    };
    Dialog dialog = pool.Get();
    while (!dialog) dialog = pool.Get();  // Somebody may have destroyed an idle one.
    dialog->SetName("comfirm_panel");
    // The last child is drawn on top.
    dialog->SetSiblingIndex(confirmCanvas->ChildCount() - 1);
    dialog->SetActive(true);
    dialog->Need<ConfirmPanel>("").SetConfirmPanelInfo(param);
}

void ConfirmPanelMgr::CleanConfirmPool(int cleanNum) {
    pool.Clean(cleanNum, [](const Dialog& dialog) {
        if (dialog) dialog->Destroy();
    });
}

}  // namespace BKPublic::ConfirmPanel
