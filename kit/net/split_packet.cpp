/*
 * Gathers fields in byteBuff and sends them through SendInPieces on the connection that is current
 * at that moment. For example, 450 bytes go as pieces of 200, 200 and 50, then an end marker.
 */
#include "kit/net/split_packet.h"

#include "engine/base/text.h"
#include "kit/net/net_client_mgr.h"

namespace BKPublic {

void SplitPacket::PacketPrepare(int cmd) {
    netObj = XB::NetClientMgr::Instance()->GetNetInstance();
    if (netObj) netObj->PacketPrepare(cmd);
}

bool SplitPacket::IsConnected() {
    netObj = XB::NetClientMgr::Instance()->GetNetInstance();
    return netObj && netObj->IsConnected();
}

void SplitPacket::SplitPacketAddI(int data, int len) {
    if (len != 8) byteBuff.PacketAddI(data, len);
}
void SplitPacket::SplitPacketAddLong(std::int64_t data, int len) { byteBuff.PacketAddI(data, len); }
void SplitPacket::SplitPacketAddSL(const std::string& data, int len) {
    // The count written is that of the cut text: 300 bytes with a len of 1 become 255.
    std::string_view fitting = Engine::CutBytes(data, len == 1 ? 0xFF : len == 2 ? 0xFFFF : data.size());
    SplitPacketAddI(static_cast<int>(fitting.size()), len);
    byteBuff.bytes += fitting;
}
void SplitPacket::SplitPacketAddBinaryS(const std::string& s, int) { byteBuff.bytes += s; }

void SplitPacket::SplitPacketSend(int cmd) {
    netObj = XB::NetClientMgr::Instance()->GetNetInstance();
    // Without a connection the gathered bytes stay in the buffer.
    if (!netObj) return;
    SendInPieces(*netObj, cmd, byteBuff.bytes);
    ClearPacketData();
}

}  // namespace BKPublic
