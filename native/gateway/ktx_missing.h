#pragma once

#include <cstdint>

// Entries of the gateway library for links over UDP, echoes and its inner state. Ours lacks them: each throws
// a NotImplementedError that names it.
namespace ktx {

struct KtxServer {
    const char* roomID = nullptr;
    const char* ip = nullptr;
    std::int32_t UdpPort = 0, TcpPort = 0, IsReal = 0;
};

[[noreturn]] void Missing(const char* entry);

using Text = const char*;
using Port = std::uint16_t;
using Int = std::int32_t;

inline Int InitUdp(Text) { Missing("InitUdp"); }
inline void UnInitUDP() { Missing("UnInitUDP"); }
inline Int UdpSendTo(Text, std::uint32_t, Text, Port, Int) { Missing("UdpSendTo"); }
inline Int UdpRecvFrom(Text, std::uint32_t, Int) { Missing("UdpRecvFrom"); }
inline Int StartUdp(Text, Port, Int) { Missing("StartUdp"); }
inline Int StopUdp(Text, Port, Int) { Missing("StopUdp"); }
inline Int SwitchDataChannel(Text, Port, Port) { Missing("SwitchDataChannel"); }
inline Int SwitchControl(bool) { Missing("SwitchControl"); }
inline Int GetAddress(Text, Int, std::intptr_t) { Missing("GetAddress"); }
inline Int GetTargetServers(Text, const KtxServer&, Int) { Missing("GetTargetServers"); }
inline Int StartEcho(Text) { Missing("StartEcho"); }
inline Int StopEcho(Text) { Missing("StopEcho"); }
inline Int EchoControl(Int, Text, Port, Port, Text) { Missing("EchoControl"); }
inline Int EchoRealServerControl(bool) { Missing("EchoRealServerControl"); }
inline Int AccessResponse(Int, Text) { Missing("AccessResponse"); }
inline Int GetStatus(Int, Int, Text, Int) { Missing("GetStatus"); }
inline Int SetStatus(Int, Int, Text) { Missing("SetStatus"); }
inline Int GetParam(Int, Text, Text, Int) { Missing("GetParam"); }

}  // namespace ktx
