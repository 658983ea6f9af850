#include "kit/identity/certificates/cert_system.h"

#include "kit/account/ql_account_system.h"
#include "kit/foundation/pub_interface.h"
#include "kit/identity/certificates/cert_error.h"
#include "kit/identity/certificates/cert_ui_manager.h"
#include "kit/identity/certificates/datastorage.h"
#include "kit/identity/certificates/panel_drive.h"
#include "kit/identity/certificates/panel_start.h"
#include "kit/identity/certificates/panel_verify_phone.h"
#include "kit/identity/certificates/panel_verify_ql.h"
#include "kit/identity/certificates/phone_facts.h"
#include "kit/identity/certificates/xb_game_server.h"

namespace BKPublic::Cert {

static bool IsLoggedIn() { return PubInterfaceMgr::Instance()->GetPubInterface()->IsLoginSuccess(); }

void CertSystem::Init() { XBGameServer::CreateInstance(); }

void CertSystem::SetInformProjectAction(const Action& InstallCertResult, const Action& NeedInstall) {
    InstallCertResultNotLogin = InstallCertResult;
    NeedInstallNotLogin = NeedInstall;
}

void CertSystem::GoBack() {
    const Action goBack = wayBack;  // The next login has another one.
    DaDed::identityNews.BeginLogin();
    DaDed::Vessel::AccessAuthentication::CurrentAccessAuthentication = nullptr;
    goBack();
}

void CertSystem::OpenStart() {
    if (!DaDed::QLAccountSystem::IsBindingQuillonAccount()) return;
    if (Datastorage::Instance()->IsCert())
        CertUIManager::GetDialog<PanelDrive>().Open(Approve::No);
    else
        CertUIManager::OpenDialog<PanelStart>();
}

void CertSystem::CloseAllDialog() { CertUIManager::CloseAll(); }

void CertSystem::Install(C2GS::InstallCer proof, Silently silently) {
    AddPhoneFacts(proof);
    isInstalling = true;
    isSilent = silently == Silently::Yes;
    if (isSilent)
        XB::SendPublic(proof);
    else
        XBGameServer::Send(proof);
}

void CertSystem::NeedInstallCer(const WaysToProve& ways) {
    if (IsLoggedIn()) {
        if (auto start = CertUIManager::Showing<PanelStart>()) start->AskForPhoneCode(ways);
        return;
    }
    if (const std::string token = Datastorage::Instance()->GetToken(); !token.empty()) {
        tokenInstall = ways;
        Install({.sToken = token});
    } else {
        // After a lost connection the player goes on with what he types, here or in the account dialogs.
        if (!std::exchange(isCodeWanted, true)) DaDed::accountUI.CloseAll();
        AskForCode(CertifyPhone, ways);
    }
    if (NeedInstallNotLogin) NeedInstallNotLogin();
}

void CertSystem::NotifyInstallCer(const GS2C::NotifyInstallCer& order) {
    Install({.iCode = order.iCode, .sVerifyKey = order.sVerifyKey, .sToken = order.sToken}, Silently::Yes);
}

void CertSystem::InstallCerResult(const GS2C::InstallCerResult& answer) {
    const bool wasExpected = std::exchange(isInstalling, false);
    if (answer.iRet != 0) {
        if (!isSilent) Error::SendInstallError(answer.iRet);
        return GiveUpToken();
    }
    const bool isNew = Datastorage::Instance()->SaveCert(answer.sPrivateKey);
    if (!isNew && !wasExpected) return;  // The same answer once more.
    isCodeWanted = false;
    tokenInstall.reset();
    CertUIManager::Hide<PanelVerifyPhone>();
    CertUIManager::Hide<PanelVerifyQL>();
    if (!IsLoggedIn()) {
        if (InstallCertResultNotLogin) InstallCertResultNotLogin();
    } else if (!isSilent) {
        CertUIManager::OpenDialog<PanelSuccess>();
    }
}

void CertSystem::GiveUpToken() {
    if (auto ways = std::exchange(tokenInstall, std::nullopt)) NeedInstallCer(*ways);
}

// Whatever was asked was about another account.
void CertSystem::OnBeginLogin() {
    isCodeWanted = false;
    tokenInstall.reset();
    CloseAllDialog();
}

void CertSystem::OnBindQuillon(Text account) {
    const std::string token = Datastorage::Instance()->GetTokenByAcc(account);
    if (!token.empty()) Install({.sToken = token}, Silently::Yes);
}

void CertSystem::OnSignUpQuillon(Text account, Text token) {
    Datastorage::Instance()->AccountToken(account, token);
}

void ListenToAccounts() {
    auto tell = [](auto method) {
        return [method](const auto&... news) {
            if (CertSystem::HasInstance()) (CertSystem::Instance().get()->*method)(news...);
        };
    };
    auto& news = DaDed::identityNews;
    news.OnBindQuillon = tell(&CertSystem::OnBindQuillon);
    news.OnSignUpQuillon = tell(&CertSystem::OnSignUpQuillon);
    news.BeginLogin += tell(&CertSystem::OnBeginLogin);
}

}  // namespace BKPublic::Cert
