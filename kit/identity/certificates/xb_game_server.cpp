/*
 * Receives the game server's certificate messages and gives them to the certificate system, to the
 * phone check or to the dialog that is open. InitProtocol puts S2CCertProtocol in place as the
 * handler. A question sent through Send opens the loading screen in WaitForAnswer, and the next
 * certificate message takes that screen away, so the two halves meet only in LoadingMgr.
 */
#include "kit/identity/certificates/xb_game_server.h"

#include "kit/foundation/log/pub_log.h"
#include "kit/identity/certificates/cert_error.h"
#include "kit/identity/certificates/cert_system.h"
#include "kit/identity/certificates/cert_ui_manager.h"
#include "kit/identity/certificates/drive_dialogs.h"
#include "kit/identity/certificates/panel_drive.h"
#include "kit/identity/certificates/panel_start.h"
#include "kit/identity/certificates/panel_verify_phone.h"
#include "kit/identity/certificates/panel_verify_ql.h"
#include "kit/net/received_message.h"
#include "kit/net/xb_public_protocol.h"
#include "kit/ui/loading_mgr.h"

namespace BKPublic::Cert {
namespace {

const PubLog protocolLog("Cert:");

// Its answer goes to the dialog that is on the screen.
template <class Message, class Dialog>
void PassOn(XB::ReceivedMessage& message, void (Dialog::*take)(const Message&)) {
    message.On<Message>([take](const Message& answer) {
        if (auto dialog = CertUIManager::Showing<Dialog>()) (dialog.Get()->*take)(answer);
    });
}

}  // namespace

void XBGameServer::InitProtocol() {
    // Only the first number of the path is registered. The message.On calls in S2CCertProtocol
    // tell the messages under it apart.
    const int certificates = C2GS::InstallCer::path[0];
    auto protocol = XBPublicProtocol::Instance();
    protocol->UnRegisterMsgHandler(certificates);
    protocol->RegisterMsgHandler(certificates, &XBGameServer::S2CCertProtocol);
}

void XBGameServer::WaitForAnswer(bool isSent) {
    constexpr float longestAnswer = 10;
    // Nothing left the client, so no answer can come and no loading screen is opened.
    if (!isSent) return CertUIManager::PopMsg("网络已断开");
    UI::LoadingMgr::Instance()->OpenLoading(longestAnswer, [](float) {
        UI::LoadingMgr::Instance()->CloseLoading();
        CertUIManager::PopMsg("网络连接超时，请重试");
        // After ten seconds without an answer the token is given up too, not only the screen.
        CertSystem::Instance()->GiveUpToken();
    });
}

void XBGameServer::S2CCertProtocol(std::shared_ptr<XB::NetInterface> netObj) {
    XB::ReceivedMessage message(Engine::Need(netObj));
    protocolLog.Info("the server sends {0}", message.SubCommand());
    // This comes before the message is looked at, so a demand or order from the server ends the
    // waiting just as an answer does.
    UI::LoadingMgr::Instance()->CloseLoading();

    auto system = CertSystem::Instance();
    message.On<GS2C::NeedInstallCer>([&](const auto& demand) { system->NeedInstallCer(demand); });
    message.On<GS2C::NotifyInstallCer>([&](const auto& order) { system->NotifyInstallCer(order); });
    message.On<GS2C::InstallCerResult>([&](const auto& answer) { system->InstallCerResult(answer); });
    message.On<GS2C::CheckMgrCerCodeResult>([](const auto& answer) { PanelVerify::TakeCheck(answer.iRet); });

    PassOn(message, &PanelStart::NeedBindMobile);
    PassOn(message, &PanelVerifyPhone::GetCodeByTELResult);
    PassOn(message, &PanelVerifyQL::GetCodeByIMResult);
    PassOn(message, &PanelDrive::CheckIsCert);
    PassOn(message, &PanelDrive::AskMgrCer);
    PassOn(message, &PanelDelete::DelCerResult);
    PassOn(message, &PanelChangeName::UpdateCerDescResult);
}

}  // namespace BKPublic::Cert
