#include "bindings/account_records.h"
#include "bindings/modules.h"
#include "kit/account/ql_account_system.h"

namespace Bindings::Classes {

using namespace BKPublic::DaDed;
using namespace BKPublic::DaDed::Vessel;

namespace {

using Text = const std::string&;

void SignUp(bool byPhone, Text account, Text password, Text mailcode, Text mailcodekey, Text phone, Text smsToken,
            Text areaCode, Text deviceID, const std::optional<QuillonLanguage>& language,
            const QuillonDelegate<QLResult>& handler) {
    QLImplGS::SignUp({account, password, deviceID, byPhone ? std::optional(smsToken) : std::nullopt, mailcode, mailcodekey, phone, areaCode},
                     language, handler);
}

}  // namespace

void bk_public_daded_vessel(const Lua::Module& global) {
    const Lua::Module module(global, "BKPublic.DaDed.Vessel");
    module.Class<QLImplGS>("QLImplGS")
        .Method<&QLImplGS::SetDomain>("SetDomain")
        .Method<&QLImplGS::Init>("Init")
        .Method<&QLImplGS::SetGameServer>("SetGameServer")
        .Method<&QLImplGS::ErrorOccur>("ErrorOccur")
        .Method<&QLImplGS::LogInWithQuillon>("LogInWithQuillon")
        .Method<&QLImplGS::LogInWithFacebook>("LogInWithFacebook")
        .Method<&QLImplGS::LoginGameServerWithGoogleAccount>("LoginGameServerWithGoogleAccount")
        .Method<&QLImplGS::LoginGameServerWithHuaweiAccount>("LoginGameServerWithHuaweiAccount")
        .Method<&QLImplGS::LogInWithAppleData>("LogInWithAppleData")
        .Method<&QLImplGS::LogInWithHuaweiData>("LogInWithHuaweiData")
        .Method<&QLImplGS::LogInWithMobile>("LogInWithMobile")
        .Method<&QLImplGS::BindQuilLonToCurMoible>("BindQuilLonToCurMoible")
        .Method<&QLImplGS::ConvertFacebookToMobile>("ConvertFacebookToMobile")
        .Method<&QLImplGS::BindFacebookToCurMoible>("BindFacebookToCurMoible")
        .Method<&QLImplGS::RequestSwitchAccount>("RequestSwitchAccount")
        .Method<&QLImplGS::RequestSwitchFBAccount>("RequestSwitchFBAccount")
        .Method<&QLImplGS::SwitchAccountWithMobile>("SwitchAccountWithMobile")
        .Method<&QLImplGS::CheckBeforeLoginWithMobileUser>("CheckBeforeLoginWithMobileUser")
        .Method<&QLImplGS::SignUpAndBindMail>("SignUpAndBindMail")
        .Method<&QLImplGS::SignUpAndBindMailWithPhone>("SignUpAndBindMailWithPhone")
        .Method<&QLImplGS::RequestMailInfo>("RequestMailInfo")
        .Method<&QLImplGS::CheckAccountBindState>("CheckAccountBindState")
        .Method<&QLImplGS::QueryRoleInfo>("QueryRoleInfo")
        .Method<&QLImplGS::ApplyNewIdentifier>("ApplyNewIdentifier")
        .Method<&QLImplGS::SignUpByMail>("SignUpByMail")
        .Method<&SignUp>("SignUp")
        .Method<&QLImplGS::RequestSMSCode>("RequestSMSCode")
        .Method<&QLImplGS::RequestVoiceCode>("RequestVoiceCode")
        .Method<&QLImplGS::RequestImgCode>("RequestImgCode")
        .Method<&QLImplGS::RequestResettingMethod>("RequestResettingMethod")
        .Method<&QLImplGS::ResendActiveMail>("ResendActiveMail")
        .Method<&QLImplGS::RequestModifyPasswordByMobile>("RequestModifyPasswordByMobile")
        .Method<&QLImplGS::BindEmailAccountToMobile>("BindEmailAccountToMobile")
        .Method<&QLImplGS::CheckAccountState>("CheckAccountState")
        .Method<&QLImplGS::ResetQuilLonPasswordWithMail>("ResetQuilLonPasswordWithMail")
        .Method<&QLImplGS::RecheckQuillonPassword>("RecheckQuillonPassword")
        .Method<&QLImplGS::CheckSms>("CheckSms")
        .New()
        .Variable<&QLImplGS::ErrorOccuredHandler>("ErrorOccuredHandler")
        .Variable<&QLImplGS::m_sQlAccount>("m_sQlAccount")
        .Variable<&QLImplGS::m_sQlPwd>("m_sQlPwd")
        .Variable<&QLImplGS::DadedCheckClauseVersion>("DadedCheckClauseVersion")
        .Variable<&QLImplGS::CachedQuillonAccount>("CachedQuillonAccount")
        .ReadOnly<&QLImplGS::AccountBindInfo>("AccountBindInfo")
        .Variable<&QLImplGS::InitType, &QLImplGS::SetInitType>("InitType")
        .Variable<[] { return ToBytes(QLImplGS::SignKey); },
                  [](std::optional<std::string> key) { QLImplGS::SignKey = std::move(key); }>("SignKey");

    module.Class<AccountBindInfo>("AccountBindInfo")
        .New()
        .Variable<&AccountBindInfo::bindType>("bindType")
        .Variable<&AccountBindInfo::bindAcct>("bindAcct")
        .Variable<&AccountBindInfo::nick>("nick")
        .Variable<&AccountBindInfo::appuid>("appuid");
    module.Enum<SMSCode_UseScene>("SMSCode_UseScene");
}

}  // namespace Bindings::Classes
