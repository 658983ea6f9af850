#pragma once

#include "engine/base/delegate.h"
#include "kit/account/ql_delegate.h"

namespace BKPublic::DaDed::Vessel::UI {

// The platform's own app on this phone knows the player already.
bool CanLogInThroughApp();

// Starts the app, and hands the mobile account on when the player agreed there.
void LogInThroughApp(const QLDelegate::MobileAction& success);

}  // namespace BKPublic::DaDed::Vessel::UI
