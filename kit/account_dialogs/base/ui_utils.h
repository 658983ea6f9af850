#pragma once

#include "kit/account_dialogs/base/dialog_base.h"

namespace BKPublic::DaDed::Vessel::UI {

struct UiUtils {
    // A button grey or not, as its part of the theme shows it.
    static void EnableButton(PubButton& button) { button.SetInteractable(true); }
    static void DisableButton(PubButton& button) { button.SetInteractable(false); }

    static PubText& GetPlaceHolderComponent(const InputField& inputField) {
        return *inputField.Placeholder().As<PubText>();
    }
};

}  // namespace BKPublic::DaDed::Vessel::UI
