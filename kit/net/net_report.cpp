/*
 * Opens the report dialog when the server says so and sends the player's request and evidence.
 * Incoming reports go to openReportDlg first and to a script's callback if that declines. Both
 * outgoing messages pass through SendOrTell, which shows the player a prompt in place of sending
 * when the connection isn't ready.
 */
#include "kit/net/net_report.h"

#include "engine/base/log.h"
#include "kit/foundation/pub_interface.h"
#include "kit/net/feature_messages.h"
#include "kit/net/received_message.h"
#include "kit/net/send_public.h"
#include "kit/net/xb_public_msg_type.h"
#include "kit/net/xb_public_protocol.h"

namespace BKPublic::XB::NetReport {
namespace {

template <class Message>
void SendOrTell(const Message& message) {
    auto net = NetClientMgr::Instance()->GetNetInstance();
    // The connection may be empty, so it is tested first. IsGreeted is asked rather than
    // IsConnected because the server refuses what comes before the greeting is answered; a player
    // who is connected but not greeted gets the prompt too.
    if (net && net->IsGreeted())
        SendPublic(message);
    else
        PubInterfaceMgr::Instance()->GetPubInterface()->ShowPrompt("网络已断开");
}

}  // namespace

void NetReport::Init() {
    XBPublicProtocol::Instance()->RegisterMsgHandler(static_cast<int>(XBPublicMsgType::GS2C_SUB_REPORT),
                                                     &NetReport::GS2CReport);
}

void NetReport::GS2CReport(std::shared_ptr<NetInterface> netObj) {
    ReceivedMessage message(Engine::Need(netObj));
    Engine::Log::Info("GS2C_PUBREPORT:" + std::to_string(message.SubCommand()));
    message.On<GS2C::OpenReport>([](const GS2C::OpenReport& report) {
        // True from openReportDlg means it took the report; false, or no delegate at all, passes
        // the report on.
        if (openReportDlg && openReportDlg(report.player, report.name)) return;
        if (OnMSG_OpenReportDlgCallback)
            OnMSG_OpenReportDlgCallback(report.player, report.name);
        else
            Engine::Log::Info("--GS2CReport--项目设置了使用了自己的ui但没有设置相应的回调");
    });
}

void NetReport::C2SApplyOpenReport(int iPlayerId, const std::string& sPlayerName) {
    Engine::Log::Info("--C2SApplyOpenReport--" + sPlayerName);
    SendOrTell(C2GS::ApplyOpenReport{iPlayerId, sPlayerName});
}

void NetReport::C2SReportEvidence(const Report::ReportInfo& reinfo) {
    Engine::Log::Info("--C2SReportEvidence!!!--");
    SendOrTell(C2GS::UploadReport{.player = reinfo.iPlayerId,
                                  .reason = reinfo.iReason,
                                  .arguments = reinfo.sArgs,
                                  .content = reinfo.sContent});
}

}  // namespace BKPublic::XB::NetReport
