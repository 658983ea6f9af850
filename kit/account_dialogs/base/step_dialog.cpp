/*
 * Routes the back button to a step found inside the dialog, which by default closes the whole
 * dialog.
 */
#include "kit/account_dialogs/base/step_dialog.h"

namespace BKPublic::DaDed::Vessel::UI {

void StepPanel::GoBack() { Dialog().Close(); }

void StepDialog::Wire(PubButton& back, PubButton& close) {
    Rewire(back.onClick, [this] {
        if (auto step = Owner().GetInside<StepPanel>()) step->GoBack();
    });
    Rewire(close.onClick, {this, &StepDialog::Close});
}

void StepDialog::Close() {
    DialogBase::Close();
    // Inactive steps are included, since those the player has left may also hold typed text.
    for (const auto& step : Owner().GetAllInside<StepPanel>(Engine::Inactive::Include)) {
        step->Close();
        step->Clear();
    }
}

}  // namespace BKPublic::DaDed::Vessel::UI
