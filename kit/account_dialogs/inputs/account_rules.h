#pragma once

#include "kit/account_dialogs/inputs/input_account.h"

namespace BKPublic::DaDed::Vessel::UI {

// Which accounts each edition knows.
struct AccountRules {
    // The hints in empty fields: to log in, and to link an account to the present game.
    static std::string GetAccountContent();
    static std::string GetDialogUnBindContent();

    // Tells the player what is wrong.
    static bool Validate(const IInputAccount& account);
};

}  // namespace BKPublic::DaDed::Vessel::UI
