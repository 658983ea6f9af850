#pragma once

#include "kit/ui/panel_controller.h"

namespace BKPublic::UI {

// Keeps the player from touching anything while something takes its time. It lies above all panels; only
// toasts lie above it.
class LoadingDialog : public PanelController {
public:
    void Open() override;
    void Close() override;
};

}  // namespace BKPublic::UI
