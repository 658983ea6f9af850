#include "kit/social/facebook/facebook_helper.h"

#include "kit/account/ql_config.h"
#include "kit/account/ql_impl_gs.h"
#include "kit/account/quillon_logger.h"
#include "kit/account/rules/account_settings.h"
#include "kit/foundation/pub_interface.h"
#include "kit/ui/tips_manager.h"

namespace BKPublic::FbSdk {

using namespace DaDed;
using Engine::Json;
using Vessel::QLImplGS;
using Vessel::QuillonLogger;

namespace {

constexpr int facebookAccounts = 4;       // Among the kinds of accounts that can be bound.
constexpr std::size_t mostFriends = 255;  // In a question to the game server.

const std::string& LoginPassword() { return accountSettings->facebookPassword; }

void LogInWithToken(const QLDelegate::MobileAction& logIn) {
    QLImplGS::LogInWithFacebookToken(SocialNetwork::CurrentAccessToken().TokenString, logIn);
}

void ShowPrompt(const char* text) { UI::TipsManager::Instance()->EasyShowPrompt(text); }

// Members of another kind read as empty.
FBAccountInfo ReadPerson(const Json& person) {
    return {person["id"].ToText(), person["name"].ToText(), person["picture"]["data"]["url"].ToText()};
}

// The player hears of whatever goes wrong, and nothing else happens then.
SocialNetwork::Answered Succeeded(const Engine::Delegate<void(const Json& answer)>& goOn) {
    return [=](const SocialNetwork::Result& result) {
        if (result.cancelled) return ShowPrompt("你取消了Facebook授权登录");
        if (!result.error.empty()) {
            QuillonLogger.Info(result.error);
            return ShowPrompt("连接Facebook服务器失败，请检查网络");
        }
        goOn(result.answer);
    };
}

// Answers hold links with keys in them, so the log gets no more than their length. One that comes after
// somebody else logged in is about the wrong person.
void FBAPIWithSuccess(const std::string& query, const Engine::Delegate<void(const Json& answer)>& goOn) {
    const std::string token = SocialNetwork::CurrentAccessToken().TokenString;
    SocialNetwork::Api(query, [=](const SocialNetwork::Result& result) {
        if (SocialNetwork::CurrentAccessToken().TokenString != token) return;
        QuillonLogger.Info("FB.API({0}) Result Received: {1}", query, result.answer.Write().size());
        Succeeded(goOn)(result);
    });
}

}  // namespace

void FacebookHelper::Init(const std::vector<std::string>& extraPermissions, const std::string& appId,
                          int gsId, const SocialNetwork::GameShown& gameShown, const InitDelegate& ready) {
    permissions.insert(permissions.end(), extraPermissions.begin(), extraPermissions.end());
    AppId = appId;
    GameServerId = gsId;
    SocialNetwork::Init(appId, gameShown);
    if (!SocialNetwork::IsInitialized()) return QuillonLogger.Info("Failed to init fbsdk");
    if (ready) ready();
    QuillonLogger.Info("APPID: " + SocialNetwork::AppId());
}

FacebookHelper::Account FacebookHelper::CurrentAccount() {
    std::string id = SocialNetwork::CurrentAccessToken().UserId;
    std::string name = FBAccountInfo::Current ? FBAccountInfo::Current->UserName : "";
    QuillonLogger.Info("FB user: {0} {1}", id, name);
    return {"fb:" + id + "@facebook", id, name};
}

void FacebookHelper::FBLoginWithSuccess(const Action& goOn) {
    SocialNetwork::LogInWithReadPermissions(permissions, Succeeded([=](const Json& /*answer*/) {
                                                QuillonLogger.Info("FB login result received");
                                                FBAPIWithSuccess(
                                                    "/me?fields=id,name,picture", [=](const Json& person) {
                                                        FBAccountInfo::Current = ReadPerson(person);
                                                        goOn();
                                                    });
                                            }));
}

void FacebookHelper::LoginGameServerWithFBAccount() {
    if (!SocialNetwork::IsInitialized()) Init({}, AppId, GameServerId, nullptr, nullptr);
    SocialNetwork::LogOut();
    FBLoginWithSuccess([] {
        if (QLConfig::IsRerazezLogin) return LogInWithToken({});
        auto enter = [] {
            if (accountSettings->facebookByToken) return LogInWithToken(&QLImplGS::LogInWithMobile);
            auto [name, userId, userName] = CurrentAccount();
            QLImplGS::LogInWithFacebook(name, LoginPassword(), facebookAccounts, userId, userName);
        };
        OnFBLoginSuccess ? OnFBLoginSuccess(enter) : enter();
    });
}

void FacebookHelper::AccountManage(const QLDelegate::MobileAction& switchHandler, const Action& bindSuccess) {
    SocialNetwork::LogOut();
    QuillonLogger.Info("IsBindFB: {0}", IsBinded());
    if (IsBinded()) return SwitchFacebookAccount();
    FBLoginWithSuccess([=] {
        const Account account = CurrentAccount();
        QLImplGS::CheckAccountBindState(account.name, facebookAccounts, [=](bool bound) {
            if (bound && accountSettings->facebookByToken)
                LogInWithToken(switchHandler);
            else if (bound)
                QLImplGS::ConvertFacebookToMobile(account.name, LoginPassword(), account.userId,
                                                  account.userName, switchHandler);
            else
                QLImplGS::BindFacebookToCurMoible(account.name, LoginPassword(), account.userId,
                                                  account.userName, bindSuccess);
        });
    });
}

void FacebookHelper::SwitchFacebookAccount() {
    FBLoginWithSuccess([] {
        if (accountSettings->facebookByToken) return LogInWithToken(&QLImplGS::SwitchAccountWithMobile);
        auto [name, userId, userName] = CurrentAccount();
        QLImplGS::RequestSwitchFBAccount(name, LoginPassword(), userId, userName, nullptr);
    });
}

void FacebookHelper::QueryFriendsRoleInfo(const RolesFound& callback) {
    auto query = [=] {
        FBAPIWithSuccess("/me/friends?fields=id,name,picture", [=](const Json& answer) {
            std::map<std::string, FBAccountInfo> friends;
            std::vector<std::string> ids;
            for (const Json& person : answer["data"].Items()) {
                FBAccountInfo known = ReadPerson(person);
                if (known.UserId.empty() || ids.size() == mostFriends) continue;
                if (friends.emplace(known.UserId, known).second) ids.push_back(known.UserId);
            }
            QuillonLogger.Info("appIdList count: {0}", ids.size());
            int server =
                GameServerId ? GameServerId : PubInterfaceMgr::Instance()->GetPubInterface()->GetGSID();
            QuillonLogger.Info("GSID: {0}", server);
            QLImplGS::QueryRoleInfo(server, facebookAccounts, {}, ids,
                                    [=](const Vessel::QueryRoleInfoResult& result) {
                                        std::vector<RoleInfo> roles;
                                        for (const auto& role : result.RoleInfoList) {
                                            auto found = friends.find(role.AppUid);
                                            if (found == friends.end()) continue;
                                            const FBAccountInfo& known = found->second;
                                            roles.push_back({role, known.UserName, known.UserPictureUrl});
                                        }
                                        if (callback) callback(roles);
                                    });
        });
    };
    SocialNetwork::IsLoggedIn() ? query() : FBLoginWithSuccess(query);
}

}  // namespace BKPublic::FbSdk
