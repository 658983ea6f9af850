#pragma once

#include <string>

#include "engine/base/delegate.h"

namespace BKPublic::DaDed::Vessel::UI {

// Where one dialog leads the player into another. Each dialog fills in the ways to itself.
struct Ways {
    using Text = const std::string&;

    // To a new account, in the way of the edition.
    Engine::Delegate<void()> Register;

    // To the present game, for an account that exists: as the servers know it, and as it is shown.
    Engine::Delegate<void(Text account, Text areaCode, Text typed)> LogInAndBind;

    // To a new password. What is known of the account is filled in already.
    Engine::Delegate<void(Text account, Text areaCode, Text mobile)> ResetPassword;
    Engine::Delegate<void(Text account, Text phone, Text mail)> ChooseHowToReset;
    Engine::Delegate<void(Text account, Text areaCode, Text mobile)> ResetByPhone;
    Engine::Delegate<void(Text mail)> TellResetMailSent;

    // Explains the call that tells a code, and goes on when the player wants it.
    Engine::Delegate<void(Engine::Delegate<void()> confirm)> AskForVoiceCode = [](const auto& confirm) {
        confirm();
    };
};
inline Ways ways;

}  // namespace BKPublic::DaDed::Vessel::UI
