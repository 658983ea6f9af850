/*
 * Turns the C calls into work on a PNetClient and on one shared library state with the settings,
 * the callbacks and the last error text. An outgoing packet lives in the client's optional writer
 * from PNet_SendPacketBegin to PNet_SendPacketEnd, and the calls between append its fields. For
 * reading, PNet_RecvPacket or PNet_SetPacketDataForUnpack chooses the packet, and the unpack calls
 * move the client's reader forward through it.
 */
#include "native/network/pnet.h"

#include <algorithm>

#include "native/network/client.h"

using PNet::library;

namespace {

// A negative count gives an empty view; cast as it is, it would become an enormous size.
std::string_view View(const char* bytes, int count) {
    return {bytes, static_cast<std::size_t>(std::max(count, 0))};
}

// One text serves two causes: no packet was begun, or the writer refused the width.
int Added(bool added) { return added ? 0 : library.Fail("there is no such field"); }

}  // namespace

// Puts a fresh state in place, so settings and callbacks given earlier are gone.
void PNet_Init() { library = {}; }

void PNet_SetConfig(TConfigType setting, std::uint32_t value) {
    // C callers can pass a number outside the enum. Such a setting is dropped without an error,
    // and so is CONFIG_ALL_CNT, which is only the count.
    if (setting >= TConfigType{} && setting < TConfigType::CONFIG_ALL_CNT)
        library.settings[static_cast<std::size_t>(setting)] = value;
}
int PNet_SetClientMaxPackSize(int size) {
    if (size < 2) return library.Fail("no packet is that small");
    library.largestPacket = size;
    return 0;
}
int PNet_GetClientMaxPackSize() { return library.largestPacket; }
int PNet_SetClientKey(const char*) { return library.Fail("client keys are not supported"); }
void PNet_SetLogFunc(FnLog callback) { library.log = callback; }
void PNet_SetLogPrintFunc(FnLogPrint callback) { library.print = callback; }
void PNet_SetAssertFunc(FnAssert) {}  // The library asserts nothing; it fails with a text.
const char* PNet_GetErrorInfo() { return library.error.c_str(); }

PNetClient* PNet_NewNetClient() { return new PNetClient; }
void PNet_DestroyNetClient(PNetClient* client) { delete client; }

void PNet_SetProxy(PNetClient* client, const char* address, std::uint16_t port) {
    client->SetGoal(address, port);
}
int PNet_ConnectTcp(PNetClient* client, const char* host, std::uint16_t port) {
    return client->Connect(host, port);
}
int PNet_ConnectUdp(PNetClient*, const char*, std::uint16_t) {
    return library.Fail("connections over UDP are not supported");
}
int PNet_SetTcpNoDelay(PNetClient* client, int flag) { return client->SetNoDelay(flag != 0); }
int PNet_SetPingInterval(PNetClient* client, std::uint32_t seconds) {
    client->pingInterval = seconds;
    return 0;
}
int PNet_SetSeed(PNetClient* client, std::uint32_t seed) {
    client->SetSeed(seed);
    return 0;
}

void PNet_Process(PNetClient* client) { client->Process(); }
int PNet_IsConnected(PNetClient* client) { return client->State(); }
int PNet_SendAll(PNetClient* client) { return client->Send(); }
int PNet_RecvAll(PNetClient* client) { return client->Receive(); }
int PNet_GetRttList(PNetClient* client, std::int32_t* milliseconds, int capacity) {
    // The smaller of room and supply: with a capacity of 3 and 5 times at hand, the first 3 are
    // copied. A negative capacity copies none.
    auto count = std::min<std::ptrdiff_t>(std::max(capacity, 0), std::ssize(client->roundTrips));
    std::copy_n(client->roundTrips.begin(), count, milliseconds);
    return static_cast<int>(count);
}

int PNet_SendPacketBegin(PNetClient* client, int command) {
    // This stands before the check, so that after a refused command no field can land in the
    // packet before it.
    client->outgoing.reset();
    if (command <= 0 || command > 0xFFFF) return library.Fail("there is no such command");
    client->outgoing.emplace().PacketAddI(command, 2);
    return 0;
}
int PNet_PacketAddI(PNetClient* client, int value, int width) {
    // Widening keeps the sign: -1 with a width of 8 writes eight bytes of FF.
    return PNet_PacketAddLong(client, value, width);
}
int PNet_PacketAddLong(PNetClient* client, std::int64_t value, int width) {
    return Added(client->outgoing && client->outgoing->PacketAddI(value, width));
}
int PNet_PacketAddBinaryS(PNetClient* client, const char* bytes, int count, int fieldLength) {
    if (!client->outgoing || fieldLength < 0) return Added(false);
    client->outgoing->PacketAddBinaryS(View(bytes, count), fieldLength);
    return 0;
}
int PNet_SendPacketEnd(PNetClient* client) {
    if (!client->outgoing) return library.Fail("no packet was begun");
    int result = client->Queue(client->outgoing->bytes);
    client->outgoing.reset();
    return result;
}
int PNet_SendPacketData(PNetClient* client, const char* bytes, int count) {
    if (count < 2) return library.Fail("a packet begins with its command");
    return client->Queue(View(bytes, count));
}
int PNet_NakeSend(PNetClient* client, const char* bytes, int count) {
    return client->QueueNaked(View(bytes, count));
}

int PNet_RecvPacket(PNetClient* client) { return client->NextPacket(); }
// Keeps the low 32 bits, so a width of 8 loses whatever lies above them.
int PNet_UnpackInt(PNetClient* client, int width) { return static_cast<int>(PNet_UnpackLong(client, width)); }
std::int64_t PNet_UnpackLong(PNetClient* client, int width) { return client->incoming.UnpackInt(width); }
int PNet_IsOverrun(PNetClient* client) { return client->incoming.Overrun(); }
const char* PNet_UnpackBinaryS(PNetClient* client, int fieldLength, int* count) {
    auto field = client->incoming.Unpack(fieldLength);
    *count = field ? fieldLength : 0;
    // This points into the packet itself, and only the count tells where the field ends.
    return field ? field->data() : nullptr;
}
int PNet_SetPacketDataForUnpack(PNetClient* client, const char* bytes, int count, int offset, int length) {
    // Subtracts because offset + length could overflow. With a count of 10 and an offset of 8, a
    // length of 2 passes and 3 fails.
    if (offset < 0 || length < 0 || offset > count || length > count - offset)
        return library.Fail("the packet lies outside its bytes");
    client->givenPacket = View(bytes + offset, length);
    client->packet = client->givenPacket;
    // A new reader starts at the first given byte, with the overrun of the last packet forgotten.
    client->incoming = PNet::PacketReader(client->packet);
    return 0;
}
const char* PNet_GetPacketData(PNetClient* client, int* count) {
    *count = static_cast<int>(client->packet.size());
    // Unpacking moves only the reader, so this is the whole packet however much of it was read.
    return client->packet.data();
}
