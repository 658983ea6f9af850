/*
 * Connects the dictionaries with the server: it registers a handler for the shield messages, sends
 * the client's versions and sorts the answers by their type. Increments are handed to the task
 * manager, a request for versions makes the update tool post them, and the used type is merely
 * logged.
 */
#include "kit/wordscheck/net_shield.h"

#include "kit/net/received_message.h"
#include "kit/net/send_public.h"
#include "kit/net/xb_public_msg_type.h"
#include "kit/net/xb_public_protocol.h"
#include "kit/wordscheck/server_pbz_task_mgr.h"
#include "kit/wordscheck/shield_log.h"
#include "kit/wordscheck/shield_messages.h"
#include "kit/wordscheck/update_tool.h"

namespace BKPublic::WordsCheck {

void NetShield::Init() {
    shieldLog.Info("Init NetShield!!!!");
    XBPublicProtocol::Instance()->RegisterMsgHandler(static_cast<int>(XBPublicMsgType::GS2C_SUB_SHIELD),
                                                     {Instance(), &NetShield::GS2CShield});
}

void NetShield::C2GSShieldVer(const std::string& versions) {
    XB::SendPublic(XB::C2GS::ShieldVersions{versions});
}

void NetShield::GS2CShield(std::shared_ptr<XB::NetInterface> netObj) {
    XB::ReceivedMessage message(Engine::Need(netObj));
    shieldLog.Info("GS2CShield--->>>: {0}", message.SubCommand());
    message.On<XB::GS2C::ShieldIncrements>([](const XB::GS2C::ShieldIncrements& chunk) {
        auto updates = CServerPbzTaskMgr::Instance();
        // Increments may come in several chunks. Each is stored before the flag is looked at, so
        // the last one's own data is included: three chunks mean three additions and one start of
        // the task.
        updates->AddServerPbzData(chunk.increments);
        if (chunk.last) updates->DoServerTmpPbzTask();
    });
    message.On<XB::GS2C::RequestShieldVersions>([](const auto&) {
        shieldLog.Info("GS2CRequestClientVer!!!");
        CUpdateTool::PostPbzVer();
    });
    // Nothing but the log depends on this message.
    message.On<XB::GS2C::UsedShieldType>([](const XB::GS2C::UsedShieldType& used) {
        shieldLog.Info("【已废弃】获取使用的屏蔽字结构类型,类型: {0}", used.type);
    });
}

}  // namespace BKPublic::WordsCheck
