#pragma once

#include <string>

namespace BKPublic::Verification {

// Shows that the server was asked, and keeps the player from asking twice: until it answers, or for so many
// seconds. Then he hears `silent`.
void WaitForAnswer(float longest, const std::string& silent);

}  // namespace BKPublic::Verification
