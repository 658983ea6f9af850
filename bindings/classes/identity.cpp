#include "bindings/modules.h"
#include "bindings/singletons.h"
#include "game/identity/cert_manager.h"
#include "game/identity/verification_manager.h"
#include "kit/identity/real_name/verification_check.h"
#include "script/lua/any_value.h"

namespace Bindings::Classes {

void identity(const Lua::Module& global) {
    global.Class<VerificationManager, Engine::Component>("VerificationManager")
        .Method<&VerificationManager::Init>("Init")
        .Method<&VerificationManager::OpenVerificationUI>("OpenVerificationUI")
        .Method<&VerificationManager::OpenVerificationUImyself>("OpenVerificationUImyself")
        .Method<&VerificationManager::IsBind>("IsBind")
        .Method<&VerificationManager::OpenVerificationTipForm>("OpenVerificationTipForm")
        .Method<&VerificationManager::OnCurfewTime>("OnCurfewTime")
        .Method<&VerificationManager::OnTimeLimite>("OnTimeLimite");

    global.Class<CertManager>("CertManager")
        .New()
        .Method<&CertManager::SetCertInform>("SetCertInform")
        .Method<&CertManager::SetWayBack>("SetWayBack")
        .Method<&CertManager::GetExtraCertData>("GetExtraCertData")
        .Method<&CertManager::OpenCertForm>("OpenCertForm")
        .Method<&CertManager::CloseCertForm>("CloseCertForm")
        .Method<&CertManager::IsCerted>("IsCerted");

    using namespace BKPublic::Verification;
    BindKitSingleton<VerificationMgr>({global, "BKPublic"}, "Singleton_BKPublic_Verification_VerificationMgr");
    const Lua::Module module(global, "BKPublic.Verification");
    module.Class<VerificationCheck>("VerificationCheck")
        .New()
        .Method<&VerificationCheck::GetAccessAge>("GetAccessAge")
        .Method<&VerificationCheck::SetAccessFlag>("SetAccessFlag")
        .Method<&VerificationCheck::CheckIDCard>("CheckIDCard")
        .Method<&VerificationCheck::GetIDCardTips>("GetIDCardTips")
        .Method<&VerificationCheck::GetOtherCardTips>("GetOtherCardTips")
        .Method<&VerificationCheck::GetRealNameTips>("GetRealNameTips")
        .Method<&VerificationCheck::GetOverSeaNameTips>("GetOverSeaNameTips")
        .Method<&VerificationCheck::GetIDCardAge>("GetIDCardAge")
        .Variable<&VerificationCheck::accessAge>("accessAge")
        .Variable<&VerificationCheck::areaid_array>("areaid_array")
        .Variable<&VerificationCheck::other_array>("other_array");

    module.Class<VerificationMgr, BKPublic::Singleton<VerificationMgr>>("VerificationMgr")
        .New()
        .Method<&VerificationMgr::Init>("Init")
        .Method<&VerificationMgr::InitPanel>("InitPanel")
        .Method<&VerificationMgr::SetUseProtocol>("SetUseProtocol")
        .Method<&VerificationMgr::SetUnderAgeAccessFlag>("SetUnderAgeAccessFlag")
        .Method<&VerificationMgr::SetGuideToBindPathUIPath>("SetGuideToBindPathUIPath")
        .Method<&VerificationMgr::SetbShowAreaList>("SetbShowAreaList")
        .Method<&VerificationMgr::SetbVerificationSuccessDelegate>("SetbVerificationSuccessDelegate")
        .Method<&VerificationMgr::SetIdentityInfoForQLAccountDelegate>("SetIdentityInfoForQLAccountDelegate")
        .Method<&VerificationMgr::SetSendVerificationInfoDelegate>("SetSendVerificationInfoDelegate")
        .Method<&VerificationMgr::SetRequestVerificationInfoDelegate>("SetRequestVerificationInfoDelegate")
        .Method<&VerificationMgr::SetQueryVerifyInfoDelegate>("SetQueryVerifyInfoDelegate")
        .Method<&VerificationMgr::SetOnCurfewTimeDelegate>("SetOnCurfewTimeDelegate")
        .Method<&VerificationMgr::SetOnTimeLimiteDelegate>("SetOnTimeLimiteDelegate")
        .Method<&VerificationMgr::SetShowGuideDelegate>("SetShowGuideDelegate")
        .Method<&VerificationMgr::SetCloseGuideDelegate>("SetCloseGuideDelegate")
        .Method<&VerificationMgr::GetbShowAreaList>("GetbShowAreaList")
        .Method<&VerificationMgr::IsBind>("IsBind")
        .Method<&VerificationMgr::OnIDCardInfoReceived>("OnIDCardInfoReceived")
        .Method<&VerificationMgr::OnBindFlagReceivd>("OnBindFlagReceivd")
        .Method<&VerificationMgr::OnGuideReceivd>("OnGuideReceivd")
        .Method<&VerificationMgr::OnStatusChanged>("OnStatusChanged")
        .Method<&VerificationMgr::OnQuillonCallBack>("OnQuillonCallBack")
        .Method<&VerificationMgr::ShowVerificatonPanel>("ShowVerificatonPanel")
        .Method<&VerificationMgr::ShowNewVerificatonPanel>("ShowNewVerificatonPanel")
        .Method<&VerificationMgr::ShowTeenLoginTipsPanel>("ShowTeenLoginTipsPanel")
        .Method<&VerificationMgr::ShowVerificatonGuidePanel>("ShowVerificatonGuidePanel")
        .Method<&VerificationMgr::OnAcctInfoReceived>("OnAcctInfoReceived")
        .Method<&VerificationMgr::CodeIDCard>("CodeIDCard")
        .Method<&VerificationMgr::SetQLAccount>("SetQLAccount")
        .Method<&VerificationMgr::GetQLAccount>("GetQLAccount")
        .Variable<&VerificationMgr::isUseOldProtocol>("isUseOldProtocol")
        .Variable<&VerificationMgr::isFirstLogin>("isFirstLogin")
        .Variable<&VerificationMgr::isMailRegister>("isMailRegister")
        .Variable<&VerificationMgr::m_sQLAccount>("m_sQLAccount")
        .Variable<&VerificationMgr::QueryVerifyInfo>("QueryVerifyInfo")
        .Variable<&VerificationMgr::RequestVerificationInfo>("RequestVerificationInfo")
        .Variable<&VerificationMgr::SendVerificationInfo>("SendVerificationInfo")
        .Variable<&VerificationMgr::IdentityInfoForQLAccount>("IdentityInfoForQLAccount")
        .Variable<&VerificationMgr::NewIdentityInfoForQLAccount>("NewIdentityInfoForQLAccount")
        .Variable<&VerificationMgr::OnCurfewTime>("OnCurfewTime")
        .Variable<&VerificationMgr::OnTimeLimite>("OnTimeLimite")
        .Variable<&VerificationMgr::OnCloseChangeTips>("OnCloseChangeTips")
        .Variable<&VerificationMgr::OnQLLogin>("OnQLLogin")
        .Variable<&VerificationMgr::OnRegisterSuccess>("OnRegisterSuccess")
        .Variable<&VerificationMgr::OnShowGuidePanel>("OnShowGuidePanel")
        .Variable<&VerificationMgr::OnCloseGuidePanel>("OnCloseGuidePanel")
        .Variable<&VerificationMgr::OpenCustomKefu>("OpenCustomKefu")
        .Variable<&VerificationMgr::OnOpenVerification>("OnOpenVerification")
        .Variable<&VerificationMgr::OnCloseVerification>("OnCloseVerification");
}

}  // namespace Bindings::Classes
