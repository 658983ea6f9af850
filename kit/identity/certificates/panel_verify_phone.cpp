#include "kit/identity/certificates/panel_verify_phone.h"

#include <cmath>

#include "kit/account/account_ui.h"
#include "kit/foundation/misc.h"
#include "kit/identity/certificates/cert_system.h"
#include "kit/identity/certificates/cert_ui_manager.h"
#include "kit/identity/certificates/panel_drive.h"
#include "kit/identity/certificates/panel_start.h"
#include "kit/identity/certificates/xb_game_server.h"

namespace BKPublic::Cert {

// Nobody who looks over the player's shoulder shall learn the numbers.
static std::vector<std::string> PhoneLabels() {
    using XB::International::Misc;
    return {Misc::GetPubLan("发送至绑定手机"), Misc::GetPubLan("发送至关联手机")};
}

void PanelVerifyPhone::OnCreated() {
    PanelVerify::OnCreated();
    view->send->Reg({this, &PanelVerifyPhone::SendCode},
                    [this] { phoneView->noInform->Owner().SetActive(true); });
    UI::Rewire(phoneView->other->onClick, [] { DaDed::accountUI.OpenSwitchDialog(); });
    UI::Rewire(phoneView->noInform->onClick, {this, &PanelVerifyPhone::OnNoInform});
    phoneView->choice->onValueChanged.Add({this, &PanelVerifyPhone::ChoosePhone});
}

void PanelVerifyPhone::Open(const PanelArgument& argument) {
    if (Opening()) return;
    Begin(argument);
    m_IsClickGetCodeBtn = false;
    m_C2SGetCodeData = {.iUseScene = argument.iUseScene};
    SetView();
}

void PanelVerifyPhone::SetView() {
    const bool applies = m_dArg.iUseScene == CertifyPhone && !m_dArg.bSetup;
    const bool isDemanded = m_dArg.iUseScene == CertifyPhone && m_dArg.bSetup && !m_dArg.bQLMethod;
    phoneView->application->SetActive(applies);
    if (applies) view->install->SetActive(false);
    view->back->Owner().SetActive(!isDemanded || CertSystem::Instance()->wayBack);
    phoneView->other->Owner().SetActive(isDemanded);  // Or else nobody could leave.

    const bool isBound = !m_dArg.ways.sBindTel.empty(), isRelated = !m_dArg.ways.sRelatedTel.empty();
    const int phone = isRelated && !isBound ? 1 : 0;
    phoneView->choice->SetOptions(PhoneLabels());
    phoneView->choice->SetValueSilently(phone);
    ChoosePhone(phone);
    phoneView->choice->Owner().SetActive(isBound && isRelated);
    phoneView->phone->Owner().SetActive(!isBound || !isRelated);
}

void PanelVerifyPhone::ChoosePhone(int index) {
    m_C2SGetCodeData.iMode = index == 1 ? RelatedPhone : BoundPhone;
    phoneView->phone->SetText(PhoneLabels().at(static_cast<std::size_t>(index)));
}

void PanelVerifyPhone::SendPhone(const C2GS::GetVerifyCodeByTel& request) {
    view->send->StartAnew();
    m_IsClickGetCodeBtn = true;
    XBGameServer::Send(request);
}

void PanelVerifyPhone::OnNoInform() {
    if (float left = view->send->GetTicker(); left > 0)
        Error::ShowCountDownTips(static_cast<int>(std::ceil(left)));
    else
        CertUIManager::GetDialog<PanelVoiceCode>().Open(m_C2SGetCodeData);
}

bool PanelVerifyPhone::IsCodeValid(const std::string& code) const {
    if (!m_IsClickGetCodeBtn) Tell("w3003");
    return m_IsClickGetCodeBtn && PanelVerify::IsCodeValid(code);
}

void PanelVerifyPhone::GoBack() {
    if (m_dArg.iUseScene == CertifyPhone && !m_dArg.bSetup)
        CertUIManager::OpenDialog<PanelStart>();
    else if (m_dArg.bQLMethod)
        CertUIManager::GetDialog<PanelSelect>().Open(m_dArg);
    else if (m_dArg.iUseScene == CertifyPhone)
        CertSystem::Instance()->GoBack();
    else
        CertUIManager::GetDialog<PanelDrive>().Open(Approve::No);
}

void PanelVoiceCode::OnCreated() {
    UI::Rewire(Owner().Need<UI::PubButton>("ButtonConcel").onClick, {this, &PanelVoiceCode::Close});
    UI::Rewire(Owner().Need<UI::PubButton>("ButtonConfirm").onClick, [this] {
        Close();
        if (auto panel = CertUIManager::Showing<PanelVerifyPhone>()) panel->SendPhone(m_C2SGetCodeData);
    });
}

void PanelVoiceCode::Open(C2GS::GetVerifyCodeByTel request) {
    Open();
    m_C2SGetCodeData = std::move(request);
    m_C2SGetCodeData.iType = VoiceCall;
}

}  // namespace BKPublic::Cert
