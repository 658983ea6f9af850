#pragma once

#include <string>

namespace BKPublic::DaDed::Vessel::UI {

// Tells the player what is wrong with an address that shall become an account. The password that is typed
// with it must differ from it.
bool ValidateMailAccount(const std::string& mail);

// The account can be used before its owner told the name.
void AskForRealNameOfMail(const std::string& mail);

}  // namespace BKPublic::DaDed::Vessel::UI
