#pragma once

#include "kit/foundation/singleton.h"
#include "kit/net/net_interface.h"
#include "native/network/packet.h"

namespace BKPublic {

// Sends a message of any length in small pieces, which the server joins. One message at a time: fill the
// buffer, then send.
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
