/*
 * Tests packets, messages and frames by themselves, then whole connections through the functions
 * of pnet.h against a Peer on loopback. Client and Peer share one thread: the Peer's calls block,
 * while the client gets on only when it is called. So a test must have made the client send before
 * it lets the Peer hear. Settings are global, and a client copies some of them when it is made,
 * hence the order of PNet_SetConfig and Renew.
 */
#include <arpa/inet.h>
#include <gmock/gmock.h>
#include <sys/socket.h>
#include <unistd.h>

#include <memory>
#include <thread>

#include "native/network/library_message.h"
#include "native/network/pnet.h"

using namespace PNet;
using namespace std::string_literals;
using testing::ElementsAre;

namespace {

std::string Framed(std::string_view packet) {
    std::string frame;
    AppendFrame(frame, packet);
    return frame;
}

std::string Packet(int command, std::string_view fields = "") {
    PacketWriter packet;
    packet.PacketAddI(command, 2);
    return packet.bytes.append(fields);
}

struct Note {
    std::vector<int> ids;
    std::string name, text;
    void Wire(auto& io) {
        io.Count8(ids);
        // On reading, Count8 has already resized ids, so the same loop serves both directions.
        for (int& id : ids) io.I32(id);
        io.Text8(name);
        io.Text16(text);
    }
};

// The other end of one connection.
class Peer {
public:
    Peer() : listener_(socket(AF_INET, SOCK_STREAM, 0)) {
        sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t size = sizeof address;
        bind(listener_, reinterpret_cast<sockaddr*>(&address), size);
        // The system completes connects from here on, even before Accept is called.
        listen(listener_, 1);
        getsockname(listener_, reinterpret_cast<sockaddr*>(&address), &size);
        port = ntohs(address.sin_port);
    }
    ~Peer() {
        Close();
        close(listener_);
    }

    void Accept() { socket_ = accept(listener_, nullptr, nullptr); }
    void Say(std::string_view bytes) {
        EXPECT_EQ(send(socket_, bytes.data(), bytes.size(), 0), std::ssize(bytes));
    }
    // Blocks until a whole packet is there; further ones stay in arrived for the next call. An
    // empty result means that the connection ended or failed.
    std::string Hear() {
        for (;;) {
            if (auto packet = arrived.Next()) return std::string(*packet);
            auto room = arrived.Room();
            ssize_t count = recv(socket_, room.data(), room.size(), 0);
            if (count <= 0) return "";
            arrived.Filled(static_cast<std::size_t>(count));
        }
    }
    void Close() {
        // The exchange makes a second Close harmless, such as the one from the destructor.
        if (socket_ >= 0) close(std::exchange(socket_, -1));
    }

    std::uint16_t port = 0;
    FrameReader arrived{1 << 20};

private:
    int listener_, socket_ = -1;
};

class Connection : public testing::Test {
protected:
    Connection() {
        PNet_Init();
        // Pings would mix with the packets that the tests expect, and the client takes the
        // interval over when Renew makes it.
        PNet_SetConfig(TConfigType::INTERVAL_SES_PING, 0);
        Renew();
    }
    ~Connection() override { PNet_DestroyNetClient(client); }

    void Renew() {
        if (client) PNet_DestroyNetClient(client);
        client = PNet_NewNetClient();
    }
    void Connect() {
        ASSERT_EQ(PNet_ConnectTcp(client, "127.0.0.1", peer.port), 0);
        // This can block before any PNet_Process, because a numeric address starts connecting
        // within PNet_ConnectTcp.
        peer.Accept();
        ASSERT_EQ(NextState(0), 1);
    }
    // Processes the connection until its state is another.
    int NextState(int current) {
        // Gives up after 5000 rounds, at least 5 s, and then returns the state it was given.
        for (int i = 0; i < 5000; ++i) {
            PNet_Process(client);
            if (int state = PNet_IsConnected(client); state != current) return state;
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return current;
    }
    int NextCommand() {
        for (int i = 0; i < 5000; ++i) {
            // Asks before processing, so packets that have already arrived come first.
            if (int command = PNet_RecvPacket(client)) return command;
            PNet_Process(client);
        }
        return 0;
    }
    // All commands until the connection is lost.
    std::vector<int> CommandsUntilLost() {
        std::vector<int> commands;
        // The state stays 1 while a whole packet is unread, so the loop can't end before the last
        // one is fetched.
        for (int i = 0; i < 5000 && PNet_IsConnected(client) == 1; ++i) {
            PNet_Process(client);
            while (int command = PNet_RecvPacket(client)) commands.push_back(command);
        }
        return commands;
    }

    Peer peer;
    PNetClient* client = nullptr;
};

}  // namespace

TEST(Packet, LaysItsFieldsOutAsTold) {
    PacketWriter packet;
    packet.PacketAddI(-2, 1);
    // Low byte first: -93 in two bytes is 0xFFA3 and lies there as A3 FF.
    packet.PacketAddI(-93, 2);
    packet.PacketAddI(-3, 4);
    packet.PacketAddI(0x123456789, 8);
    packet.PacketAddS("ab", 4);
    // The text has 1 + 3 + 3 = 7 bytes. Five would cut the second character apart, so only the
    // first is kept and a zero fills the field.
    packet.PacketAddS("a猫猫", 5);
    packet.PacketAddBinaryS("12345", 3);
    EXPECT_FALSE(packet.PacketAddI(1, 3));
    EXPECT_EQ(packet.bytes,
              "\xFE"
              "\xA3\xFF"
              "\xFD\xFF\xFF\xFF"
              "\x89\x67\x45\x23\x01\0\0\0"
              "ab\0\0"
              "a猫\0"
              "123"s);

    PacketReader reader(packet.bytes);
    // One and two bytes come back unsigned, so -2 turns into 254 and -93 into 65536 - 93 = 65443,
    // while four bytes keep their sign.
    EXPECT_EQ(reader.UnpackInt(1), 254);
    EXPECT_EQ(reader.UnpackInt(2), 65443);
    EXPECT_EQ(reader.UnpackInt(4), -3);
    EXPECT_EQ(reader.UnpackInt(8), 0x123456789);
    EXPECT_EQ(reader.UnpackString(4), "ab");
    EXPECT_EQ(reader.UnpackBinaryString(5), "a猫\0"s);
    EXPECT_EQ(reader.UnpackInt(4), 0) << "only three bytes are left";
    EXPECT_TRUE(reader.Overrun());
    EXPECT_EQ(reader.UnpackString(1), "") << "a later read must not land in the middle of a field";
}

TEST(Message, ReadsWhatItWroteUnlessACountIsTooSmall) {
    PacketWriter packet;
    // 255 is the most that a count of one byte can tell.
    Write(packet, Note{{7, -8}, std::string(255, 'x'), "meow\0"s});
    EXPECT_FALSE(packet.spoiled);
    PacketReader reader(packet.bytes);
    auto note = Read<Note>(reader);
    EXPECT_THAT(note.ids, ElementsAre(7, -8));
    EXPECT_EQ(note.name, std::string(255, 'x'));
    EXPECT_EQ(note.text, "meow\0"s) << "a count needs no padding";
    EXPECT_EQ(reader.Rest(), "");

    // Each is one more than its count can hold: 256 for one byte, 65536 for two. Count then asks
    // for a width of 0, which spoils the packet.
    for (const Note& tooLong : {Note{.name = std::string(256, 'x')}, Note{.text = std::string(0x10000, 'x')},
                                Note{.ids = std::vector<int>(256)}}) {
        PacketWriter refused;
        Write(refused, tooLong);
        EXPECT_TRUE(refused.spoiled);
    }
}

TEST(Frames, GiveTheSamePacketsHoweverTheirBytesArrive) {
    BKPublic::PseudoRandom session(5);
    std::string stream = Framed(Packet(1, "one"));
    AppendFrame(stream, Packet(2, "secret"), &session);
    AppendFrame(stream, Packet(3), &session);
    EXPECT_EQ(stream.find("secret"), stream.npos);
    // The stream has 9 + 12 + 6 = 27 bytes, so pieces of 1 to 27 bytes cut headers and packets at
    // many different places.
    for (std::size_t piece = 1; piece <= stream.size(); ++piece) {
        FrameReader frames(100);
        // Every round needs a generator that starts over, in step with the one that scrambled the
        // stream.
        frames.session.emplace(5);
        std::vector<std::string> packets;
        for (std::size_t at = 0; at < stream.size(); at += piece) {
            frames.Filled(stream.copy(frames.Room().data(), piece, at));
            while (auto packet = frames.Next()) packets.emplace_back(*packet);
        }
        EXPECT_THAT(packets, ElementsAre(Packet(1, "one"), Packet(2, "secret"), Packet(3)));
    }
}

TEST_F(Connection, CarriesPacketsBothWays) {
    Connect();
    PNet_SendPacketBegin(client, 209);
    PNet_PacketAddI(client, 224, 1);
    PNet_PacketAddBinaryS(client, "key", 3, 5);
    EXPECT_EQ(PNet_SendPacketEnd(client), 0);
    // The packet before this went out plain, and only the next one is scrambled. The Peer can have
    // its session before it reads either, as a plain frame uses up no numbers.
    PNet_SetSeed(client, 77);
    std::string second = Packet(300, "x");
    EXPECT_EQ(PNet_SendPacketData(client, second.data(), 3), 0);
    peer.arrived.session.emplace(77);
    EXPECT_EQ(peer.Hear(), Packet(209, "\xE0key\0\0"s));
    EXPECT_EQ(peer.Hear(), second);

    // The ping between the two packets must be answered without the caller seeing it.
    peer.Say(Framed(Packet(209, "\x05left")) + Framed(LibraryPacket(Ping{42})) + Framed(Packet(210, "\x06")));
    EXPECT_EQ(NextCommand(), 209);
    EXPECT_EQ(PNet_UnpackInt(client, 1), 5);
    EXPECT_EQ(NextCommand(), 210);
    EXPECT_EQ(PNet_UnpackInt(client, 1), 6) << "what was left unread is gone";
    // The pong was queued while NextCommand looked for 210, and is the second scrambled frame from
    // the client.
    EXPECT_EQ(peer.Hear(), LibraryPacket(Pong{42}));
}

TEST_F(Connection, TellsWhetherTheConnectFailed) {
    // The temporary Peer is gone at the end of this line, so nobody listens at its port any more.
    std::uint16_t closed = Peer().port;
    PNet_ConnectTcp(client, "127.0.0.1", closed);
    EXPECT_EQ(NextState(0), -1);
    Renew();
    // The top-level name invalid is reserved and never resolves.
    PNet_ConnectTcp(client, "no-such-host.invalid", 80);
    EXPECT_EQ(NextState(0), -1);
}

TEST_F(Connection, DeliversWhatCameWholeBeforeItWasCut) {
    std::string stream = Framed(Packet(7, "first")) + Framed(Packet(8, "second"));
    for (std::size_t cut = 0; cut <= stream.size(); ++cut) {
        Renew();
        Connect();
        peer.Say(stream.substr(0, cut));
        peer.Close();
        // The first frame takes 4 + 2 + 5 = 11 bytes and the second 12. So a cut below 11 leaves
        // nothing whole, one from 11 to 22 the first packet, and 23 both.
        std::vector<int> whole = cut < 11              ? std::vector<int>{}
                                 : cut < stream.size() ? std::vector{7}
                                                       : std::vector{7, 8};
        EXPECT_EQ(CommandsUntilLost(), whole);
        EXPECT_EQ(PNet_IsConnected(client), -2);
    }
}

TEST_F(Connection, IsLostWhenTheServerTalksNonsenseOrFallsSilent) {
    Connect();
    // Read low byte first, this header is 0x7FFFFFFF: not marked as scrambled, but far longer than
    // the largest packet. The whole packet before it must still come through.
    peer.Say(Framed(Packet(7)) + "\xFF\xFF\xFF\x7F");
    EXPECT_THAT(CommandsUntilLost(), ElementsAre(7));
    EXPECT_EQ(PNet_IsConnected(client), -2);

    PNet_SetConfig(TConfigType::TIMEOUT_SES_DISCONNECT, 0);
    Renew();
    PNet_ConnectTcp(client, "127.0.0.1", peer.port);
    peer.Accept();
    // Connecting and falling silent happen within one PNet_Process, so the state goes from 0 to -2
    // without showing 1.
    EXPECT_EQ(NextState(0), -2);
}

TEST_F(Connection, OutlivesARestOfTheApp) {
    PNet_SetConfig(TConfigType::TIMEOUT_SES_DISCONNECT, 1);
    Connect();
    std::this_thread::sleep_for(std::chrono::milliseconds(1200));
    // The sleep is longer than the timeout, but it is a single gap, of which only longestFrame
    // counts. The short rounds of NextState then add up to real silence.
    PNet_Process(client);
    EXPECT_EQ(PNet_IsConnected(client), 1);
    EXPECT_EQ(NextState(1), -2);
}

// A router may have forgotten it meanwhile. What had come before then proves nothing.
TEST_F(Connection, IsAskedForALifeSignAfterALongRest) {
    PNet_SetConfig(TConfigType::INTERVAL_SES_PING, 1);
    PNet_SetConfig(TConfigType::TIMEOUT_SES_PING, 1);
    PNet_SetConfig(TConfigType::TIMEOUT_SES_DISCONNECT, 60);
    for (bool isAlive : {true, false}) {
        Renew();
        Connect();
        // Takes the ping that is sent on connecting, so that the next one heard is from after the
        // rest.
        peer.Hear();
        peer.Say(Framed(Packet(7)));
        // More than two ping intervals of 1 s, which makes the connection doubtful.
        std::this_thread::sleep_for(std::chrono::milliseconds(2100));
        PNet_Process(client);
        EXPECT_EQ(PNet_RecvPacket(client), 7);
        EXPECT_EQ(peer.Hear().size(), LibraryPacket(Ping{}).size());
        if (isAlive) peer.Say(Framed(LibraryPacket(Pong{1})));
        const auto woke = std::chrono::steady_clock::now();
        // After the rest silence_ stands at 60 - 1 = 59 s, so without a pong the loss comes about
        // 1 s later, within the 1.5 s waited here.
        while (PNet_IsConnected(client) == 1 &&
               std::chrono::steady_clock::now() - woke < std::chrono::milliseconds(1500)) {
            PNet_Process(client);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        EXPECT_EQ(PNet_IsConnected(client), isAlive ? 1 : -2);
    }
}

TEST_F(Connection, TellsARelayItsGoalBeforeAllElse) {
    PNet_SetProxy(client, "game.example", 9000);
    PNet_ConnectTcp(client, "127.0.0.1", peer.port);
    std::string hello = Packet(1);
    // Queued while the client still connects, yet it must come out behind the greeting.
    PNet_SendPacketData(client, hello.data(), 2);
    peer.Accept();
    NextState(0);
    // Command 0 in two bytes, kind 3, then the port as 28 23, which is 0x2328 = 9000, and a count
    // of 12 before the address.
    EXPECT_EQ(peer.Hear(), "\0\0\x03\x28\x23\x0Cgame.example"s);
    EXPECT_EQ(peer.Hear(), hello);
}

TEST_F(Connection, MeasuresRoundTrips) {
    PNet_SetPingInterval(client, 30);
    Connect();
    std::string ping = peer.Hear();
    PacketReader reader(ping);
    // Skips the two bytes of the command and the one of the kind.
    reader.Unpack(3);
    // A stamp set back by 20 ms makes the trip look at least that long, however fast loopback is.
    peer.Say(Framed(LibraryPacket(Pong{Read<Ping>(reader).stamp - 20})));
    std::int32_t samples[10] = {};
    for (int i = 0; i < 5000 && PNet_GetRttList(client, samples, 10) == 0; ++i) {
        PNet_Process(client);
        // The pong is taken in by this call and not by PNet_Process, and it never shows as a
        // packet.
        EXPECT_EQ(PNet_RecvPacket(client), 0);
    }
    EXPECT_GE(samples[0], 20);
}
