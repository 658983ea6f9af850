#pragma once

#include <string>
#include <vector>

#include "kit/account/ql_delegate.h"
#include "kit/social/facebook/fb_account_info.h"
#include "native/social/social_network.h"

namespace BKPublic::FbSdk {

// Joins the social network's accounts and friends to the game's.
class FacebookHelper {
public:
    using Action = Engine::Delegate<void()>;
    using InitDelegate = Engine::Delegate<void(), struct InitDelegateName>;

    static void Init(const std::vector<std::string>& extraPermissions, const std::string& appId, int gsId,
                     const SocialNetwork::GameShown& gameShown, const InitDelegate& ready);

    // The player chooses an account of the network anew each time.
    static void LoginGameServerWithFBAccount();
    // Held up by the scripts: what they get goes on with the login.
    static inline Engine::Delegate<void(Action goOn)> OnFBLoginSuccess;

    // Binds an account to the present one, or changes to the one that it leads to already.
    static void AccountManage(const DaDed::QLDelegate::MobileAction& switchHandler,
                              const Action& bindSuccess);
    static bool IsBinded() { return FBAccessAuth::Current.has_value(); }

    using RolesFound = Engine::Delegate<void(const std::vector<RoleInfo>& roles), struct RolesFoundName>;
    static void QueryFriendsRoleInfo(const RolesFound& callback);

private:
    struct Account {
        std::string name, userId, userName;
    };
    static Account CurrentAccount();
    static void FBLoginWithSuccess(const Action& goOn);
    static void SwitchFacebookAccount();

    static inline std::string AppId;
    static inline int GameServerId = 0;  // 0: the one on which the player is.
    static inline std::vector<std::string> permissions{"public_profile"};
};

}  // namespace BKPublic::FbSdk
