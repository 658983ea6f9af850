#include "kit/identity/real_name/real_name_news.h"

#include "kit/account/account_ui.h"
#include "kit/identity/real_name/anti_addiction_mgr.h"
#include "kit/identity/real_name/verification_mgr.h"
#include "kit/net/error_tip_mgr.h"

namespace BKPublic::Verification {
namespace {

void AskForRealName(const DaDed::NewAccount& account) {
    auto manager = VerificationMgr::Instance();
    // Where the game doesn't use the check, the form couldn't send anything.
    if (!manager->NewIdentityInfoForQLAccount && !manager->IdentityInfoForQLAccount) return account.Accept();
    manager->EndRegistration();  // Of the one before.
    manager->SetQLAccount(account.name);
    manager->isFirstLogin = !account.isMailRegister;
    manager->isMailRegister = account.isMailRegister;
    manager->OnQLLogin = account.OnQLLogin;
    manager->OnRegisterSuccess = account.OnRegisterSuccess;
    manager->ShowVerificatonPanel(Bind_None, "", "");
}

}  // namespace

void ListenToAccounts() {
    auto& news = DaDed::identityNews;
    news.SetQLAccount = [](const std::string& account) {
        VerificationMgr::Instance()->SetQLAccount(account);
    };
    news.OnQuillonCallBack = [] { VerificationMgr::Instance()->OnQuillonCallBack(); };
    news.AskForRealName = &AskForRealName;
    news.BeginLogin = [] {
        VerificationMgr::Instance()->EndRegistration();
        AntiAddictionMgr::Instance()->CloseAntiAddictionPanel();
    };
    Login::ErrorTipMgr::openMinorsPanel = [](const std::string& message, const TextMap& parameters) {
        auto minors = AntiAddictionMgr::Instance();
        if (minors->bIsUsingPubUI) minors->OpenAntiAddictionPanel(message, parameters, false);
        return minors->bIsUsingPubUI;
    };
}

}  // namespace BKPublic::Verification
