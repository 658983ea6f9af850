#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "native/network/pnet.h"

// Owns one connection of the network library and speaks texts with it. Once destroyed it does nothing more:
// operations give -1, reads 0 or nothing.
class PNetObject {
public:
    PNetObject();
    PNetObject(const PNetObject&) = delete;
    ~PNetObject() { Destroy(); }
    void Destroy();
    explicit operator bool() const { return pCNetObj != nullptr; }

    // For all connections made afterwards.
    static int SetClientMaxPackSize(int size);
    static int GetClientMaxPackSize();
    static void SetConfig(TConfigType type, std::uint32_t value);
    static std::string GetErrorInfo();

    void SetProxy(const std::string& addr, int port);
    int ConnectTcp(const std::string& host, int port);
    int IsConnected();  // 1 yes, 0 not yet, -1 the connect failed, -2 lost.
    void Process();
    void SetSeed(int seed);
    int SetTcpNoDelay(bool flag);
    int SetPingInterval(int interval);
    std::vector<int> GetRttList();  // The last round trips in milliseconds.

    // A field that can't be added spoils the packet: PacketSend then logs that and sends nothing.
    int PacketPrepare(int cmd);
    void PacketAddI(int num, int len) { PacketAddLong(num, len); }
    void PacketAddLong(std::int64_t num, int len);
    void PacketAddS(const std::string& str, int len);
    int PacketAddSL(const std::string& str, int lenSize);
    void PacketAddBinaryS(const std::string& data, int len);
    int PacketSend();
    int SendPacketData(const std::string& data);
    void NakeSend(const std::string& data, int len);

    int RecvPacket();  // The next command, or 0.
    int UnpackInt(int len);
    std::int64_t UnpackLong(int len);
    std::string UnpackString(int len);  // Without the zeros that fill a field up.
    std::string UnpackSL(int lenSize);  // After a count of 1 or 2 bytes.
    std::string UnpackText(int len);
    std::string UnpackBinaryS(int len);
    bool Overrun();  // Whether a read went beyond the end of the command.
    std::optional<std::string> GetPacketData();
    void SetPacketDataForUnpack(const std::string& data, int offset, int length);

private:
    // The library's entry, or `missing` without a connection.
    template <class R, class... Parameters>
    R Call(R missing, R (*entry)(PNetClient*, Parameters...), auto... arguments) {
        return pCNetObj ? entry(pCNetObj, arguments...) : missing;
    }
    void Add(int result) { spoiled_ |= result < 0; }

    PNetClient* pCNetObj;
    int command_ = 0;
    bool spoiled_ = false;
};
