#pragma once

#include "kit/ui/panel_controller.h"
#include "kit/ui/walking_paws.h"

namespace BKPublic::UI {

// Keeps the player from touching anything while something takes its time. It lies above all panels; only
// toasts lie above it.
class LoadingDialog : public WalkingPaws<PanelController> {
public:
    void Open() override;
};

}  // namespace BKPublic::UI
