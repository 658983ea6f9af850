#pragma once

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "kit/net/net_client_mgr.h"
#include "kit/net/public_message.h"
#include "kit/net/split_packet.h"

namespace BKPublic::XB {

// The one way to send a message. It goes in one packet or, when its record says `inPieces`, in pieces. One
// with a text or a list that is too long for its count isn't sent; then this is false and the log tells.
template <class Message>
bool SendPublic(auto& net, const Message& message) {
    PNet::PacketWriter packet;
    WriteWithPath(packet, message);
    if (packet.spoiled) {
        Engine::Log::Error(
            Engine::Format("the message {0}/{1} isn't sent: a text or a list in it is too long",
                           Message::path[0], Message::path[1]));
        return false;
    }
    if constexpr (requires { requires Message::inPieces; }) {
        SendInPieces(net, publicCommand, packet.bytes);
    } else {
        net.PacketPrepare(publicCommand);
        net.PacketAddBinaryS(packet.bytes, 0);
        net.PacketSend();
    }
    return true;
}

// On the connection that is current now. False also when there is none on which the server has said its
// hello.
template <class Message>
bool SendPublic(const Message& message) {
    auto net = NetClientMgr::Instance()->GetNetInstance();
    return net && net->IsGreeted() && SendPublic(*net, message);
}

}  // namespace BKPublic::XB
