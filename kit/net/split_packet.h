#pragma once

#include "kit/foundation/singleton.h"
#include "kit/net/net_interface.h"
#include "kit/net/public_message.h"
#include "native/network/packet.h"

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

// A long message that is filled field by field and then sent in pieces. One at a time.
class SplitPacket : public Singleton<SplitPacket> {
public:
    void PacketPrepare(int cmd);
    bool IsConnected();

    // Integers of 1, 2 or 4 bytes, the long ones of 8, too; another width adds nothing.
    void SplitPacketAddI(int data, int len);
    void SplitPacketAddLong(std::int64_t data, int len);
    // After its count of bytes. A text that is too long for that ends at a whole character.
    void SplitPacketAddSL(const std::string& data, int len);
    void SplitPacketAddBinaryS(const std::string& s, int len);  // All of it, whatever len says.

    const std::string& GetPacketData() const { return byteBuff.bytes; }
    void ClearPacketData() { byteBuff.bytes.clear(); }
    // As one message of the command. Without a connection the buffer stays.
    void SplitPacketSend(int cmd);

private:
    PNet::PacketWriter byteBuff;
    std::shared_ptr<XB::NetInterface> netObj;
};

}  // namespace BKPublic
