#pragma once

#include <string>
#include <vector>

#include "engine/scene/component.h"

namespace BKPublic::SignInWithApple {

enum class CredentialState { Revoked, Authorized, NotFound };

// Logs players in with the account that their phone has. The phone's answers wait for the next Update.
class SignInWithApple : public Engine::Component {
public:
    static Engine::Ref<SignInWithApple> Instance();
    void Init() {}

    using StateTold = Engine::Delegate<void(CredentialState), struct StateToldName>;
    void GetCredentialState(const std::string& userId, const StateTold& callback);

    // Into the game; `change` leaves the present account. Or it tells who it is, with empty texts after a
    // refusal.
    using SignedIn = Engine::Delegate<void(std::string userId, std::string idToken, std::string userName)>;
    void Login(bool change);
    void LoginAs(const SignedIn& callback);

    void Update();
    void OnFrame(float /*step*/) override { Update(); }

private:
    std::vector<Engine::Delegate<void()>> answers;
};

}  // namespace BKPublic::SignInWithApple
