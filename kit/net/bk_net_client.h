/*
 * Offers scripts one object for sending and reading packets, mostly by passing each call to the
 * network object behind Object(). A command is built with PacketPrepare, then the PacketAdd calls
 * in the order the receiver reads them, then PacketSend. Reading takes the fields in that same
 * way, one after another.
 */
#pragma once

#include "kit/net/net_client.h"

// The connection as scripts use it: the contract and a few forms that suit Lua's texts. It stays with the
// connection that was current when it was made.
class BKNetClient : public BKPublic::XB::NetInterface {
public:
    // Takes the current connection once. After a new connection has replaced it, a new client is
    // needed to reach that one.
    BKNetClient();

    void SetServerCommandHandler(const Engine::Delegate<void(int cmd)>& callback) override;
    void SetConnectFailHandler(const Engine::Delegate<void()>& callback) override;
    void SetDisconnectHandler(const Engine::Delegate<void()>& callback);
    void SetProxy(const std::string& addr, int port) override { Object().SetProxy(addr, port); }
    void SetSeed(int seed) override { Object().SetSeed(seed); }
    // Does nothing; it is here because the contract asks for it.
    void NakeSendSeed(int) override {}
    void Connect(const std::string& ip, int port) override { Object().ConnectTcp(ip, port); }
    void Disconnect() override;
    // Without a connection the answer is false, and the network object isn't touched.
    bool IsConnected() override { return m_NetObj && m_NetObj->IsConnected(); }
    bool IsGreeted() override { return m_NetObj && m_NetObj->IsGreeted(); }
    // Does nothing here; commands reach scripts through the handler given to
    // SetServerCommandHandler.
    void ProcessServerCommand() override {}

    void PacketPrepare(int cmd) override { Object().PacketPrepare(cmd); }
    void PacketAddI(int value, int len) override { Object().PacketAddI(value, len); }
    void PacketAddLong(int value, int len) { Object().PacketAddLong(value, len); }
    void PacketAddS(const std::string& s, int len) override { Object().PacketAddS(s, len); }
    int PacketAddSL(const std::string& s, int lenSize) override { return Object().PacketAddSL(s, lenSize); }
    void PacketAddBinaryS(const std::string& s, int len) override { Object().PacketAddBinaryS(s, len); }
    void PacketAddLuaS(const std::string& str);                   // In as many bytes as it has UTF-16 units.
    void PacketAddLuaSLen(const std::string& str);                // In as many bytes as it has.
    void PacketAddLuaBinaryS(const std::string& s, int sizeLen);  // After its count of bytes.
    // Follows the same rule for sizeLen as PacketAddLuaBinaryS, so 4 takes the binary way.
    void PacketJson(const std::string& s, int sizeLen) { PacketAddLuaBinaryS(s, sizeLen); }
    void PacketSend() override { Object().PacketSend(); }
    int NakedSendBinaryS(const std::string& s, int len) override;

    int UnpackInt(int len) override { return Object().UnpackInt(len); }
    std::string UnpackString(int len) override { return Object().UnpackString(len); }
    std::string UnpackBinaryString(int len) override { return Object().UnpackBinaryS(len); }
    std::string UnpackSL(int sizeLen) override;
    bool Overrun() override { return Object().Overrun(); }
    // Leaves both count and text to the network object's own UnpackSL, while this class's UnpackSL
    // reads the count itself and then calls UnpackText.
    std::string UnpackPS(int sizeLen) { return Object().UnpackSL(sizeLen); }
    std::string UnPacketLuaBinaryS(int sizeLen) { return UnpackSL(sizeLen); }
    std::string UnPacketJson(int sizeLen) { return UnpackSL(sizeLen); }

    // Each throws a NotImplementedError.
    void SetErrorHandler(const Engine::Delegate<void()>& callback) override;
    int SetClientMaxPackSize(int size) override;
    std::string GetPacketData() override;

private:
    // Gives a usable reference even without a connection, so the one-line methods above need no
    // test.
    PNetObject& Object() const;

    // May be null, and is set only by the constructor.
    Engine::Ref<BKPublic::BKNet::NetClient> m_NetObj;
};
