#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/json.h"
#include "kit/foundation/singleton.h"
#include "kit/net/net_interface.h"

namespace BKPublic::XB::Login {

// Logs the player in to the game server: connect, hello, account, role. It answers the server's hello by
// itself; the rest the scripts do with it, on the connection that is current when they call.
class NetLogin : public Singleton<NetLogin> {
public:
    void Init() override;

    // Straight to the server or, with a goal, to a relay that leads there.
    void Connect(const std::string& directIp, int directPort, const std::string& goalIp, int goalPort);
    // When on, each hello is followed by the last account login again.
    void SetQuickLogin(bool enable) { QuickLogin = enable; }

    void C2SAnswerHello(int iSeed);
    void C2GSPCLoginCreateInfo();
    // With ver 1 the password travels as a digest. `result` is a JSON object with more facts for the server.
    void C2SLoginAccount(const std::string& acc, const std::string& pass, int ver, const std::string& result);
    void C2SChannelAccountLogin(const std::string& sAccountId, const std::string& sTicket,
                                const std::string& sFirm);
    void C2SRequestPlayerInfo(int playerID);
    void C2SAccountAdd(const std::string& Name, Engine::Json extTable = {});
    void C2SAccountLogin(int PlayerID);
    void C2SSkipLogin(int loginIndex, const std::string& loginkey);  // Goes on at another server.
    void C2SLoginQuit();
    void C2GSChaosTransPlatform(int roleId, int platform);

    // After a lost connection the server's key spares the player the login.
    void C2SLoginQuick(int playerID);  // Without a key nothing is sent.
    void C2SQuitGame();

    void GS2CLogin(std::shared_ptr<NetInterface> netObj);
    void GS2CQuickKey(std::shared_ptr<NetInterface> netObj);

    std::string GetMD5Hash(const std::string& buffer) const;
    std::string CompressMD5Pwd(const std::string& sPwd) const;  // 22 bytes.

    // What the server told. The scripts fill these.
    static inline Engine::Delegate<void()> OnConnectedGameServerHandler;
    static inline Engine::Delegate<void(std::vector<int> roles)> OnGetBriefListCallback;
    static inline Engine::Delegate<void(int role, std::string info)> OnBriefInfoCallback;
    static inline Engine::Delegate<void(int)> OnLoginSucceedCallback;
    using OnLoginSkipCallbackDelegate = Engine::Delegate<void(std::string skipIP, int skipPort, int skipIdx,
                                                              std::string skipKey, int skipServer),
                                                         struct OnLoginSkipCallbackDelegateName>;
    static inline OnLoginSkipCallbackDelegate OnLoginSkipCallback;
    static inline Engine::Delegate<void(int code)> OnLoginFailCallback;
    static inline Engine::Delegate<void(int, int, std::string)> OnPCLoginSendKey;
    static inline Engine::Delegate<void(int, std::string, std::string)> OnGetMobileAccountCB;
    static inline Engine::Delegate<void(int)> OnChaosLoginMobilePlatform;
    static inline Engine::Delegate<void(int, int)> OnGetChaosTransPlatformResult;
    static inline Engine::Delegate<void(int platform)> OnGetRolePlatform;
    static inline Engine::Delegate<void(int rule)> OnGetMultiPlatformRule;
    static inline Engine::Delegate<void(int type)> OnQuickLoginSucceedCallback, OnQuickLoginLogOutCallback;
    static inline Engine::Delegate<void()> OnQuickLoginFailCallback, OnWithoutQuickLoginCallback;

    // The messages' numbers, for scripts that speak with the server themselves.
    static inline int GS2C_GAME_PUBLIC = 209, C2GS_GAME_PUBLIC = 209;
    static inline int GS2C_PUBLOGIN = 224, GS2C_PUBLOGIN_HELLO = 1, GS2C_PUBLOGIN_EXTRA = 2,
                      GS2C_PUBLOGIN_BRIEF_LIST = 3, GS2C_PUBLOGIN_BRIEF_INFO = 4,
                      GS2C_PUBLOGIN_lOGIN_SUCCESS = 5, GS2C_PUBLOGIN_SKIP = 6, GS2C_PUBLOGIN_ERR = 7,
                      GS2C_PUBLOGIN_PCLogin = 8, GS2C_PUBLOGIN_CHAOS_TRANS_PLATFORM = 9,
                      GS2C_PCLogin_SendKey = 1, GS2C_IM_QRLogin = 3;
    static inline int C2GS_PUBLOGIN = 224, C2GS_PUBLOGIN_ANSWERHELLO = 1, C2GS_PUBLOGIN_ACCOUNT = 2,
                      C2GS_PUBLOGIN_BRIEF_INFO = 3, C2GS_PUBLOGIN_PLAYER_ADD = 4,
                      C2GS_PUBLOGIN_PLAYER_LOGIN = 5, C2GS_PUBLOGIN_SKIP_LOGIN = 6,
                      C2GS_PUBLOGIN_SUB_QUITGAME = 7, C2GS_PUBLOGIN_PCLogin = 8,
                      C2GS_PUBLOGIN_CHAOS_TRANS_PLATFORM = 9, C2GS_PUBLOGIN_CHANNELACCOUNT_LOGIN = 10;
    static inline int GS2C_PUBLOGIN_QUICK_KEY = 72, C2GS_PUBLOGIN_QUICK_LOGIN = 66;

private:
    std::string Account, Password, Result;  // Of the last account login.
    int EncryptVer = 0;
    static inline int QuickKey = 0;
    static inline bool QuickLogin = false;
};

}  // namespace BKPublic::XB::Login
