#include "bindings/modules.h"
#include "kit/net/net_login.h"
#include "script/lua/any_value.h"

namespace Bindings::Classes {

using namespace BKPublic;

void bk_public_xb_login(const Lua::Module& global) {
    const Lua::Module module(global, "BKPublic.XB.Login");
    using XB::Login::NetLogin;
    module.Class<NetLogin, Singleton<NetLogin>>("NetLogin")
        .Method<&NetLogin::SetQuickLogin>("SetQuickLogin")
        .Method<&NetLogin::Init>("Init")
        .Method<&NetLogin::GS2CLogin>("GS2CLogin")
        .Method<&NetLogin::GS2CQuickKey>("GS2CQuickKey")
        .Method<&NetLogin::Connect>("Connect")
        .Method<&NetLogin::C2SQuitGame>("C2SQuitGame")
        .Method<&NetLogin::C2SLoginQuick>("C2SLoginQuick")
        .Method<&NetLogin::C2SAnswerHello>("C2SAnswerHello")
        .Method<&NetLogin::C2SLoginAccount>("C2SLoginAccount")
        .Method<&NetLogin::C2SAccountAdd>("C2SAccountAdd")
        .Method<&NetLogin::C2SRequestPlayerInfo>("C2SRequestPlayerInfo")
        .Method<&NetLogin::C2SAccountLogin>("C2SAccountLogin")
        .Method<&NetLogin::C2SSkipLogin>("C2SSkipLogin")
        .Method<&NetLogin::C2SLoginQuit>("C2SLoginQuit")
        .Method<&NetLogin::C2GSChaosTransPlatform>("C2GSChaosTransPlatform")
        .Method<&NetLogin::C2SChannelAccountLogin>("C2SChannelAccountLogin")
        .Method<&NetLogin::C2GSPCLoginCreateInfo>("C2GSPCLoginCreateInfo")
        .Method<&NetLogin::CompressMD5Pwd>("CompressMD5Pwd")
        .Method<&NetLogin::GetMD5Hash>("GetMD5Hash")
        .New()
        .Variable<&NetLogin::GS2C_GAME_PUBLIC>("GS2C_GAME_PUBLIC")
        .Variable<&NetLogin::C2GS_GAME_PUBLIC>("C2GS_GAME_PUBLIC")
        .Variable<&NetLogin::GS2C_PUBLOGIN>("GS2C_PUBLOGIN")
        .Variable<&NetLogin::GS2C_PUBLOGIN_HELLO>("GS2C_PUBLOGIN_HELLO")
        .Variable<&NetLogin::GS2C_PUBLOGIN_EXTRA>("GS2C_PUBLOGIN_EXTRA")
        .Variable<&NetLogin::GS2C_PUBLOGIN_BRIEF_LIST>("GS2C_PUBLOGIN_BRIEF_LIST")
        .Variable<&NetLogin::GS2C_PUBLOGIN_BRIEF_INFO>("GS2C_PUBLOGIN_BRIEF_INFO")
        .Variable<&NetLogin::GS2C_PUBLOGIN_lOGIN_SUCCESS>("GS2C_PUBLOGIN_lOGIN_SUCCESS")
        .Variable<&NetLogin::GS2C_PUBLOGIN_SKIP>("GS2C_PUBLOGIN_SKIP")
        .Variable<&NetLogin::GS2C_PUBLOGIN_ERR>("GS2C_PUBLOGIN_ERR")
        .Variable<&NetLogin::GS2C_PUBLOGIN_PCLogin>("GS2C_PUBLOGIN_PCLogin")
        .Variable<&NetLogin::GS2C_PUBLOGIN_CHAOS_TRANS_PLATFORM>("GS2C_PUBLOGIN_CHAOS_TRANS_PLATFORM")
        .Variable<&NetLogin::C2GS_PUBLOGIN>("C2GS_PUBLOGIN")
        .Variable<&NetLogin::C2GS_PUBLOGIN_ANSWERHELLO>("C2GS_PUBLOGIN_ANSWERHELLO")
        .Variable<&NetLogin::C2GS_PUBLOGIN_ACCOUNT>("C2GS_PUBLOGIN_ACCOUNT")
        .Variable<&NetLogin::C2GS_PUBLOGIN_BRIEF_INFO>("C2GS_PUBLOGIN_BRIEF_INFO")
        .Variable<&NetLogin::C2GS_PUBLOGIN_PLAYER_ADD>("C2GS_PUBLOGIN_PLAYER_ADD")
        .Variable<&NetLogin::C2GS_PUBLOGIN_PLAYER_LOGIN>("C2GS_PUBLOGIN_PLAYER_LOGIN")
        .Variable<&NetLogin::C2GS_PUBLOGIN_SKIP_LOGIN>("C2GS_PUBLOGIN_SKIP_LOGIN")
        .Variable<&NetLogin::C2GS_PUBLOGIN_SUB_QUITGAME>("C2GS_PUBLOGIN_SUB_QUITGAME")
        .Variable<&NetLogin::C2GS_PUBLOGIN_PCLogin>("C2GS_PUBLOGIN_PCLogin")
        .Variable<&NetLogin::C2GS_PUBLOGIN_CHAOS_TRANS_PLATFORM>("C2GS_PUBLOGIN_CHAOS_TRANS_PLATFORM")
        .Variable<&NetLogin::C2GS_PUBLOGIN_CHANNELACCOUNT_LOGIN>("C2GS_PUBLOGIN_CHANNELACCOUNT_LOGIN")
        .Variable<&NetLogin::GS2C_PCLogin_SendKey>("GS2C_PCLogin_SendKey")
        .Variable<&NetLogin::GS2C_IM_QRLogin>("GS2C_IM_QRLogin")
        .Variable<&NetLogin::OnGetBriefListCallback>("OnGetBriefListCallback")
        .Variable<&NetLogin::OnBriefInfoCallback>("OnBriefInfoCallback")
        .Variable<&NetLogin::OnLoginSucceedCallback>("OnLoginSucceedCallback")
        .Variable<&NetLogin::OnLoginFailCallback>("OnLoginFailCallback")
        .Variable<&NetLogin::OnQuickLoginLogOutCallback>("OnQuickLoginLogOutCallback")
        .Variable<&NetLogin::OnQuickLoginSucceedCallback>("OnQuickLoginSucceedCallback")
        .Variable<&NetLogin::OnQuickLoginFailCallback>("OnQuickLoginFailCallback")
        .Variable<&NetLogin::OnWithoutQuickLoginCallback>("OnWithoutQuickLoginCallback")
        .Variable<&NetLogin::OnConnectedGameServerHandler>("OnConnectedGameServerHandler")
        .Variable<&NetLogin::OnLoginSkipCallback>("OnLoginSkipCallback")
        .Variable<&NetLogin::OnPCLoginSendKey>("OnPCLoginSendKey")
        .Variable<&NetLogin::OnGetMobileAccountCB>("OnGetMobileAccountCB")
        .Variable<&NetLogin::OnChaosLoginMobilePlatform>("OnChaosLoginMobilePlatform")
        .Variable<&NetLogin::OnGetChaosTransPlatformResult>("OnGetChaosTransPlatformResult")
        .Variable<&NetLogin::OnGetRolePlatform>("OnGetRolePlatform")
        .Variable<&NetLogin::OnGetMultiPlatformRule>("OnGetMultiPlatformRule")
        .Variable<&NetLogin::GS2C_PUBLOGIN_QUICK_KEY>("GS2C_PUBLOGIN_QUICK_KEY")
        .Variable<&NetLogin::C2GS_PUBLOGIN_QUICK_LOGIN>("C2GS_PUBLOGIN_QUICK_LOGIN");
}

}  // namespace Bindings::Classes
