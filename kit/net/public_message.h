#pragma once

#include "native/network/message.h"

// Messages between game server and kit. Each travels as a packet of the public command; the bytes of its path
// come first and tell which message it is:
//
//     struct SubmitAdvice {
//         static constexpr int path[] = {87, 5};
//         static constexpr bool inPieces = true;  // Only where the message is a long one of the client.
//         int kind = 0;
//         std::string text;
//         void Wire(auto& io) {
//             io.U8(kind);
//             io.Text16(text);
//         }
//     };
namespace BKPublic::XB {

constexpr int publicCommand = 209;

// The same fields under the path of a message of its own: `using OldCurfew = At<NoFields, 86, 9>;`
template <class Fields, int... steps>
struct At : Fields {
    static constexpr int path[] = {steps...};
};

struct NoFields {
    void Wire(auto&) {}
};

template <class Message, class Packet>
void WriteWithPath(Packet& packet, const Message& message) {
    for (int step : Message::path) packet.PacketAddI(step, 1);
    PNet::Write(packet, message);
}

}  // namespace BKPublic::XB
