/*
 * Carries the login conversation with the game server over the connection held by NetClientMgr.
 * Replies arrive in GS2CLogin or GS2CQuickKey, which Init registers, and go on to the static
 * delegates the scripts fill. A hello must be answered before anything else is sent; a role list,
 * when it comes, leads to a request for the details of each role in it. The last account login is
 * kept for replay after a new hello, and QuickKey allows a return without one.
 */
#include "kit/net/net_login.h"

#include "engine/base/crypto.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/device/device_facts.h"
#include "engine/device/preferences.h"
#include "engine/device/screen.h"
#include "kit/foundation/pub_core.h"
#include "kit/foundation/pub_interface.h"
#include "kit/foundation/web/ip_helper.h"
#include "kit/net/common_interaction.h"
#include "kit/net/error_tip_mgr.h"
#include "kit/net/login_messages.h"
#include "kit/net/received_message.h"
#include "kit/net/send_public.h"
#include "kit/net/xb_public_msg_type.h"
#include "kit/net/xb_public_protocol.h"
#include "native/network/pseudo_random.h"

using Engine::Json;
using Engine::Log;

namespace BKPublic::XB::Login {
namespace {

Engine::Ref<IPubInterface> Game() { return PubInterfaceMgr::Instance()->GetPubInterface(); }

void LogIn(const char* color, const std::string& text) {
    Log::Info(Engine::Format("<color={0}>{1}</color>", color, text));
}

// The numbers between the dots; what is missing or isn't a number is 0.
template <std::size_t Count>
std::array<int, Count> ReadNumbers(const std::string& text) {
    std::array<int, Count> numbers{};
    auto parts = Engine::Split(text, ".");
    for (std::size_t i = 0; i < std::min(Count, parts.size()); ++i)
        numbers[i] = Engine::ParseNumber<int>(parts[i]).value_or(0);
    return numbers;
}

ClientFacts DescribeClient() {
    return {.script = {ReadNumbers<3>(Game()->GetScriptVersion())},
            .patch = {ReadNumbers<3>(Game()->GetPatchVersion())},
            .app = {ReadNumbers<3>(Game()->GetAppVersion())},
            .address = {ReadNumbers<4>(IPHelper::GetIPv4Address())},
            .platform = Game()->GetPlatForm()};
}

// Until the server tells the new account's, what happens during a login has no number, not another's.
void ForgetAccountNumber() { CommonInteraction::CommonInteraction::Instance()->SetAccountID(0); }

// Scripts may leave delegates unset; an empty one is skipped.
void Tell(const auto& callback, const auto&... facts) {
    if (callback) callback(facts...);
}

}  // namespace

void NetLogin::Init() {
    auto protocol = XBPublicProtocol::Instance();
    auto number = [](XBPublicMsgType type) { return static_cast<int>(type); };
    protocol->RegisterMsgHandler(number(XBPublicMsgType::GS2C_PUBLOGIN), {Instance(), &NetLogin::GS2CLogin});
    protocol->RegisterMsgHandler(number(XBPublicMsgType::GS2C_PUBLOGIN_QUICK_KEY),
                                 {Instance(), &NetLogin::GS2CQuickKey});
}

void NetLogin::Connect(const std::string& directIp, int directPort, const std::string& goalIp, int goalPort) {
    auto net = NetClientMgr::Instance()->GetNetInstance();
    if (!net) return;
    // The goal has to be set first, since it bears on the next connect. With an empty goalIp the
    // direct address is the server's own.
    if (!goalIp.empty()) net->SetProxy(goalIp, goalPort);
    net->Connect(directIp, directPort);
}

void NetLogin::C2SAnswerHello(int iSeed) {
    PseudoRandom random(static_cast<std::uint32_t>(iSeed));
    // The reply is the first number drawn from a generator started with the server's seed, sent
    // along with the game's token.
    SendPublic(C2GS::AnswerHello{static_cast<int>(random.BRandom()), Game()->GetKTXToken()});
}

void NetLogin::C2GSPCLoginCreateInfo() { SendPublic(C2GS::PrepareComputerLogin{}); }

void NetLogin::C2SLoginAccount(const std::string& acc, const std::string& pass, int ver,
                               const std::string& result) {
    // The password is kept as given, not as sent: the digest is made anew below, so a replay with
    // ver 1 doesn't digest a digest.
    Account = acc;
    Password = pass;
    EncryptVer = ver;
    ForgetAccountNumber();

    Log::Info("开始获取Android系统下的imei与androidId");
    // Text that isn't JSON, or is JSON but no object, such as "[1]", becomes an empty object so
    // the facts below can still be set. On a replay the result parameter is the member Result
    // itself, so it is read before Result is overwritten.
    Json facts = Json::Parse(result).value_or(Json());
    if (!facts.IsObject()) facts = Json::Object{};
    auto core = PubCore::Instance();
    facts.Set("pubdevice", core->GetSystemInfo([] { return Engine::DeviceFacts::Read().model; }));
    facts.Set("pubresolution", Engine::Format("{0}*{1}", Engine::Screen::Width(), Engine::Screen::Height()));
    facts.Set("imei", "");
    facts.Set("androidId", core->GetAndroidID());
    Result = facts.Write();

    SendPublic(C2GS::LoginAccount{.account = acc,
                                  .password = ver == 1 ? CompressMD5Pwd(pass) : pass,
                                  .passwordKind = ver,
                                  .client = DescribeClient(),
                                  .deviceId = Game()->GetUID(),
                                  .extra = Result});
}

// Unlike C2SLoginAccount this stores nothing, so a QuickLogin replay repeats the last account
// login and not this one.
void NetLogin::C2SChannelAccountLogin(const std::string& sAccountId, const std::string& sTicket,
                                      const std::string& sFirm) {
    ForgetAccountNumber();
    auto core = PubCore::Instance();
    Json ticket = Json::Object{
        {"firm", sFirm}, {"id", sAccountId}, {"ticket", sTicket}, {"os", core->GetWindowsVersion()}};
    SendPublic(C2GS::LoginChannelAccount{DescribeClient(), core->GetMAC(), ticket.Write()});
}

void NetLogin::C2SRequestPlayerInfo(int playerID) { SendPublic(C2GS::RequestRole{playerID}); }

void NetLogin::C2SAccountAdd(const std::string& Name, Json extTable) {
    // The name is set last, so it is this one that travels even if extTable brings its own.
    SendPublic(C2GS::AddRole{extTable.Set("name", Name).Write()});
}

void NetLogin::C2SAccountLogin(int PlayerID) { SendPublic(C2GS::LoginRole{PlayerID}); }
void NetLogin::C2SSkipLogin(int loginIndex, const std::string& loginkey) {
    SendPublic(C2GS::SkipLogin{loginIndex, loginkey});
}
void NetLogin::C2SLoginQuit() { SendPublic(C2GS::QuitLogin{}); }

void NetLogin::C2GSChaosTransPlatform(int roleId, int platform) {
    Log::Info(Engine::Format("C2GSChaosTransPlatform:{0}, {1}", roleId, platform));
    SendPublic(C2GS::MoveRole{roleId, platform});
}

void NetLogin::C2SLoginQuick(int playerID) {
    // Zero stands for no key, the state before the first one arrives and after a logout.
    if (QuickKey != 0) SendPublic(C2GS::QuickLogin{QuickKey, playerID});
}
void NetLogin::C2SQuitGame() { SendPublic(C2GS::QuitGame{QuickKey}); }

void NetLogin::GS2CLogin(std::shared_ptr<NetInterface> netObj) {
    ReceivedMessage message(Engine::Need(netObj));
    // The order matters: the seed goes to the connection first, then the answer, because the
    // server refuses messages that come before it. With QuickLogin on, the stored account,
    // password, kind and facts are sent again.
    message.On<GS2C::Hello>([&](const GS2C::Hello& hello) {
        netObj->SetSeed(hello.seed);
        C2SAnswerHello(hello.seed);
        C2GSPCLoginCreateInfo();
        if (QuickLogin) C2SLoginAccount(Account, Password, EncryptVer, Result);
    });
    message.On<GS2C::HelloAccepted>([](const auto&) { Tell(OnConnectedGameServerHandler); });
    // Scripts get the whole list before any details. For roles 7 and 9 the callback gets both,
    // then two requests go out, and their replies come in later through the Role branch.
    message.On<GS2C::Roles>([this](const GS2C::Roles& list) {
        Log::Info("得到一份角色列表");
        Tell(OnGetBriefListCallback, list.roles);
        for (int role : list.roles) {
            C2SRequestPlayerInfo(role);
            LogIn("white", Engine::Format("player id: {0}", role));
        }
    });
    message.On<GS2C::Role>([](const GS2C::Role& role) {
        LogIn("yellow", Engine::Format("player id: {0}, info: {1}", role.role, role.info));
        Tell(OnBriefInfoCallback, role.role, role.info);
    });
    message.On<GS2C::LoginSucceeded>([](const GS2C::LoginSucceeded& login) {
        LogIn("cyan", "登录成功");
        Tell(OnLoginSucceedCallback, login.value);
    });
    message.On<GS2C::SwitchServer>([](const GS2C::SwitchServer& next) {
        LogIn("cyan", "登录切服");
        Tell(OnLoginSkipCallback, next.ip, next.port, next.index, next.key, next.server);
    });
    message.On<GS2C::LoginError>([](const GS2C::LoginError& error) {
        auto tips = BKPublic::Login::ErrorTipMgr::Instance();
        LogIn("cyan", "登录错误：错误码--->>" + std::to_string(error.code) + "错误信息--->>" +
                          tips->GetErrorMsg(error.code));
        tips->ShowErrorTipPanel(error.code);
        Tell(OnLoginFailCallback, error.code);
    });
    message.On<GS2C::ComputerLoginKey>(
        [](const GS2C::ComputerLoginKey& key) { Tell(OnPCLoginSendKey, key.a, key.b, key.text); });
    message.On<GS2C::MobileAccount>([](const GS2C::MobileAccount& account) {
        Tell(OnGetMobileAccountCB, account.kind, account.account, account.ticket);
    });
    message.On<GS2C::MobilePlatform>(
        [](const GS2C::MobilePlatform& platform) { Tell(OnChaosLoginMobilePlatform, platform.value); });
    message.On<GS2C::MoveResult>(
        [](const GS2C::MoveResult& move) { Tell(OnGetChaosTransPlatformResult, move.role, move.result); });
    message.On<GS2C::RolePlatform>([](const GS2C::RolePlatform& role) {
        // Both values are saved before the callback, so a script that reads the preferences in it
        // finds the new ones.
        Engine::Preferences::SetInt("LAST_LOGIN_ACCOUNT_PLATFORM", role.platform);
        Engine::Preferences::SetInt("LAST_LOGIN_ACCOUNTID_KEY", role.account);
        Tell(OnGetRolePlatform, role.platform);
    });
    message.On<GS2C::PlatformRule>([](const GS2C::PlatformRule& rule) {
        Engine::Preferences::SetInt("LAST_LOGIN_MULTI_RULE", rule.rule);
        Tell(OnGetMultiPlatformRule, rule.rule);
    });
}

void NetLogin::GS2CQuickKey(std::shared_ptr<NetInterface> netObj) {
    ReceivedMessage message(Engine::Need(netObj));
    message.On<GS2C::QuickKey>([](const GS2C::QuickKey& quick) {
        // The key is stored before the scripts are told, so a callback can already use it in
        // C2SLoginQuick.
        QuickKey = quick.key;
        Tell(OnQuickLoginSucceedCallback, quick.kind);
    });
    message.On<GS2C::LoggedOut>([](const GS2C::LoggedOut& logout) {
        LogIn("yellow", Engine::Format("logout type: {0}", logout.kind));
        // From here C2SLoginQuick sends nothing until a new key comes; a failed quick login,
        // handled below, leaves the key as it is.
        QuickKey = 0;
        Tell(OnQuickLoginLogOutCallback, logout.kind);
    });
    message.On<GS2C::QuickLoginFailed>([](const auto&) {
        LogIn("yellow", "瞬连失败");
        Tell(OnQuickLoginFailCallback);
    });
    message.On<GS2C::QuickLoginNeedless>([](const auto&) {
        LogIn("yellow", "无需瞬连");
        Tell(OnWithoutQuickLoginCallback);
    });
}

std::string NetLogin::GetMD5Hash(const std::string& buffer) const { return Engine::Md5::HexOf(buffer); }

// Packs the 32 hex digits of the MD5 into 16 bytes with the two halves of each byte exchanged,
// then fills up to 22 with zero bytes. A digest that starts with the digits "1fa0" gives the bytes
// F1 and 0A.
std::string NetLogin::CompressMD5Pwd(const std::string& sPwd) const {
    std::string digits = GetMD5Hash(sPwd);
    // Stepping by two and touching i + 1 needs an even count of digits, which MD5's 32 are.
    for (std::size_t i = 0; i < digits.size(); i += 2) std::swap(digits[i], digits[i + 1]);
    std::string bytes = Engine::FromHex(digits);
    bytes.resize(22);
    return bytes;
}

}  // namespace BKPublic::XB::Login
