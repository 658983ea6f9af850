#pragma once

#include <string>

#include "engine/base/delegate.h"

namespace BKPublic::HMS {

// The game service of Huawei's phones.
class GameService {
public:
    using SignInSuccessHandler = Engine::Delegate<void(std::string playerId, std::string playerLevel,
                                                       std::string playerSign, std::string signTs)>;

    static void LaunchGame();  // The game was started.
    // The last caller hears of the player. Who doesn't sign in is never told of.
    static void SignIn(const SignInSuccessHandler& onSignInSuccess);
    static void CheckAppUpdate(bool forceUpdate);
};

class AnalyticsKit {
public:
    static void Init();
};

}  // namespace BKPublic::HMS
