#pragma once

#include <string>

#include "kit/net/public_message.h"

namespace BKPublic {

// Sends bytes of any length in small pieces, which the server joins to one message of the command. The net
// may be anything that has the operations of NetInterface for packets.
void SendInPieces(auto& net, int cmd, const std::string& bytes) {
    constexpr int splitTransfer = 5;
    constexpr std::size_t pieceSize = 200;
    enum Marker { First = 0, Further = 1, End = 2 };
    auto begin = [&](Marker marker) {
        net.PacketPrepare(XB::publicCommand);
        net.PacketAddI(splitTransfer, 1);
        net.PacketAddI(marker, 1);
    };
    std::size_t at = 0;
    do {
        std::string piece = bytes.substr(at, pieceSize);
        begin(at == 0 ? First : Further);
        if (at == 0) net.PacketAddI(cmd, 1);
        net.PacketAddI(static_cast<int>(piece.size()), 1);
        net.PacketAddBinaryS(piece, 0);
        net.PacketSend();
        at += piece.size();
    } while (at < bytes.size());
    begin(End);
    net.PacketSend();
}

}  // namespace BKPublic
