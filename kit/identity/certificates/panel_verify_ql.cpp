#include "kit/identity/certificates/panel_verify_ql.h"

#include "kit/identity/certificates/cert_ui_manager.h"
#include "kit/identity/certificates/xb_game_server.h"

namespace BKPublic::Cert {

void PanelVerifyQL::OnCreated() {
    PanelVerify::OnCreated();
    view->send->Reg({this, &PanelVerifyQL::SendCode});
}

void PanelVerifyQL::Open(const PanelArgument& argument) {
    Begin(argument);
    SendCode();
}

void PanelVerifyQL::SendCode() {
    view->send->StartAnew();
    XBGameServer::Send(C2GS::GetVerifyCodeByIM{m_dArg.iUseScene});
}

void PanelVerifyQL::GoBack() { CertUIManager::GetDialog<PanelSelect>().Open(m_dArg); }

}  // namespace BKPublic::Cert
