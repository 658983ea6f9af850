#pragma once

#include "engine/base/delegate.h"
#include "kit/foundation/singleton.h"
#include "kit/identity/real_name/sent_identities.h"

namespace BKPublic::Verification {

// Whether the player's identity is known.
enum BindFlag {
    Bind_None = 0,
    Bind_Success = 1,
    Bind_Check = 2,  // Known, and the authority still checks it.
    Bind_Fail = 3,   // The authority refused it; it must be given again.
    Bind_Reset = 4,  // The player gives another one.
};

enum ForceBindFlag { Bind_Force = 1, Bind_NoForce = 2 };

// The centre of the real-name check: what is known of the player, how an identity is sent, and what the game
// does in its own way. It opens and closes the panels.
class VerificationMgr : public Singleton<VerificationMgr> {
public:
    using Text = const std::string&;
    using Action = Engine::Delegate<void()>;
    using VerificationSuccessDelegate = Engine::Delegate<void(bool bSuccess), struct VerificationSuccessName>;
    using QueryVerifyInfoDelegate = Engine::Delegate<void(), struct QueryVerifyInfoName>;
    using RequestVerificationInfoDelegate = Engine::Delegate<void(), struct RequestVerificationInfoName>;
    using SendVerificationInfoDelegate =
        Engine::Delegate<void(int areanum, std::string iIDCard, std::string iName),
                         struct SendVerificationInfoName>;
    using IdentityInfoForQLAccountDelegate =
        Engine::Delegate<void(std::string sAccount, int Area, std::string sIDCard, std::string sName,
                              int iPlatform),
                         struct IdentityInfoForQLAccountName>;
    using NewIdentityInfoForQLAccountDelegate =
        Engine::Delegate<void(int iType, int Area, std::string sIDCard, std::string sName,
                              std::string sAccount, int iPlatform),
                         struct NewIdentityInfoForQLAccountName>;
    using OnCurfewTimeDelegate = Engine::Delegate<void(std::string sMsg), struct OnCurfewTimeName>;
    using OnTimeLimiteDelegate =
        Engine::Delegate<void(int iMinute, std::string sMsg), struct OnTimeLimiteName>;

    void Init() override { InitPanel(); }
    void InitPanel();
    void SetUseProtocol(bool useOldProtocol) { isUseOldProtocol = useOldProtocol; }  // Before set-up.
    void SetUnderAgeAccessFlag(bool bFlag, int iAge);
    void SetGuideToBindPathUIPath(Text sAssetName, Text sPackageName);
    void SetbShowAreaList(bool flag) { isShowAreaList = flag; }  // Players choose their region.
    bool GetbShowAreaList() const { return isShowAreaList; }

    void SetbVerificationSuccessDelegate(const VerificationSuccessDelegate& tell) {
        VerificationSuccessCB = tell;
    }
    void SetIdentityInfoForQLAccountDelegate(const IdentityInfoForQLAccountDelegate& send) {
        IdentityInfoForQLAccount = send;
    }
    void SetSendVerificationInfoDelegate(const SendVerificationInfoDelegate& send) {
        SendVerificationInfo = send;
    }
    void SetRequestVerificationInfoDelegate(const RequestVerificationInfoDelegate& send) {
        RequestVerificationInfo = send;
    }
    void SetQueryVerifyInfoDelegate(const QueryVerifyInfoDelegate& send) { QueryVerifyInfo = send; }
    void SetOnCurfewTimeDelegate(const OnCurfewTimeDelegate& tell) { OnCurfewTime = tell; }
    void SetOnTimeLimiteDelegate(const OnTimeLimiteDelegate& tell) { OnTimeLimite = tell; }
    void SetShowGuideDelegate(const Engine::Delegate<void(int)>& show) { OnShowGuidePanel = show; }
    void SetCloseGuideDelegate(const Action& close) { OnCloseGuidePanel = close; }

    void SetQLAccount(Text account) { m_sQLAccount = account; }
    Text GetQLAccount() const { return m_sQLAccount; }

    // What the server tells. Names and numbers are forgotten at once.
    void OnIDCardInfoReceived(int iBindflag, Text /*iIDNum*/, Text /*iName*/) { sBindFlag = iBindflag; }
    void OnBindFlagReceivd(int iBindflag);
    void OnGuideReceivd(int iBindflag) { sGuideFlag = iBindflag; }
    void OnStatusChanged(int iMask) { sMask = iMask; }
    void OnAcctInfoReceived(int errid);
    bool IsBind() const { return sBindFlag == Bind_Success || sBindFlag == Bind_Check; }

    void ShowVerificatonPanel(int iBindFlag, Text sIDNum, Text sName);
    void ShowNewVerificatonPanel(int bindFlag, bool showCloseBtn, Text idNum, Text name);
    void ShowVerificatonGuidePanel(int Bind_ForceFlag);
    void ShowTeenLoginTipsPanel();
    void OnQuillonCallBack();  // A platform account was bound or registered.

    // Its first two characters and stars.
    std::string CodeIDCard(Text sIDCard) const;

    // The identity is that of an account which was just registered by phone or mail, m_sQLAccount, and not of
    // the one that plays. Ends with the accepted identity or the next login.
    bool isFirstLogin = false, isMailRegister = false;
    Action OnQLLogin, OnRegisterSuccess;  // Run once it is accepted.
    bool IsRegistering() const { return isFirstLogin || isMailRegister; }
    void EndRegistration();

    void SendIdentity(int area, Text sIDCard, Text sName);
    void TakeAnswer(int errid);  // Counts only while the form is open for the account that it is about.

    bool isUseOldProtocol = false;
    std::string m_sQLAccount;

    // How things are sent. The protocols fill these in.
    QueryVerifyInfoDelegate QueryVerifyInfo;
    RequestVerificationInfoDelegate RequestVerificationInfo;
    SendVerificationInfoDelegate SendVerificationInfo;
    IdentityInfoForQLAccountDelegate IdentityInfoForQLAccount;
    NewIdentityInfoForQLAccountDelegate NewIdentityInfoForQLAccount;

    // For the game, which may show some things in its own way.
    VerificationSuccessDelegate VerificationSuccessCB;
    OnCurfewTimeDelegate OnCurfewTime;
    OnTimeLimiteDelegate OnTimeLimite;
    Action OnOpenVerification, OnCloseVerification;
    Engine::Delegate<void(int)> OnShowGuidePanel;
    Action OnCloseGuidePanel, OpenCustomKefu, OnCloseChangeTips;

    // The panels' ways out: people who help, and another account.
    void OpenKefu() const;
    bool ChangeAccount();  // False while the game can't do it.
    // Filled by the game: forgets the account that plays and lets the player log in anew.
    static inline Engine::Delegate<bool()> DeleteAccountAndRelogin;

private:
    void CloseGuide() const;
    std::string AccountOnForm() const { return IsRegistering() ? m_sQLAccount : ""; }

    int sBindFlag = Bind_None, sGuideFlag = Bind_NoForce, sMask = 0;
    bool isShowAreaList = false;
    int iErrorCount = 0;
    SentIdentities sentIdentities;
};

}  // namespace BKPublic::Verification
