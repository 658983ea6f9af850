#pragma once

#include <string>

#include "engine/base/delegate.h"

namespace BKPublic::DaDed::Vessel::UI {

// Sends the mail that activates an account once more. `sent` runs when that worked.
void ResendActivationMail(const std::string& mail, const Engine::Delegate<void()>& sent);

// Opens the page where the player reads such mails, if it is known.
void OpenMailbox(const std::string& mail);

}  // namespace BKPublic::DaDed::Vessel::UI
