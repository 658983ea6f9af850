#include "kit/account/operations/clause_gate.h"

#include "kit/account/account_ui.h"
#include "kit/account/device/service_permission.h"
#include "kit/account/operations/game_server_requests.h"
#include "kit/account/ql_config.h"
#include "kit/account/quillon_logger.h"

namespace BKPublic::DaDed::Vessel {
namespace {

bool SomebodyPlayedHere() {
    return QLDelegate::SavedLocalMobileAccountHandler && QLDelegate::SavedLocalMobileAccountHandler();
}

void AskForAgreement(int stored, int remote, const AccountUI::Switch& choice) {
    if (QLConfig::IsOverseaVersion)
        accountUI.AskForAgreement(QLConfig::UseWebOverseaTerms ? Agreement::OverseaWeb : Agreement::Oversea,
                                  remote, choice);
    else
        accountUI.AskForAgreement(QLConfig::UseNewTerms ? Agreement::MainlandNewTerms : Agreement::Mainland,
                                  stored < 0 ? 0 : remote, choice);
}

// Calls back with whether the player agrees to the server's clauses, and keeps that he did.
void CheckAgreement(const std::string& mobileUser, int remote, const AccountUI::Switch& done) {
    int stored = ServicePermission::GetClauseVersionWithMobileUser(mobileUser);
    QuillonLogger.Info("RequestClauseVersion version:{0}, local Clause version:{1}", remote, stored);
    if (stored >= remote) return done(true);
    AskForAgreement(stored, remote, [=](bool agreed) {
        done(agreed);
        if (agreed) ServicePermission::SaveClauseVersionWithMobileUser(mobileUser, remote);
    });
}

}  // namespace

void LogInWithPermission(const MobileLogin& loginAction, const std::string& mobileUser,
                         const std::string& mobilePwd) {
    if (!QLConfig::EnableQLServicePermission) return loginAction(mobileUser, mobilePwd);
    if (auto& takesOver = QLImplGS::DadedCheckClauseVersion) return takesOver(true, mobileUser, mobilePwd);
    TheGameServer().RequestClauseVersion([=](bool, int remote) {
        if (!SomebodyPlayedHere()) {
            loginAction(mobileUser, mobilePwd);
            return ServicePermission::SaveClauseVersionWithMobileUser(mobileUser, remote);
        }
        CheckAgreement(mobileUser, remote, [=](bool agreed) {
            if (agreed) loginAction(mobileUser, mobilePwd);
        });
    });
}

void QLImplGS::CheckBeforeLoginWithMobileUser(Text mobileUser, const Engine::Delegate<void(bool)>& callback) {
    if (!QLConfig::EnableQLServicePermission) return callback(true);
    if (DadedCheckClauseVersion) return DadedCheckClauseVersion(false, mobileUser, "");
    TheGameServer().RequestClauseVersion(
        [=](bool, int remote) { CheckAgreement(mobileUser, remote, callback); });
}

}  // namespace BKPublic::DaDed::Vessel
