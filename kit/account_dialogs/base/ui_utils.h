/*
 * Reaches the placeholder of an input field, which must be a PubText, as a reference is returned.
 */
#pragma once

#include "kit/account_dialogs/base/dialog_base.h"

namespace BKPublic::DaDed::Vessel::UI {

struct UiUtils {
    static PubText& GetPlaceHolderComponent(const InputField& inputField) {
        return *inputField.Placeholder().As<PubText>();
    }
};

}  // namespace BKPublic::DaDed::Vessel::UI
