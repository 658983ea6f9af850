/*
 * Carries out the client's calls on the connection taken at construction. Handlers and Disconnect
 * do nothing without one, while packet calls go through Object(), which then gives a destroyed
 * object in its place.
 */
#include "kit/net/bk_net_client.h"

#include "engine/base/text.h"
#include "kit/net/net_client_mgr.h"

BKNetClient::BKNetClient()
    : m_NetObj(BKPublic::XB::XBInterfaceMgr::Instance()->GetNetInstance().As<BKPublic::BKNet::NetClient>()) {}

PNetObject& BKNetClient::Object() const {
    // Shared by all clients without a connection and destroyed anew at each call, so nothing done
    // to it earlier carries over.
    static PNetObject ended;
    ended.Destroy();
    return m_NetObj ? m_NetObj->netObj : ended;
}

void BKNetClient::SetServerCommandHandler(const Engine::Delegate<void(int cmd)>& callback) {
    if (m_NetObj) m_NetObj->onCommand.Add(callback);
}
void BKNetClient::SetConnectFailHandler(const Engine::Delegate<void()>& callback) {
    if (m_NetObj) m_NetObj->onConnectFail.Add(callback);
}
void BKNetClient::SetDisconnectHandler(const Engine::Delegate<void()>& callback) {
    if (m_NetObj) m_NetObj->onDisconnect.Add(callback);
}
void BKNetClient::Disconnect() {
    if (m_NetObj) m_NetObj->Disconnect();
}

void BKNetClient::PacketAddLuaS(const std::string& str) {
    PacketAddS(str, static_cast<int>(Engine::Utf16Length(str)));
}
void BKNetClient::PacketAddLuaSLen(const std::string& str) { PacketAddS(str, static_cast<int>(str.size())); }
void BKNetClient::PacketAddLuaBinaryS(const std::string& s, int sizeLen) {
    // Only a count of four bytes is written here as a number before the binary data; other sizes
    // are left to PacketAddSL.
    if (sizeLen != 4) return static_cast<void>(PacketAddSL(s, sizeLen));
    PacketAddI(static_cast<int>(s.size()), sizeLen);
    PacketAddBinaryS(s, 0);
}
int BKNetClient::NakedSendBinaryS(const std::string& s, int len) {
    Object().NakeSend(s, len);
    return 0;
}

// The count is read first, and then as much text as it says.
std::string BKNetClient::UnpackSL(int sizeLen) { return Object().UnpackText(UnpackInt(sizeLen)); }

void BKNetClient::SetErrorHandler(const Engine::Delegate<void()>&) {
    throw Engine::NotImplementedError("SetErrorHandler");
}
int BKNetClient::SetClientMaxPackSize(int) { throw Engine::NotImplementedError("SetClientMaxPackSize"); }
std::string BKNetClient::GetPacketData() { throw Engine::NotImplementedError("GetPacketData"); }
