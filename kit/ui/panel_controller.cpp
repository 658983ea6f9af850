/*
 * Calls the hooks only on a real change of state. The flags change after the hook, which therefore
 * still sees the old value.
 */
#include "kit/ui/panel_controller.h"

namespace BKPublic::UI {

void PanelController::InitComponent() {
    if (IsInit) return;
    OnInitComponent();
    IsInit = true;
}

void PanelController::Open() {
    if (IsOpened && Owner().ActiveSelf()) return;
    OnOpen();
    IsOpened = true;
}

void PanelController::Close() {
    if (!IsOpened) return;
    OnClose();
    IsOpened = false;
}

}  // namespace BKPublic::UI
