/*
 * Keeps the state of the real-name check and links the panels, the protocols and the game.
 * SendIdentity notes which account an identity is about and picks the delegate that sends it.
 * TakeAnswer compares the answer with the account now on the form and passes a match to
 * OnAcctInfoReceived, which counts failures or ends the registration and closes the panels. The
 * sending delegate for the chosen protocol must be filled before an identity is sent.
 */
#include "kit/identity/real_name/verification_mgr.h"

#include "engine/base/text.h"
#include "kit/account/account_ui.h"
#include "kit/foundation/log/pub_log.h"
#include "kit/foundation/pub_interface.h"
#include "kit/identity/real_name/certification_panel.h"
#include "kit/identity/real_name/comfirm_panels.h"
#include "kit/identity/real_name/teen_login_tips_panel.h"
#include "kit/identity/real_name/verification_check.h"
#include "kit/identity/real_name/verification_guide_panel.h"
#include "kit/identity/real_name/verification_panel.h"
#include "kit/social/customer_service/customer_service.h"
#include "kit/ui/panel_manger.h"

namespace BKPublic::Verification {
namespace {

constexpr auto packageName = "com.brasko.verification";
constexpr int failuresBeforeBan = 3;

const PubLog managerLog("verification");

void Run(const auto& hook) {
    if (hook) hook();
}

// Gives null after logging when the panel can't be opened, so callers test the result before they
// use it.
template <class Panel>
Engine::Ref<Panel> OpenOrTell(const char* name) {
    auto panel = UI::PanelManger::Instance()->OpenPanel<Panel>();
    if (!panel) managerLog.Info(std::string(name) + " is null");
    return panel;
}

}  // namespace

void VerificationMgr::InitPanel() {
    auto panels = UI::PanelManger::Instance();
    panels->AddPanelPrefab<VerificationPanel>("prefab/NameVerification", packageName);
    panels->AddPanelPrefab<VerificationComfirmPanel>("prefab/NameVerificationComfirm", packageName);
    panels->AddPanelPrefab<VerificationChildConfirmPanel>("prefab/NameVerificationChildConfirm", packageName);
    panels->AddPanelPrefab<CertificationPanel>("prefab/Certification", packageName);
    panels->AddPanelPrefab<TeenLoginTipsPanel>("prefab/TeenLoginTips", packageName);
}

void VerificationMgr::SetUnderAgeAccessFlag(bool bFlag, int iAge) {
    VerificationCheck::SetAccessFlag(bFlag, iAge);
}

// InitPanel registers no prefab for the guide, so its asset has to be named here before the guide
// is shown.
void VerificationMgr::SetGuideToBindPathUIPath(Text sAssetName, Text sPackageName) {
    UI::PanelManger::Instance()->AddPanelPrefab<VerificationGuidePanel>(sAssetName, sPackageName);
}

void VerificationMgr::OnBindFlagReceivd(int iBindflag) {
    sBindFlag = iBindflag;
    if (IsBind()) {
        // During a registration the form is about the new account, so news of the player's own
        // flag must not close it.
        if (!IsRegistering()) UI::PanelManger::Instance()->ClosePanel<VerificationPanel>();
        CloseGuide();
    }
    // Runs for every flag received, with true for Bind_Success and Bind_Check and false for the
    // rest.
    if (VerificationSuccessCB) VerificationSuccessCB(IsBind());
}

void VerificationMgr::OnAcctInfoReceived(int errid) {
    // An identity that the new account has already is the one whose answer was lost.
    constexpr int Err_Exists = 58;
    if (errid != 0 && !(errid == Err_Exists && IsRegistering())) {
        // Failures one and two return here. The third sets the count back to 0 and rests the
        // confirm button, so three more are needed for the next rest.
        if (++iErrorCount < failuresBeforeBan) return;
        iErrorCount = 0;
        if (auto form = UI::PanelManger::Instance()->GetPanel<VerificationPanel>()) form->BanButton();
        return;
    }
    // Copied now because EndRegistration clears both delegates. For a registration by mail alone
    // they stay empty, and Run skips them.
    const Action logIn = isFirstLogin ? OnQLLogin : nullptr,
                 tell = isFirstLogin ? OnRegisterSuccess : nullptr;
    // Must come before OnBindFlagReceivd, which leaves the form open as long as IsRegistering
    // holds.
    EndRegistration();
    OnBindFlagReceivd(Bind_Success);
    Run(logIn);
    Run(tell);
    Run(OnCloseChangeTips);
}

void VerificationMgr::EndRegistration() {
    isFirstLogin = isMailRegister = false;
    OnQLLogin = OnRegisterSuccess = nullptr;
}

void VerificationMgr::SendIdentity(int area, Text sIDCard, Text sName) {
    constexpr int ofPlayer = 1, ofNewAccount = 2;
    const int platform = PubInterfaceMgr::Instance()->GetPubInterface()->GetPlatForm();
    // The entry is empty when the identity is the player's own; TakeAnswer compares it with the
    // form's account later.
    sentIdentities.Add(AccountOnForm());
    // The new protocol has one message for both cases and tells them apart by its type, 2 for a
    // new account and 1 for the player. The old one has a delegate for each.
    if (!isUseOldProtocol)
        NewIdentityInfoForQLAccount(IsRegistering() ? ofNewAccount : ofPlayer, area, sIDCard, sName,
                                    m_sQLAccount, platform);
    else if (IsRegistering())
        IdentityInfoForQLAccount(m_sQLAccount, area, sIDCard, sName, platform);
    else
        SendVerificationInfo(area, sIDCard, sName);
}

void VerificationMgr::TakeAnswer(int errid) {
    // The entry is taken before the form is looked at, so an answer that comes too late is still
    // matched with its own request.
    const bool isAboutForm = sentIdentities.TakeAnswered() == AccountOnForm();
    if (isAboutForm && VerificationPanel::IsOpen()) OnAcctInfoReceived(errid);
}

void VerificationMgr::ShowVerificatonPanel(int iBindFlag, Text /*sIDNum*/, Text /*sName*/) {
    if (auto form = OpenOrTell<VerificationPanel>("VerificationPanel")) form->InitInfo(iBindFlag);
}

void VerificationMgr::ShowNewVerificatonPanel(int bindFlag, bool showCloseBtn, Text /*idNum*/,
                                              Text /*name*/) {
    if (auto form = OpenOrTell<VerificationPanel>("VerificationPanel"))
        form->InitNewInfo(bindFlag, showCloseBtn);
}

void VerificationMgr::ShowVerificatonGuidePanel(int Bind_ForceFlag) {
    if (auto guide = OpenOrTell<VerificationGuidePanel>("VerificationGuidePanel"))
        guide->InitInfo(Bind_ForceFlag);
}

void VerificationMgr::ShowTeenLoginTipsPanel() { OpenOrTell<TeenLoginTipsPanel>("TeenLoginTipsPanel"); }

void VerificationMgr::OnQuillonCallBack() {
    CloseGuide();
    // A game that closes its guide through OnCloseGuidePanel keeps the certification panel open
    // here.
    if (!OnCloseGuidePanel) UI::PanelManger::Instance()->ClosePanel<CertificationPanel>();
}

void VerificationMgr::CloseGuide() const {
    Run(OnCloseGuidePanel);
    UI::PanelManger::Instance()->ClosePanel<VerificationGuidePanel>();
}

std::string VerificationMgr::CodeIDCard(Text sIDCard) const {
    // An identity that starts with "11" becomes "11" and 16 stars, whatever its length. A text of
    // fewer than two UTF-16 units gives an empty string.
    return Engine::Utf16Length(sIDCard) < 2 ? "" : Engine::Utf16Substr(sIDCard, 0, 2) + std::string(16, '*');
}

void VerificationMgr::OpenKefu() const {
    if (OpenCustomKefu)
        OpenCustomKefu();
    else
        CustomerService::OpenCustomerService(false);
}

bool VerificationMgr::ChangeAccount() {
    if (!DeleteAccountAndRelogin) return false;
    DaDed::accountUI.CloseAll();
    // The registration is dropped only once the game agrees to log in anew. On false the caller
    // keeps its form, though the account dialogs are closed already.
    if (!DeleteAccountAndRelogin()) return false;
    EndRegistration();
    return true;
}

}  // namespace BKPublic::Verification
