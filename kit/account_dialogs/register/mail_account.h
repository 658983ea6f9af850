#pragma once

#include <string>

#include "kit/account_dialogs/base/dialog_base.h"
#include "kit/account_dialogs/register/dialog_register.h"

namespace BKPublic::DaDed::Vessel::UI {

// Tells the player what is wrong with an address that shall become an account. The password that is typed
// with it must differ from it.
bool ValidateMailAccount(const std::string& mail);

// Goes on when nobody has an account by that mail. Whoever finds his own there, though he wanted one for the
// present game, is led to link that one: by a login he would begin a new game.
void RegisterUnlessTaken(const QLDialogBehavior& panel, const std::string& mail,
                         const Registration& registration, const Engine::Delegate<void()>& next);

// The account can be used before its owner told the name.
void AskForRealNameOfMail(const std::string& mail);

}  // namespace BKPublic::DaDed::Vessel::UI
