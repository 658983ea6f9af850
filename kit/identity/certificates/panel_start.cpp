#include "kit/identity/certificates/panel_start.h"

#include "kit/account/ql_account_system.h"
#include "kit/identity/certificates/cert_error.h"
#include "kit/identity/certificates/cert_ui_manager.h"
#include "kit/identity/certificates/panel_verify_phone.h"
#include "kit/identity/certificates/xb_game_server.h"

namespace BKPublic::Cert {

using UI::PubButton;

void PanelStart::OnCreated() {
    UI::Rewire(Owner().Need<PubButton>("ButtonConfirm").onClick,
               [] { XBGameServer::Send(C2GS::StartUsingCer{}); });
    UI::Rewire(Owner().Need<PubButton>("ModuleTitle/ButtonClose").onClick, {this, &PanelStart::Close});
}

void PanelStart::AskForPhoneCode(const WaysToProve& ways) {
    Close();
    CertUIManager::GetDialog<PanelVerifyPhone>().Open({.iUseScene = CertifyPhone, .ways = ways});
}

void PanelStart::NeedBindMobile(const GS2C::NeedBindMobile&) {
    DaDed::QLAccountSystem::OpenBindPhoneDialog(DaDed::QLAccountSystem::GetBindingData()["bkt"].bindAcct);
    Error::ShowBindPhoneTips();
}

void PanelSuccess::OnCreated() {
    UI::Rewire(Owner().Need<PubButton>("ModuleTitle/ButtonClose").onClick, &CertUIManager::CloseAll);
}

}  // namespace BKPublic::Cert
