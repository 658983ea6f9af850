#pragma once

#include <string>

#include "kit/foundation/singleton.h"

namespace BKPublic::Verification {

// Tells the player that an account got another identity on another phone, once a day for each account. The
// day begins at five in the morning.
class ChangeTipsController : public Singleton<ChangeTipsController> {
public:
    void SetChangePhoneMsg(const std::string& account, int time);  // In seconds since 1970.

    static std::string SetMask(const std::string& accountName);  // The account with stars, for the screen.
    static std::string GetDateStr();
};

}  // namespace BKPublic::Verification
