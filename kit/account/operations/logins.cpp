#include "engine/base/json.h"
#include "engine/base/text.h"
#include "kit/account/account_ui.h"
#include "kit/account/device/game_service.h"
#include "kit/account/operations/clause_gate.h"
#include "kit/account/operations/game_server_requests.h"
#include "kit/account/ql_config.h"
#include "kit/account/quillon_logger.h"
#include "kit/account/rules/utilities.h"
#include "kit/account/servers/account_centre.h"
#include "kit/foundation/pub_interface.h"

namespace BKPublic::DaDed::Vessel {
namespace {

enum class ChannelFirm { Huawei = 1, Apple = 2, Facebook = 14, Google = 15 };

void LogIn(const std::string& mobileUser, const std::string& mobilePwd) {
    identityNews.BeginLogin();
    AccessAuthentication::SetMobileUser(mobileUser);
    AccessAuthentication::SetMobilePass(mobilePwd);
    QLDelegate::Raise(QLDelegate::LoginWithMobileAccountHandler, mobileUser, mobilePwd);
    QLDelegate::Raise(QLDelegate::SetBindFacebookAccount, std::nullopt);  // Until the server tells of one.
}

void Switch(const std::string& mobileUser, const std::string& mobilePwd) {
    accountUI.CloseAll();
    identityNews.BeginLogin();
    QLDelegate::Raise(QLDelegate::SwitchMobileAccountHandler, mobileUser, mobilePwd);
    identityNews.OnQuillonCallBack();
}

void LogInConverted(const ConversionResult& result) {
    if (!Converted(result)) return;
    RequireLoginHandler();
    QLImplGS::LogInWithMobile(result.AccessAuthentication->MobileUsername(),
                              result.AccessAuthentication->MobilePassword());
}

// The message carries plain ASCII, and in JSON nothing is lost by that.
std::string EscapeToAscii(const std::string& json) {
    std::string ascii;
    for (char16_t unit : Engine::ToUtf16(json))
        ascii += unit < 0x80 ? std::string(1, static_cast<char>(unit)) : Engine::Format("\\u{0:x4}", unit);
    return ascii;
}

void LogInWithChannel(ChannelFirm firm, const std::string& data, const MobileLogin& logIn) {
    constexpr int login = 1;
    if (QLConfig::IsRerazezLogin)
        return QLDelegate::Raise(QLDelegate::OnRERazezChannelAccount, login, static_cast<int>(firm), data);
    Ask<ChannelAccountResult>(
        C2GS::ChannelAccount{.operation = login, .firm = static_cast<int>(firm), .data = EscapeToAscii(data)},
        [=](const ChannelAccountResult& result) {
            if (!Succeeded("RequestChannelAccount", result)) return;
            RequireLoginHandler();
            logIn(result.MobileAccount, result.MobilePassword);
        });
}

// What a channel told of its account, and where the player wants to play with it.
std::string ChannelData(Engine::Json::Object account) {
    auto game = PubInterfaceMgr::Instance()->GetPubInterface();
    account.emplace_back("server", std::to_string(game->GetGSID()));
    account.emplace_back("platform", std::to_string(game->GetPlatForm()));
    return Engine::Json(std::move(account)).Write();
}

}  // namespace

void QLImplGS::LogInWithMobile(Text mobileUser, Text mobilePwd) {
    LogInWithPermission(&LogIn, mobileUser, mobilePwd);
}

void QLImplGS::SwitchAccountWithMobile(Text mobileUser, Text mobilePwd) {
    LogInWithPermission(&Switch, mobileUser, mobilePwd);
}

void QLImplGS::LogInWithQuillon(Text qlUser, Text qlPwd, Text deviceID) {
    m_sQlAccount = CachedQuillonAccount = qlUser;
    m_sQlPwd = qlPwd;
    identityNews.SetQLAccount(qlUser);
    if (QLConfig::IsRerazezLogin) return QLDelegate::Raise(QLDelegate::OnRERazezMobileCB, qlUser, qlPwd);
    Ask<ConversionResult>(AboutAccount(ServerApi::LogIn, qlUser, qlPwd, deviceID), &LogInConverted);
}

void QLImplGS::LogInWithFacebook(Text fbUser, Text fbPwd, int bindType, Text appUserId, Text nickName) {
    auto request = AboutFacebookAccount(ServerApi::LogIn, fbUser, fbPwd, appUserId, nickName);
    request.bindType = bindType;
    Ask<ConversionResult>(request, &LogInConverted);
}

void QLImplGS::LogInWithFacebookToken(Text token, const MobileAction& logIn) {
    LogInWithChannel(ChannelFirm::Facebook, Engine::Json(Engine::Json::Object{{"token", token}}).Write(),
                     [=](Text user, Text password) { QLDelegate::Raise(logIn, user, password); });
}

void QLImplGS::LoginGameServerWithGoogleAccount(Text jsonData) {
    LogInWithChannel(ChannelFirm::Google, jsonData, &LogInWithMobile);
}

void QLImplGS::LoginGameServerWithHuaweiAccount() {
    if (Engine::Application::Platform() != Engine::Platform::Android)
        return QuillonLogger.Error("非安卓平台不应该调用华为登录功能");
    HMS::GameService::SignIn(&LogInWithHuaweiData);
}

void QLImplGS::LogInWithHuaweiData(Text playerId, Text playerLevel, Text playerSign, Text timestamp) {
    LogInWithChannel(
        ChannelFirm::Huawei,
        ChannelData({{"id", playerId}, {"level", playerLevel}, {"ssign", playerSign}, {"ts", timestamp}}),
        &LogInWithMobile);
}

void QLImplGS::LogInWithAppleData(Text userId, Text idToken, Text userName, bool changeAccount) {
    if (Engine::Application::Platform() != Engine::Platform::IPhone)
        return QuillonLogger.Error("非iOS平台不应该调用苹果登录功能");
    LogInWithChannel(ChannelFirm::Apple,
                     ChannelData({{"id", userId}, {"token", idToken}, {"nick", userName}}),
                     changeAccount ? &SwitchAccountWithMobile : &LogInWithMobile);
}

}  // namespace BKPublic::DaDed::Vessel
