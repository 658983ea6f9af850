#include "kit/identity/certificates/panel_verify.h"

#include <algorithm>

#include "kit/identity/certificates/cert_system.h"
#include "kit/identity/certificates/cert_ui_manager.h"
#include "kit/identity/certificates/panel_drive.h"
#include "kit/identity/certificates/panel_verify_phone.h"
#include "kit/identity/certificates/panel_verify_ql.h"
#include "kit/identity/certificates/xb_game_server.h"

namespace BKPublic::Cert {

void PanelVerify::OnCreated() {
    UI::Rewire(view->confirm->onClick, {this, &PanelVerify::Confirm});
    UI::Rewire(view->back->onClick, [this] {
        Close();
        GoBack();
    });
}

void PanelVerify::Begin(const PanelArgument& argument) {
    DialogBase::Open();
    m_dArg = argument;
    sVerifyKey.clear();
    view->code->SetText("");
    const bool certifies = argument.iUseScene == CertifyPhone;
    view->install->SetActive(certifies);
    view->drive->SetActive(!certifies);
}

void PanelVerify::TakeKey(int iRet, const std::string& sKey) {
    sVerifyKey = iRet == 0 ? sKey : "";
    Tell(iRet);
}

bool PanelVerify::IsCodeValid(const std::string& code) const {
    const bool isNumber = std::ranges::all_of(code, [](char digit) { return digit >= '0' && digit <= '9'; });
    if (code.empty() || !isNumber) Tell(code.empty() ? "w3001" : "w3002");
    return !code.empty() && isNumber;
}

void PanelVerify::Confirm() {
    const std::string code = Engine::WithoutSpaces(view->code->Text());
    if (!IsCodeValid(code)) return;
    const int iCode = Engine::ParseNumber<int>(code).value_or(0);
    if (m_dArg.iUseScene == CertifyPhone)
        CertSystem::Instance()->Install({.iCode = iCode, .sVerifyKey = sVerifyKey});
    else
        XBGameServer::Send(C2GS::CheckMgrCerCode{iCode, sVerifyKey});
}

void PanelVerify::TakeCheck(int iRet) {
    if (!CertUIManager::Showing<PanelVerifyPhone>() && !CertUIManager::Showing<PanelVerifyQL>()) return;
    if (iRet != 0) return Error::SendCheckMgrCerCodeError(iRet);
    CertUIManager::Hide<PanelVerifyPhone>();
    CertUIManager::Hide<PanelVerifyQL>();
    CertUIManager::GetDialog<PanelDrive>().Open(Approve::Yes);
}

}  // namespace BKPublic::Cert
