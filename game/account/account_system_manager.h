#pragma once

#include "kit/account/access_authentication.h"
#include "kit/account/rules/utilities.h"

// The present login, as far as the scripts handle it themselves.
class AccountSystemManager {
public:
    // Its platform account, masked for the screen; empty without one.
    static std::string GetAccount() {
        using namespace BKPublic::DaDed::Vessel;
        return Utilities::EncodeQuillonAccount(AccessAuthentication::CurrentQuillonAccount());
    }
    static void Destroy() {
        BKPublic::DaDed::Vessel::AccessAuthentication::CurrentAccessAuthentication = nullptr;
    }
};
