#pragma once

#include <string>

#include "engine/base/delegate.h"

namespace BKPublic::QlAuthSdk {

// The edition of the platform's app.
enum class QLAPP_CHANNEL { Mainland = 1, Taiwan = 2 };

// What the player did in the app. Other numbers may come, too.
enum class LoginResultType { ERR_AUTH_DENIED = -1, ERR_SUCCESS = 0 };

using AsyncLoginResultHandler =
    Engine::Delegate<void(LoginResultType resultType, std::string mobileUser, std::string mobilePassword),
                     struct AsyncLoginResultHandlerName>;

// Logs in through the platform's own app, where the phone has it: the player agrees there and types nothing.
// Before Init was called, those that ask the app throw; only Android has it.
class QLAuthSDK {
public:
    static void Init(int gameId, const std::string& gate, const std::string& deviceUid,
                     const std::string& iosUrlSchemes, QLAPP_CHANNEL qlAppChanel);
    static bool HasInit();
    static bool IsQLAppInstalled();
    static bool IsQLAppSupported();  // The app there can do it.
    // The last caller gets the answer. Without one of the player there is none.
    static void BeginLoginQL(const AsyncLoginResultHandler& asyncLoginResultHandler);
    static std::string LogDebugInfo() { return ""; }
};

}  // namespace BKPublic::QlAuthSdk
