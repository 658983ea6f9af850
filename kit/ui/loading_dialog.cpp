#include "kit/ui/loading_dialog.h"

#include "engine/scene/animator.h"
#include "kit/ui/overlay_canvas.h"

namespace BKPublic::UI {
namespace {

constexpr const char* picture = "ImageLoadingBg/ImageLoading";

}  // namespace

void LoadingDialog::Open() {
    PanelController::Open();
    Owner().SetParent(OverlayCanvas("LoadingCanvasGO", 9999).Get(), Engine::KeepPlace::No);
    Place().localPosition = {};
    Place().localScale = {1, 1, 1};
    auto& animator = Owner().Need<Engine::Animator>(picture);
    animator.SetEnabled(true);
    animator.Play("loading");
}

void LoadingDialog::Close() {
    PanelController::Close();
    Owner().Need<Engine::Animator>(picture).SetEnabled(false);
}

}  // namespace BKPublic::UI
