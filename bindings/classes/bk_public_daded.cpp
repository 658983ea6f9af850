#include "bindings/account_records.h"
#include "bindings/modules.h"
#include "kit/account/ql_account_system.h"
#include "kit/account/ql_config.h"
#include "kit/account/rules/utilities.h"

namespace Bindings::Classes {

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

void bk_public_daded(const Lua::Module& global) {
    const Lua::Module module(global, "BKPublic.DaDed");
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
        .Method<&Utilities::IsOwnMail>("IsOwnMail")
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

}  // namespace Bindings::Classes
