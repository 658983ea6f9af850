#pragma once

#include "native/network/frame.h"
#include "native/network/message.h"

// Packets of command 0 pass between the network libraries of both sides, and nobody else sees them.
namespace PNet {

// Asks for a Pong with the same stamp.
struct Ping {
    static constexpr int kind = 1;
    std::uint32_t stamp = 0;
    void Wire(auto& io) { io.I32(stamp); }
};

struct Pong {
    static constexpr int kind = 2;
    std::uint32_t stamp = 0;
    void Wire(auto& io) { io.I32(stamp); }
};

// The first frame to a relay: where it leads. The relay keeps it and passes on everything that follows.
struct RelayGoal {
    static constexpr int kind = 3;
    std::uint16_t port = 0;
    std::string address;
    void Wire(auto& io) {
        io.U16(port);
        io.Text8(address);
    }
};

template <class Message>
std::string LibraryPacket(const Message& message) {
    PacketWriter packet;
    packet.PacketAddI(0, 2);
    packet.PacketAddI(Message::kind, 1);
    Write(packet, message);
    return packet.bytes;
}

}  // namespace PNet
