#pragma once

#include <string>

#include "engine/base/delegate.h"

namespace BKPublic::DaDed::Vessel {

// Runs the login when the player of this mobile account has agreed to the present clauses, or does so now.
using MobileLogin = Engine::Delegate<void(const std::string& mobileUser, const std::string& mobilePwd)>;
void LogInWithPermission(const MobileLogin& loginAction, const std::string& mobileUser,
                         const std::string& mobilePwd);

}  // namespace BKPublic::DaDed::Vessel
