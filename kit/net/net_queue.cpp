/*
 * Hands queue messages to script handlers as JSON records, looked up by the message's own number.
 * GS2CQueue builds the record for the kind that came and passes it to tell; cancelling and
 * answering a ping go out through Send, which logs a warning when SendPublic fails.
 */
#include "kit/net/net_queue.h"

#include "engine/base/log.h"
#include "kit/net/queue_messages.h"
#include "kit/net/received_message.h"
#include "kit/net/send_public.h"
#include "kit/net/xb_public_msg_type.h"
#include "kit/net/xb_public_protocol.h"

using Engine::Json;

namespace BKPublic::XB::Queue {
namespace {

template <class Message>
void Send(const Message& message) {
    if (!SendPublic(message)) Engine::Log::Warning("发送溪柏排队协议，未联网");
}

}  // namespace

void NetQueue::Init() {
    XBPublicProtocol::Instance()->RegisterMsgHandler(static_cast<int>(XBPublicMsgType::GS2C_QUEUE),
                                                     {Instance(), &NetQueue::GS2CQueue});
}

void NetQueue::GS2CQueue(std::shared_ptr<NetInterface> netObj) {
    ReceivedMessage message(Engine::Need(netObj));
    Engine::Log::Info("收到溪柏排队相关的协议，子协议号: " + std::to_string(message.SubCommand()));
    auto tell = [&](Json record) {
        // The number given to AddCallback must equal the message's: Place is 1, so sub command 1
        // finds it. For a number without handlers the lookup adds an empty one, which tests false
        // and is skipped.
        if (Handler handler = QueueHandlers[message.SubCommand()]) handler(std::move(record));
    };
    message.On<GS2C::QueuePlace>([&](const GS2C::QueuePlace& place) {
        tell(Json::Object{{"iType", place.type},
                          {"iPos", place.place},
                          {"iSecond", place.seconds},
                          {"sServerName", place.server}});
    });
    message.On<GS2C::QueueLeft>(
        [&](const GS2C::QueueLeft& left) { tell(Json::Object{{"iErr", left.error}}); });
    message.On<GS2C::QueuePing>([&](const auto&) { tell(Json::Object{}); });
}

void NetQueue::C2GSCancelQueue() { Send(C2GS::LeaveQueue{}); }
void NetQueue::C2GSPing() { Send(C2GS::QueuePong{}); }

}  // namespace BKPublic::XB::Queue
