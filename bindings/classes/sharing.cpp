#include "bindings/modules.h"
#include "bindings/singletons.h"
#include "game/social/facebook_api.h"
#include "game/social/share_manager.h"
#include "kit/social/apple/sign_in_with_apple.h"
#include "kit/social/facebook/facebook_helper.h"
#include "script/lua/any_value.h"
#include "script/lua/list.h"

namespace Bindings::Classes {

namespace {

using BKPublic::FbSdk::FacebookHelper;
using GameShown = SocialNetwork::GameShown;
using Ready = FacebookHelper::InitDelegate;
using Permissions = std::vector<std::string>;
using Text = const std::string&;
using OptionalText = std::optional<std::string>;

// The network's library knows more choices on other phones.
void InitWith(const Permissions& extraPermissions, Text appId, int gsId, const OptionalText& /*clientToken*/,
              bool /*cookie*/, bool /*logging*/, bool /*status*/, bool /*xfbml*/, bool /*frictionlessRequest*/,
              const OptionalText& /*authResponse*/, const OptionalText& /*javascriptSDKlocale*/, const GameShown& shown,
              const Ready& ready) {
    FacebookHelper::Init(extraPermissions, appId, gsId, shown, ready);
}
void InitWithout(Text appId, int gsId, const OptionalText& clientToken, bool cookie, bool logging, bool status,
                 bool xfbml, bool frictionlessRequest, const OptionalText& authResponse,
                 const OptionalText& javascriptSDKlocale, const GameShown& shown, const Ready& ready) {
    InitWith({}, appId, gsId, clientToken, cookie, logging, status, xfbml, frictionlessRequest, authResponse,
             javascriptSDKlocale, shown, ready);
}
void InitShortly(const Permissions& extraPermissions, Text appId, int gsId) {
    FacebookHelper::Init(extraPermissions, appId, gsId, nullptr, nullptr);
}
void InitShortlyWithout(Text appId, int gsId) { InitShortly({}, appId, gsId); }

}  // namespace

void sharing(const Lua::Module& global) {
    const Lua::Module davevorizi(global, "DAvevorizi");
    BindMonoSingleton<ShareManager>(davevorizi, "MonoSingleton_ShareManager");
    global.Class<ShareManager, DAvevorizi::MonoSingleton<ShareManager>>("ShareManager")
        .Method<&ShareManager::ShowShareDlgByButtonForLine>("ShowShareDlgByButtonForLine")
        .Method<&ShareManager::ShowShareDlgByButtonForLineAndPush>("ShowShareDlgByButtonForLineAndPush")
        .Method<&ShareManager::SetShareTextureAndOpenShareDlg>("SetShareTextureAndOpenShareDlg")
        .Method<&ShareManager::SetShareTextureAndOpenShareDlgAddLogo>("SetShareTextureAndOpenShareDlgAddLogo")
        .Method<&ShareManager::SetShareTextureAndOpenShareDlgAddLogoAndErweima>(
            "SetShareTextureAndOpenShareDlgAddLogoAndErweima")
        .Method<&ShareManager::SetShareVideo>("SetShareVideo");

    using DAvevorizi::FacebookAPI;
    global.Class<PublicShare>("PublicShare");
    davevorizi.Library("FacebookAPI")
        .Method<&FacebookAPI::InitFB>("InitFB")
        .Method<&FacebookAPI::RequestFriends>("RequestFriends")
        .Method<&FacebookAPI::ShareFacebook>("ShareFacebook")
        .Method<&FacebookAPI::ShareVideo>("ShareVideo")
        .Method<&FacebookAPI::SharePhoto>("SharePhoto")
        .Method<&FacebookAPI::SetShareDialogMode>("SetShareDialogMode");

    using namespace BKPublic::FbSdk;
    const Lua::Module network(global, "BKPublic.FbSdk");
    network.Class<FacebookHelper>("FacebookHelper")
        .New()
        .Method<&InitWith, &InitWithout, &InitShortly, &InitShortlyWithout>("Init")
        .Method<&FacebookHelper::LoginGameServerWithFBAccount>("LoginGameServerWithFBAccount")
        .Method<&FacebookHelper::AccountManage>("AccountManage")
        .Method<&FacebookHelper::QueryFriendsRoleInfo>("QueryFriendsRoleInfo")
        .Variable<&FacebookHelper::OnFBLoginSuccess>("OnFBLoginSuccess")
        .ReadOnly<&FacebookHelper::IsBinded>("IsBinded");
    network.Class<FBAccountInfo>("FBAccountInfo")
        .New()
        .Method<&FBAccountInfo::ToString>("ToString")
        .ReadOnly<&FBAccountInfo::UserId>("UserId")
        .ReadOnly<&FBAccountInfo::UserName>("UserName")
        .ReadOnly<&FBAccountInfo::UserPictureUrl>("UserPictureUrl")
        .ReadOnly<&FBAccountInfo::Current>("Current");
    network.Class<RoleInfo>("RoleInfo")
        .New()
        .Method<&RoleInfo::ToString>("ToString")
        .ReadOnly<&RoleInfo::OpenId>("OpenId")
        .ReadOnly<&RoleInfo::NumberId>("NumberId")
        .ReadOnly<&RoleInfo::AreaId>("AreaId")
        .ReadOnly<&RoleInfo::ServerId>("ServerId")
        .ReadOnly<&RoleInfo::PlayerId>("PlayerId")
        .ReadOnly<&RoleInfo::PlayerName>("PlayerName")
        .ReadOnly<&RoleInfo::CreateTime>("CreateTime")
        .ReadOnly<&RoleInfo::State>("State")
        .ReadOnly<&RoleInfo::FBUserId>("FBUserId")
        .ReadOnly<&RoleInfo::fbUserName>("FBUserName")
        .ReadOnly<&RoleInfo::fbUserPictureUrl>("FBUserPictureUrl");

    using BKPublic::SignInWithApple::SignInWithApple;
    const Lua::Module apple(global, "BKPublic.SignInWithApple");
    apple.Enum<BKPublic::SignInWithApple::CredentialState>("CredentialState");
    apple.Class<SignInWithApple, Engine::Component>("SignInWithApple")
        .Method<&SignInWithApple::Init>("Init")
        .Method<&SignInWithApple::GetCredentialState>("GetCredentialState")
        .Method<&SignInWithApple::Login, &SignInWithApple::LoginAs>("Login")
        .Method<&SignInWithApple::Update>("Update")
        .ReadOnly<&SignInWithApple::Instance>("Instance");
}

}  // namespace Bindings::Classes
