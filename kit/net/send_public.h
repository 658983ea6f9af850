#pragma once

#include "kit/net/net_client_mgr.h"
#include "kit/net/public_message.h"

namespace BKPublic::XB {

// Sends the message on the connection that is current now; false when there is none.
template <class Message>
bool SendPublic(const Message& message) {
    auto net = NetClientMgr::Instance()->GetNetInstance();
    if (!net) return false;
    net->PacketPrepare(publicCommand);
    WriteWithPath(*net, message);
    net->PacketSend();
    return true;
}

}  // namespace BKPublic::XB
