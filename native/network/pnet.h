#pragma once

#include <cstdint>

// The network library. A handle is one connection to a game server: connect it, process it once a frame,
// build packets field by field and read those that came. docs/wire.md tells how it speaks with the server.
//
// Only the main thread may call. Texts and bytes are copied. Where nothing else is told, a result is 0 when
// it went well and -1 when it didn't; PNet_GetErrorInfo then tells why.
struct PNetClient;

enum class TConfigType : std::int32_t {
    LIMIT_SENDBUFF_TCPACCEPTSOCKET,
    LIMIT_RECVBUFF_TCPACCEPTSOCKET,
    LIMIT_SENDBUFF_UDPACCEPTSOCKET,
    LIMIT_RECVBUFF_UDPACCEPTSOCKET,
    LIMIT_SENDBUFF_CONNECTSOCKET,
    LIMIT_RECVBUFF_CONNECTSOCKET,
    LIMIT_DISCONNECTDATA,
    LIMIT_RTO,
    LIMIT_DEALDCPPACKET,
    INTERVAL_NET_STAT,
    TIMEOUT_NET_FRAME,
    INTERVAL_FRAMERATIO,
    TIMEOUT_SES_HELLO,       // Seconds that each address of a host has to answer a connect.
    TIMEOUT_SES_DISCONNECT,  // Seconds of silence after which a connection counts as lost.
    INTERVAL_SES_RTT,
    INTERVAL_SES_STAT,
    INTERVAL_SES_PING,  // Seconds between two pings; 0 for none.
    TIMEOUT_SES_PING,   // Seconds that the server has to answer after a long rest of the app.
    LIMIT_SES_MAPHASH,
    LIMIT_SES_MAPBUFF,
    LIMIT_SES_SENDCNT,
    LIMIT_SES_TCPSENDCNT,
    LIMIT_SES_RECVCNT,
    LIMIT_SES_RESENDCNT,
    TIMEOUT_FRAME_DISCONNECT,
    FLAG_COMPRESS_TYPE,
    FLAG_CRYPTO_RAW,
    FLAG_CRYPTO_TYPE1,
    FLAG_CRYPTO_TYPE2,
    FLAG_TCP_NODELAY,
    FLAG_SESSION_STAT,
    CONFIG_ALL_CNT,
};

using FnLog = void (*)(const char* file, const char* text);
using FnLogPrint = void (*)(const char* text);
using FnAssert = void (*)(const char* condition, const char* text);

extern "C" {

void PNet_Init();  // Once, before anything else.

// For every handle made afterwards.
void PNet_SetConfig(TConfigType setting, std::uint32_t value);
int PNet_SetClientMaxPackSize(int size);
int PNet_GetClientMaxPackSize();
int PNet_SetClientKey(const char* key);
void PNet_SetLogFunc(FnLog callback);
void PNet_SetLogPrintFunc(FnLogPrint callback);
void PNet_SetAssertFunc(FnAssert callback);
const char* PNet_GetErrorInfo();

PNetClient* PNet_NewNetClient();
void PNet_DestroyNetClient(PNetClient* client);

// The next connect goes to a relay, which is told this address as its goal.
void PNet_SetProxy(PNetClient* client, const char* address, std::uint16_t port);
int PNet_ConnectTcp(PNetClient* client, const char* host, std::uint16_t port);
int PNet_ConnectUdp(PNetClient* client, const char* host, std::uint16_t port);
int PNet_SetTcpNoDelay(PNetClient* client, int flag);
int PNet_SetPingInterval(PNetClient* client, std::uint32_t seconds);
int PNet_SetSeed(PNetClient* client, std::uint32_t seed);  // What is sent from now on is scrambled with it.

void PNet_Process(PNetClient* client);     // Reads for at most 4 ms.
int PNet_IsConnected(PNetClient* client);  // 1 yes, 0 not yet, -1 the connect failed, -2 lost.
int PNet_SendAll(PNetClient* client);
int PNet_RecvAll(PNetClient* client);
int PNet_GetRttList(PNetClient* client, std::int32_t* milliseconds, int capacity);  // Tells how many.

// A packet for the server. Beginning one forgets another that wasn't ended.
int PNet_SendPacketBegin(PNetClient* client, int command);
int PNet_PacketAddI(PNetClient* client, int value, int width);
int PNet_PacketAddLong(PNetClient* client, std::int64_t value, int width);
int PNet_PacketAddBinaryS(PNetClient* client, const char* bytes, int count, int fieldLength);
int PNet_SendPacketEnd(PNetClient* client);
int PNet_SendPacketData(PNetClient* client, const char* bytes, int count);
int PNet_NakeSend(PNetClient* client, const char* bytes, int count);

// Makes the next packet the one being read and gives its command; 0 when none is complete.
int PNet_RecvPacket(PNetClient* client);
int PNet_UnpackInt(PNetClient* client, int width);
std::int64_t PNet_UnpackLong(PNetClient* client, int width);
int PNet_IsOverrun(PNetClient* client);  // 1 after a read that went beyond the packet's end.
// Null when the packet holds no such field. The bytes stand until the next call.
const char* PNet_UnpackBinaryS(PNetClient* client, int fieldLength, int* count);
int PNet_SetPacketDataForUnpack(PNetClient* client, const char* bytes, int count, int offset, int length);
const char* PNet_GetPacketData(PNetClient* client, int* count);  // With its command.
}
