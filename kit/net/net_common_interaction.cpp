/*
 * Turns one server message, which carries one of several facts, into a change of shared state.
 * Init registers the handler with XBPublicProtocol; on arrival ReceivedMessage picks the matching
 * branch, which stores the fact in CommonInteraction, sets the clock or calls a script's delegate.
 * The clause version runs as question and answer: RequestClauseVersion keeps a callback that the
 * reply, or a failed send, uses up.
 */
#include "kit/net/net_common_interaction.h"

#include "engine/base/log.h"
#include "kit/net/common_interaction.h"
#include "kit/net/common_interaction_messages.h"
#include "kit/net/received_message.h"
#include "kit/net/send_public.h"
#include "kit/net/sync_time.h"
#include "kit/net/xb_public_msg_type.h"
#include "kit/net/xb_public_protocol.h"

namespace BKPublic::XB::CommonInteraction {

void NetCommonInteraction::Init() {
    XBPublicProtocol::Instance()->RegisterMsgHandler(
        static_cast<int>(XBPublicMsgType::GS2C_SUB_COMMONINTERACTION),
        {Instance(), &NetCommonInteraction::GS2CommonInteraction});
}

void NetCommonInteraction::GS2CommonInteraction(std::shared_ptr<NetInterface> netObj) {
    auto facts = CommonInteraction::Instance();
    ReceivedMessage message(Engine::Need(netObj));
    message.On<GS2C::ServerTime>([&](const GS2C::ServerTime& time) {
        facts->SetServerTime(time.seconds);
        SyncTime::Sync(time.seconds);
    });
    message.On<GS2C::AccountInfo>([&](const GS2C::AccountInfo& info) { facts->SetAccountID(info.account); });
    message.On<GS2C::PhoneChanged>([&](const GS2C::PhoneChanged& phone) {
        if (OnChangePhone) OnChangePhone(phone.texts[0], phone.texts[1], phone.texts[2]);
    });
    message.On<GS2C::ClauseVersion>(
        [&](const GS2C::ClauseVersion& clause) { AnswerClauseVersion(true, clause.version); });
    message.On<GS2C::CIPType>([&](const GS2C::CIPType& cip) { facts->SetCIPType(cip.type); });
    if (!message.Taken()) Engine::Log::Info("通用交互暂时未支持解包" + std::to_string(message.SubCommand()));
}

void NetCommonInteraction::RequestClauseVersion(RequestClauseVersionHandler callback) {
    requestClauseVersionHandler = std::move(callback);
    // The callback is stored before sending, so a failed send finds it and reports false with
    // version 0 within this same call.
    if (!SendPublic(C2GS::RequestClauseVersion{})) AnswerClauseVersion(false, 0);
}

// A second answer would log the player in a second time.
void NetCommonInteraction::AnswerClauseVersion(bool success, int version) {
    // The member is emptied before the call, so the callback may ask again and its new request
    // isn't wiped.
    if (auto answered = std::exchange(requestClauseVersionHandler, nullptr)) answered(success, version);
}

}  // namespace BKPublic::XB::CommonInteraction
