#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "kit/account/init_helper.h"
#include "kit/account/ql_delegate.h"
#include "kit/account/quillon_language.h"
#include "kit/account/results.h"
#include "kit/account/servers/xelbor_server.h"
#include "kit/foundation/web/domain.h"

namespace BKPublic::DaDed::Vessel {

// What a code in a short message is for.
enum class SMSCode_UseScene { REG_ACCT = 4, MODIFY_PASS_BY_MOBILE = 5, EMAIL_BIND_MOBILE_CN = 6 };

// Everything that can be done with accounts. A platform account leads to a mobile account, and that one
// plays. The player hears of failures through ErrorOccur; a handler that is passed in gets the others.
class QLImplGS {
public:
    using Text = const std::string&;
    using Action = QLDelegate::Action;
    using MobileAction = QLDelegate::MobileAction;
    template <class Result>
    using Handler = const QuillonDelegate<Result>&;
    using Language = const std::optional<QuillonLanguage>&;

    // Set up in this order, as QLAccountSystem does.
    static void SetDomain(std::shared_ptr<DataCenter::Domain::Domain> domain);
    static void Init(Text gate, const std::optional<std::string>& signKey, MobileAction login,
                     std::shared_ptr<InitHelper> initHelper);
    static void SetGameServer(std::shared_ptr<GameServer::XelborServer> gameServerApi);

    // The active edition; throws before Init.
    static std::shared_ptr<InitHelper> InitType();
    static void SetInitType(std::shared_ptr<InitHelper> initHelper) { initType = std::move(initHelper); }
    template <class Edition>
    static bool InitTypeIs() {
        return std::dynamic_pointer_cast<Edition>(InitType()) != nullptr;
    }

    struct ErrorEventArgs {
        std::string errorCode, errorMsg;  // The key and its text.
        void Fields(auto& io) {
            io("errorCode", errorCode);
            io("errorMsg", errorMsg);
        }
    };
    using ErrorEvent = Engine::Delegate<void(Engine::Ref<Engine::Object> sender, ErrorEventArgs)>;
    static inline ErrorEvent ErrorOccuredHandler;  // Shows errors. Without one they come as toasts.
    static void ErrorOccur(Text errcode);
    static void ShowCheckDlg();  // The account is being cancelled; the player may stop that on a web page.

    // Logins, each behind the question for the present clauses.
    static void LogInWithMobile(Text mobileUser, Text mobilePwd);
    static void SwitchAccountWithMobile(Text mobileUser, Text mobilePwd);
    static void CheckBeforeLoginWithMobileUser(Text mobileUser, const Engine::Delegate<void(bool)>& callback);
    static void LogInWithQuillon(Text qlUser, Text qlPwd, Text deviceID);
    static void LogInWithFacebook(Text fbUser, Text fbPwd, int bindType, Text appUserId, Text nickName);
    // What the network says of its token is the account; `logIn` gets its mobile account.
    static void LogInWithFacebookToken(Text token, const MobileAction& logIn);
    static void LoginGameServerWithGoogleAccount(Text jsonData);
    static void LoginGameServerWithHuaweiAccount();
    static void LogInWithHuaweiData(Text playerId, Text playerLevel, Text playerSign, Text timestamp);
    static void LogInWithAppleData(Text userId, Text idToken, Text userName, bool changeAccount);
    static void ApplyNewIdentifier();  // A guest gets an account and plays.

    // To another account.
    static void RequestSwitchAccount(Text qlAcct, Text qlPwd, Text deviceID,
                                     Handler<ConversionResult> handler);
    static void RequestSwitchFBAccount(Text qlAcct, Text qlPwd, Text appUserId, Text nickName,
                                       Handler<ConversionResult> handler);
    static void ConvertFacebookToMobile(Text fbAccount, Text fbPassword, Text userId, Text nickName,
                                        const MobileAction& convertSuccessCallback);

    // Accounts for the mobile account that plays now.
    static void BindQuilLonToCurMoible(Text qlUser, Text password, Text deviceID,
                                       Handler<BindResult> handler);
    static void BindFacebookToCurMoible(Text fbAccount, Text fbPassword, Text appUserId, Text nickName,
                                        const Action& bindSuccessCB);
    static void SignUpAndBindMail(Text qlAcctEmail, Text qlPwd, Text deviceID, Handler<QLResult> handler);
    static void SignUpAndBindMailWithPhone(Text qlAcctEmail, Text qlPwd, Text phone, Text smsCode,
                                           Text areaCode, Text countryCode, Handler<QLResult> handler);

    // Questions to the game server.
    static void CheckAccountBindState(Text checkAccount, int checkBindType,
                                      const Engine::Delegate<void(bool)>& bindResult);
    static void RecheckQuillonPassword(Text quillonAcct, Text quillonPwd, Handler<QLResult> handler);
    static void RequestMailInfo(Text qlAcctMail, Handler<GetMailInfoResult> handler);
    static void QueryRoleInfo(int serverId, int bindType, const std::vector<std::string>& openIdList,
                              const std::vector<std::string>& appUserIdList,
                              Handler<QueryRoleInfoResult> handler);

    // Requests to the account centre. The handler gets every answer and judges its code.
    static void SignUpByMail(Text account, Text password, Text mailKey, Text mailCode, Text phone,
                             Text areaCode, Text countryCode, Text deviceID, Language language,
                             Handler<QLResult> handler);
    struct NewAccount {
        std::string account, password, deviceID;
        std::optional<std::string> smsToken =
            {};  // Of a phone number that was proved. A mail address has these:
        std::string mailcode = {}, mailcodekey = {}, phone = {}, areaCode = {};
    };
    static void SignUp(const NewAccount& wish, Language language, Handler<QLResult> handler);
    static void RequestSMSCode(Text phone, std::optional<SMSCode_UseScene> useScene, Language language,
                               Handler<QLResult> handler);
    static void RequestVoiceCode(Text phone, std::optional<SMSCode_UseScene> useScene, Language language,
                                 Handler<QLResult> handler);
    static void RequestImgCode(Handler<QLResult> handler);
    static void RequestResettingMethod(Text acct, Text vKey, Text vCode, Handler<QLResult> handler);
    static void ResendActiveMail(Text acct, Language language, Handler<QLResult> handler);
    static void RequestModifyPasswordByMobile(Text acct, Text phone, Text pwd, Text smsCode, Text smsKey,
                                              Text smsToken, Handler<QLResult> handler);
    static void BindEmailAccountToMobile(Text acct, Text phone, Text smsKey, Text smsCode, Text areaCode,
                                         Handler<QLResult> handler);
    static void CheckAccountState(Text acct, Handler<QLResult> handler);
    static void ResetQuilLonPasswordWithMail(Text acct, Language language, Handler<QLResult> handler);
    static void CheckSms(Text smsKey, Text smsCode, Handler<QLResult> handler);

    // What the player typed to register: 0 when it is fine, else -1, and the player hears why.
    static int ValidatePhoneRegisterInfo(Text phone, Text password, Text code);
    static int ValidateEMailRegisterInfo(Text mail, Text password, bool checkcode, Text code);

    // Of the last login with a platform account.
    static inline std::optional<std::string> m_sQlAccount, m_sQlPwd, CachedQuillonAccount;
    // The accounts that lead to the present one, by kind.
    static inline std::map<std::string, Vessel::AccountBindInfo> AccountBindInfo;

    // Signs registrations and the like in place of the salt.
    static inline std::optional<std::string> SignKey;

    // Takes the question for the clauses over. It gets whether to log in afterwards, and the mobile account.
    static inline Engine::Delegate<void(bool login, std::string mobileUser, std::string mobilePwd)>
        DadedCheckClauseVersion;

private:
    static inline std::shared_ptr<InitHelper> initType;
};

}  // namespace BKPublic::DaDed::Vessel
