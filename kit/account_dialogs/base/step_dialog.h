#pragma once

#include "kit/account_dialogs/base/dialog_base.h"

namespace BKPublic::DaDed::Vessel::UI {

// One step of a way that leads through a dialog.
class StepPanel : public PanelBase {
public:
    virtual void GoBack();   // The first step leads out of the dialog.
    virtual void Clear() {}  // Forgets what was typed.

protected:
    DialogBase& Dialog() const { return *Owner().GetAbove<DialogBase>(); }
};

class StepDialog : public DialogBase {
public:
    void Close() override;  // All steps forget what was typed.

protected:
    void Wire(PubButton& back, PubButton& close);
};

}  // namespace BKPublic::DaDed::Vessel::UI
