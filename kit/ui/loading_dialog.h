#pragma once

#include "engine/scene/animator.h"
#include "engine/scene/view.h"
#include "kit/ui/panel_controller.h"

namespace BKPublic::UI {

// Keeps the player from touching anything while something takes its time. It lies above all panels; only
// toasts lie above it.
class LoadingDialog : public PanelController {
public:
    void Open() override;
    void Close() override;

private:
    struct Parts {
        Engine::SceneObject& dialog;
        Engine::Ref<Engine::Animator> paws = dialog.Need("ImageLoadingBg/ImageLoading");
    };
    Engine::View<Parts> view{*this};
};

}  // namespace BKPublic::UI
