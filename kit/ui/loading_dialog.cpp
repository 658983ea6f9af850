/*
 * Moves the dialog to its own canvas at each opening, so PanelManger::DestoryPanel, which empties
 * the panels' canvas, doesn't remove it.
 */
#include "kit/ui/loading_dialog.h"

#include "kit/ui/overlay_canvas.h"

namespace BKPublic::UI {

void LoadingDialog::Open() {
    Owner().SetParent(OverlayCanvas("LoadingCanvasGO", 9999).Get(), Engine::KeepPlace::No);
    Place().localPosition = {};
    Place().localScale = {1, 1, 1};
    WalkingPaws::Open();
}

}  // namespace BKPublic::UI
