#include "bindings/account_records.h"
#include "bindings/modules.h"
#include "kit/account/ql_account_system.h"
#include "kit/account/ql_config.h"

namespace Bindings {

using namespace BKPublic::DaDed;
using namespace BKPublic::DaDed::Vessel;
using BKPublic::DaDed::Vessel::GameServer::GameServerFactory;

namespace {

template <auto variable>
using ValueOf = std::remove_pointer_t<decltype(variable)>;

// One more handler for a slot, or what a slot or a switch holds from now on.
template <auto slot>
void Add(const ValueOf<slot>& handler) {
    *slot += handler;
}
template <auto variable>
void Set(const ValueOf<variable>& value) {
    *variable = value;
}

}  // namespace

void BindDaDed(const Lua::Module& module) {
    module.Library("QLAccountSystem")
        .Method<&QLAccountSystem::SetDomain>("SetDomain")
        .Method<&QLAccountSystem::Init>("Init")
        .Method<Lua::Pick<void(int, const std::string&, const std::string&, int)>(&QLAccountSystem::InitQLAuthSdk),
                Lua::Pick<void(int, const std::string&, const std::string&, const std::string&, int)>(&QLAccountSystem::InitQLAuthSdk)>("InitQLAuthSdk")
        .Method<&Set<&QLImplGS::SignKey>>("SetSignKey")
        .Method<&QLImplGS::LogInWithMobile>("LoginWithMobileAccount")
        .Method<&Add<&QLDelegate::SwitchMobileAccountHandler>>("SetSwitchMobileAccountHandler")
        .Method<&QLAccountSystem::OpenWelcomDialog>("OpenWelcomDialog")
        .Method<&QLAccountSystem::ShowWelcomDialogPermissionBackGround>("ShowWelcomDialogPermissionBackGround")
        .Method<&QLAccountSystem::OpenManageDialog>("OpenManageDialog")
        .Method<&QLAccountSystem::OpenSwitchDialog>("OpenSwitchDialog")
        .Method<&QLAccountSystem::OpenBindPhoneDialog>("OpenBindPhoneDialog")
        .Method<&QLAccountSystem::CloseAllDialog>("CloseAllDialog")
        .Method<&QLImplGS::SetGameServer>("SetGameServer")
        .Method<&Set<&QLConfig::EnableAreaCodeDropdown>>("EnableAreaCodeDropdown")
        .Method<&Set<&QLConfig::EnableCloseDialogVerification>>("EnableCloseDialogVerification")
        .Method<&Set<&QLDelegate::SavedLocalMobileAccountHandler>>("SetSavedLocalMobileAccountHandler")
        .Method<&QLImplGS::CheckBeforeLoginWithMobileUser>("CheckMobileUserPermissionBeforeLogin")
        .Method<&QLAccountSystem::IsBindingQuillonAccount>("IsBindingQuillonAccount")
        .Method<&QLAccountSystem::GetQuillonAccount>("GetQuillonAccount")
        .Method<&QLAccountSystem::GetBindingData>("GetBindingData")
        .Method<&Add<&QLDelegate::OnBindQuillonAccount>>("SetOnBindQuillonAccountDelegate")
        .Method<&Add<&QLDelegate::OnRegistered>>("SetOnRegisteredDelegate")
        .Method<&Add<&QLDelegate::OnOpenDialogBind>>("SetOnOpenDialogBindDelegate")
        .Method<&Add<&QLDelegate::OnCloseDialogBind>>("SetOnCloseDialogBindDelegate")
        .Method<&Add<&QLDelegate::OnOpenDialogVerification>>("SetOnOpenDialogVerificationDelegate")
        .Method<&Add<&QLDelegate::OnCloseDialogVerification>>("SetOnCloseDialogVerificationDelegate")
        .Method<&QLAccountSystem::SetChangeAccountTipButtonActive>("SetChangeAccountTipButtonActive")
        .Method<&QLAccountSystem::SetChangeAccountTipMessage>("SetChangeAccountTipMessage")
        .Method<&Set<&QLConfig::EnableFindGuestAccount>>("EnableFindGuestAccount")
        .Method<&Add<&QLDelegate::FindGuestAccountHandler>>("SetFindGuestAccountAsyncDelegate")
        .Method<&Add<&QLDelegate::OnSelectGuestAccountDataHandler>>("SetOnSelectGuestAccountDelegate")
        .Method<&Set<&QLConfig::EnableOfflineLogin>>("EnableOfflineLogin")
        .Method<&Add<&QLDelegate::LoginOfflineHandler>>("SetOfflineLoginDelegate")
        .Method<&Set<&QLConfig::EnableFacebookLogin>>("EnableFacebookLogin")
        .Method<&Set<&QLConfig::EnableAppleLogin>>("EnableAppleLogin")
        .Method<&Set<&QLConfig::EnableGoogleLogin>>("EnableGoogleLogin")
        .Method<&Set<&QLConfig::EnableAdjustWithScreenKeyboard>>("EnableAdjustWithScreenKeyboard")
        .Method<&Set<&QLConfig::EnableGuestLogin>>("EnableGuestLogin")
        .Method<&Set<&QLConfig::EnableInternalWeb>>("EnableInternalWeb")
        .Method<&QLAccountSystem::GetAppleBindInfo>("GetAppleBindInfo")
        .ReadOnly<&QLAccountSystem::MainlandDefault>("MainlandDefault")
        .ReadOnly<&QLAccountSystem::MainlandReview>("MainlandReview")
        .ReadOnly<&QLAccountSystem::AppstoreReview>("AppstoreReview")
        .ReadOnly<&QLAccountSystem::Taiwan>("Taiwan")
        .ReadOnly<&QLAccountSystem::USA>("USA");

    module.Library("QLDelegate")
        .Variable<&QLDelegate::LoginWithMobileAccountHandler>("LoginWithMobileAccountHandler")
        .Variable<&QLDelegate::LoginOfflineHandler>("LoginOfflineHandler")
        .Variable<&QLDelegate::OnOpenDialogBind>("OnOpenDialogBind")
        .Variable<&QLDelegate::OnCloseDialogBind>("OnCloseDialogBind")
        .Variable<&QLDelegate::SwitchMobileAccountHandler>("SwitchMobileAccountHandler")
        .Variable<&QLDelegate::RecheckQuillonPasswordHandler>("RecheckQuillonPasswordHandler")
        .Variable<&QLDelegate::SavedLocalMobileAccountHandler>("SavedLocalMobileAccountHandler")
        .Variable<&QLDelegate::FindGuestAccountHandler>("FindGuestAccountHandler")
        .Variable<&QLDelegate::OnSelectGuestAccountDataHandler>("OnSelectGuestAccountDataHandler")
        .Variable<&QLDelegate::OnBindQuillonAccount>("OnBindQuillonAccount")
        .Variable<&QLDelegate::OnCloseDialogVerification>("OnCloseDialogVerification")
        .Variable<&QLDelegate::OnOpenDialogVerification>("OnOpenDialogVerification")
        .Variable<&QLDelegate::OnRegistered>("OnRegistered")
        .Variable<&QLDelegate::OnLoginGameServerWithFBAccount>("OnLoginGameServerWithFBAccount")
        .Variable<&QLDelegate::OnLoginGameServerWithGoogleAccount>("OnLoginGameServerWithGoogleAccount")
        .Variable<&QLDelegate::OnLoginGameServerWithAppleAccount>("OnLoginGameServerWithAppleAccount")
        .Variable<&QLDelegate::SetBindFacebookAccount>("SetBindFacebookAccount")
        .Variable<&QLDelegate::OnGameServerPushAccountBindInfo>("OnGameServerPushAccountBindInfo")
        .Variable<&QLDelegate::OnLoginMobileAccount>("OnLoginMobileAccount")
        .Variable<&QLDelegate::OnBindQuillon>("OnBindQuillon")
        .Variable<&QLDelegate::OnSignUpQuillon>("OnSignUpQuillon")
        .Variable<&QLDelegate::GotExternalWritePermissionAndroid>("GotExternalWritePermissionAndroid")
        .Variable<&QLDelegate::OnQLAccountCB>("OnQLAccountCB")
        .Variable<&QLDelegate::OnRERazezMobileCB>("OnRERazezMobileCB")
        .Variable<&QLDelegate::OpenRERazezDialogHandle>("OpenRERazezDialogHandle")
        .Variable<&QLDelegate::OnRERazezChannelAccount>("OnRERazezChannelAccount");

    module.Class<XelborServerFactory, GameServerFactory>("XelborServerFactory")
        .Method<&XelborServerFactory::CreateGameServer>("CreateGameServer")
        .New();
    module.Class<InitHelper>("InitHelper");  // Scripts pass on what MainlandDefault and its like give them.
    module.Class<QuillonLanguage>("QuillonLanguage")
        .New()
        .Variable<&QuillonLanguage::LanguageCode>("LanguageCode")
        .Variable<&QuillonLanguage::LanguageValue>("LanguageValue");
}

void BindDaDedVessel(const Lua::Module& module) {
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
        .Method<&QLImplGS::SignUp>("SignUp")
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
        .Variable<&QLImplGS::SignKey>("SignKey");

    module.Class<AccountBindInfo>("AccountBindInfo")
        .New()
        .Variable<&AccountBindInfo::bindType>("bindType")
        .Variable<&AccountBindInfo::bindAcct>("bindAcct")
        .Variable<&AccountBindInfo::nick>("nick")
        .Variable<&AccountBindInfo::appuid>("appuid");
    module.Enum<SMSCode_UseScene>("SMSCode_UseScene");
}

void BindDaDedGameServer(const Lua::Module& module) {
    module.Class<GameServerFactory>("GameServerFactory")
        .Method<&GameServerFactory::CreateGameServer>("CreateGameServer")
        .Variable<&GameServerFactory::GameServer>("GameServer");
    module.Class<BKPublic::DaDed::Vessel::GameServer::XelborServer>("XelborServer");
}

}  // namespace Bindings
