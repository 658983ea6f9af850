#include "kit/net/split_packet.h"

#include "engine/base/text.h"
#include "kit/net/net_client_mgr.h"
#include "kit/net/public_message.h"

namespace BKPublic {
namespace {

constexpr int splitTransfer = 5;
constexpr std::size_t pieceSize = 200;
enum Marker { First = 0, Further = 1, End = 2 };

}  // namespace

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
    std::string_view fitting = Engine::CutBytes(data, len == 1 ? 0xFF : len == 2 ? 0xFFFF : data.size());
    SplitPacketAddI(static_cast<int>(fitting.size()), len);
    byteBuff.bytes += fitting;
}
void SplitPacket::SplitPacketAddBinaryS(const std::string& s, int) { byteBuff.bytes += s; }

void SplitPacket::SplitPacketSend(int cmd) {
    netObj = XB::NetClientMgr::Instance()->GetNetInstance();
    if (!netObj) return;
    auto begin = [this](Marker marker) {
        netObj->PacketPrepare(XB::publicCommand);
        netObj->PacketAddI(splitTransfer, 1);
        netObj->PacketAddI(marker, 1);
    };
    const std::string& all = byteBuff.bytes;
    std::size_t at = 0;
    do {
        std::string piece = all.substr(at, pieceSize);
        begin(at == 0 ? First : Further);
        if (at == 0) netObj->PacketAddI(cmd, 1);
        netObj->PacketAddI(static_cast<int>(piece.size()), 1);
        netObj->PacketAddBinaryS(piece, 0);
        netObj->PacketSend();
        at += piece.size();
    } while (at < all.size());
    begin(End);
    netObj->PacketSend();
    ClearPacketData();
}

}  // namespace BKPublic
