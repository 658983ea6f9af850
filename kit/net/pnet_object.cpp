/*
 * Puts std::string and plain numbers in front of the native library's client connection, and
 * answers with a fixed result once Destroy has cleared pCNetObj. A packet goes out by
 * PacketPrepare, then its fields in order, then PacketSend; spoiled_ remembers a failed field
 * until the send decides. For reading, RecvPacket moves to a command, whose fields the Unpack
 * methods take in the order they were written.
 */
#include "kit/net/pnet_object.h"

#include <algorithm>
#include <utility>

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/device/application.h"
#include "engine/net/net_settings.h"
#include "native/network/packet.h"

namespace {

// It forgets all that was set before.
void StartLibrary() { [[maybe_unused]] static const bool started = (PNet_Init(), true); }

PNetClient* NewClient() {
    StartLibrary();
    return PNet_NewNetClient();
}

int Count(const std::string& bytes) { return static_cast<int>(bytes.size()); }

}  // namespace

PNetObject::PNetObject() : pCNetObj(NewClient()) {}

// The pointer is cleared as it is handed over, so the destructor after an explicit Destroy finds
// null and frees nothing twice.
void PNetObject::Destroy() {
    if (pCNetObj) PNet_DestroyNetClient(std::exchange(pCNetObj, nullptr));
}

int PNetObject::SetClientMaxPackSize(int size) {
    StartLibrary();
    return PNet_SetClientMaxPackSize(size);
}
int PNetObject::GetClientMaxPackSize() {
    StartLibrary();
    return PNet_GetClientMaxPackSize();
}
// Starting the library comes first, since a PNet_Init after this call would drop the value just
// set.
void PNetObject::SetConfig(TConfigType type, std::uint32_t value) {
    StartLibrary();
    PNet_SetConfig(type, value);
}
std::string PNetObject::GetErrorInfo() { return PNet_GetErrorInfo(); }

void PNetObject::SetProxy(const std::string& addr, int port) {
    if (pCNetObj) PNet_SetProxy(pCNetObj, addr.c_str(), static_cast<std::uint16_t>(port));
}
int PNetObject::ConnectTcp(const std::string& host, int port) {
    constexpr std::uint16_t nobodysPort = 0;
    // Without a network the library still gets an attempt, at port 0 of this device, so the
    // connect fails in the usual way.
    if (Engine::Application::Network() == Engine::Reachability::None)
        return Call(-1, PNet_ConnectTcp, "127.0.0.1", nobodysPort);
    auto number = static_cast<std::uint16_t>(port);
    // The settings lead addresses elsewhere, as they do for web requests.
    auto led = Engine::net->hosts.find(host + ':' + std::to_string(number));
    if (led == Engine::net->hosts.end()) return Call(-1, PNet_ConnectTcp, host.c_str(), number);
    const std::string& real = led->second;
    // If "game:7000" leads to "test:7100", test is dialled at 7100. If it leads to plain "test",
    // rfind gives npos, npos + 1 is 0, the whole text doesn't parse as a number, and test is
    // dialled at 7000.
    auto colon = real.rfind(':');
    number = Engine::ParseNumber<std::uint16_t>(real.substr(colon + 1)).value_or(number);
    return Call(-1, PNet_ConnectTcp, real.substr(0, colon).c_str(), number);
}
int PNetObject::IsConnected() { return Call(-1, PNet_IsConnected); }
void PNetObject::Process() {
    if (pCNetObj) PNet_Process(pCNetObj);
}
void PNetObject::SetSeed(int seed) { Call(-1, PNet_SetSeed, static_cast<std::uint32_t>(seed)); }
int PNetObject::SetTcpNoDelay(bool flag) { return Call(-1, PNet_SetTcpNoDelay, flag); }
int PNetObject::SetPingInterval(int interval) {
    return Call(-1, PNet_SetPingInterval, static_cast<std::uint32_t>(interval));
}
std::vector<int> PNetObject::GetRttList() {
    std::vector<int> samples(10);
    samples.resize(static_cast<std::size_t>(Call(0, PNet_GetRttList, samples.data(), 10)));
    return samples;
}

// Clears what an earlier dropped packet left in spoiled_; the command is kept for the log in
// PacketSend.
int PNetObject::PacketPrepare(int cmd) {
    command_ = cmd;
    spoiled_ = false;
    return Call(-1, PNet_SendPacketBegin, cmd);
}
void PNetObject::PacketAddLong(std::int64_t num, int len) { Add(Call(0, PNet_PacketAddLong, num, len)); }
void PNetObject::PacketAddS(const std::string& str, int len) {
    // Cutting keeps a long text from failing its field. A negative len counts as 0, as the cast
    // would make it huge.
    std::string_view fitting = Engine::CutBytes(str, static_cast<std::size_t>(std::max(len, 0)));
    Add(Call(0, PNet_PacketAddBinaryS, fitting.data(), static_cast<int>(fitting.size()), len));
}
int PNetObject::PacketAddSL(const std::string& str, int lenSize) {
    // One byte counts up to 255 and two up to 65535, so 256 bytes with lenSize 1 spoil the packet
    // before anything is added.
    bool fits = (lenSize == 1 && str.size() < 0x100) || (lenSize == 2 && str.size() < 0x10000);
    if (!pCNetObj || !fits) {
        spoiled_ = true;
        return -1;
    }
    PacketAddI(Count(str), lenSize);
    Add(PNet_PacketAddBinaryS(pCNetObj, str.data(), Count(str), Count(str)));
    return Count(str);
}
void PNetObject::PacketAddBinaryS(const std::string& data, int len) {
    // A len of 0 makes the field exactly as long as the data.
    Add(Call(0, PNet_PacketAddBinaryS, data.data(), Count(data), len == 0 ? Count(data) : len));
}
int PNetObject::PacketSend() {
    if (!pCNetObj || !spoiled_) return Call(-1, PNet_SendPacketEnd);
    Engine::Log::Error(
        Engine::Format("a packet of command {0} is dropped: one of its fields is too long", command_));
    return -1;
}
int PNetObject::SendPacketData(const std::string& data) {
    return Call(-1, PNet_SendPacketData, data.data(), Count(data));
}
void PNetObject::NakeSend(const std::string& data, int len) {
    Call(-1, PNet_NakeSend, data.data(), std::min(len, Count(data)));
}

int PNetObject::RecvPacket() { return Call(-1, PNet_RecvPacket); }
int PNetObject::UnpackInt(int len) { return Call(0, PNet_UnpackInt, len); }
std::int64_t PNetObject::UnpackLong(int len) { return Call(std::int64_t{0}, PNet_UnpackLong, len); }
std::string PNetObject::UnpackString(int len) {
    return Engine::MendText(std::string(PNet::WithoutPadding(UnpackBinaryS(len))));
}
std::string PNetObject::UnpackSL(int lenSize) {
    // Another lenSize reads no count and takes a length of 0.
    int len = lenSize == 1 || lenSize == 2 ? UnpackInt(lenSize) : 0;
    return UnpackText(len);
}
std::string PNetObject::UnpackText(int len) { return Engine::MendText(UnpackBinaryS(len)); }
std::string PNetObject::UnpackBinaryS(int len) {
    int count = 0;
    const char* bytes = Call<const char*>(nullptr, PNet_UnpackBinaryS, len, &count);
    // The count ends the bytes, not a closing zero, so zeros within them survive.
    return bytes ? std::string(bytes, static_cast<std::size_t>(count)) : "";
}
bool PNetObject::Overrun() { return Call(0, PNet_IsOverrun) != 0; }
std::optional<std::string> PNetObject::GetPacketData() {
    int count = 0;
    const char* bytes = Call<const char*>(nullptr, PNet_GetPacketData, &count);
    // Null stays distinct from a packet of zero bytes.
    if (!bytes) return std::nullopt;
    return std::string(bytes, static_cast<std::size_t>(count));
}
void PNetObject::SetPacketDataForUnpack(const std::string& data, int offset, int length) {
    Call(-1, PNet_SetPacketDataForUnpack, data.data(), Count(data), offset, length);
}
