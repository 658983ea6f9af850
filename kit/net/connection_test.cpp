/*
 * Checks the connection to the game server from the first hello to its end, and the message
 * handlers, server time and network zone beside it. A Connection test connects its game to a test
 * server, steps the world until a condition holds, and then looks at the counted events or at the
 * packets that the server received. The other tests need no game. Settings and the clock are
 * shared by the whole process, so a test that changes them puts them back at its end.
 */
#include <gmock/gmock.h>

#include "engine/base/settings.h"
#include "kit/net/bk_net_zone.h"
#include "kit/net/common_interaction_messages.h"
#include "kit/net/feature_messages.h"
#include "kit/net/net_client_mgr.h"
#include "kit/net/send_public.h"
#include "kit/net/sync_time.h"
#include "tests/support/log_capture.h"
#include "tests/support/online_game.h"
#include "tools/http_server/http_server.h"

using namespace BKPublic;
using namespace std::string_literals;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

class Connection : public testing::Test {
protected:
    // The cast gives null if the manager holds another kind of connection.
    std::shared_ptr<BKNetClient> Net() {
        return std::dynamic_pointer_cast<BKNetClient>(XB::NetClientMgr::Instance()->GetNetInstance());
    }

    LogCapture log;
    OnlineGame game;
};

// Inherits path and fields, so its bytes are those of an UploadReport; only the constant differs,
// and it chooses sending in pieces.
struct LongReport : XB::C2GS::UploadReport {
    static constexpr bool inPieces = true;
};

}  // namespace

TEST_F(Connection, TellsEachCommandOnceAndItsEndOnce) {
    game.Connect();
    EXPECT_EQ(PNetObject::GetClientMaxPackSize(), 0x80000) << "the first connection has the limits too";
    auto net = Net();
    // No frame has run since Connect, so nothing can have been taken from the server yet.
    EXPECT_FALSE(net->IsConnected());
    ASSERT_TRUE(game.StepUntil([&] { return game.commands.size() == 1; })) << "the server's hello";
    EXPECT_TRUE(net->IsConnected());

    net->Disconnect();
    EXPECT_EQ(game.disconnects, 1) << "told inside the call";
    net->Disconnect();
    // The frame would tell the end a second time if the call inside Disconnect had not settled it.
    game.world.Step(0.01f);
    EXPECT_EQ(game.disconnects, 1);
    EXPECT_FALSE(net->IsConnected());
    // Reading without a packet gives 0 and doesn't throw.
    EXPECT_EQ(net->UnpackInt(4), 0);
}

// The handler disconnects at the first command. The further step would raise the count if a
// command were still queued for delivery.
TEST_F(Connection, DeliversNothingMoreWhenAHandlerEndedIt) {
    game.Connect();
    auto* client = game.network->GetNetClientInstance().Get();
    int taken = 0;
    client->onCommand.Add([&](int) {
        ++taken;
        client->Disconnect();
    });
    game.StepUntil([&] { return game.disconnects == 1; });
    game.world.Step(0.01f);
    EXPECT_EQ(taken, 1);
}

TEST_F(Connection, TellsThatAServerCantBeReached) {
    // The listening socket is a temporary that ends with this statement, so its port is known and
    // nobody listens there.
    std::uint16_t closed = Tools::Socket::Listen().Port();
    game.network->Init();
    Net()->Connect("127.0.0.1", closed);
    EXPECT_TRUE(game.StepUntil([&] { return game.failedConnects == 1; }));
    game.world.Step(0.01f);
    EXPECT_EQ(game.failedConnects, 1);
    EXPECT_EQ(game.disconnects, 0);

    // The server itself can be reached here; the setting alone makes the attempt fail, which
    // raises the count from 1 to 2.
    Engine::Settings::Set("device.network", "none");
    game.Connect();
    EXPECT_TRUE(game.StepUntil([&] { return game.failedConnects == 2; }));
    Engine::Settings::Clear();
}

TEST_F(Connection, FailsOnceWhenTheLibraryHasNone) {
    game.network->Init();
    // Takes the library's object away before the first frame. Three frames must still give one
    // failed connect, and no disconnect, since there was no connection to end.
    game.network->GetNetClientInstance()->netObj.Destroy();
    for (int frame = 0; frame < 3; ++frame) game.world.Step(0.01f);
    EXPECT_EQ(game.failedConnects, 1);
    EXPECT_EQ(game.disconnects, 0);
}

// A server ends a connection on which somebody speaks before it did.
TEST_F(Connection, SendsNothingBeforeTheServersHello) {
    game.network->Init();
    // The system completes a connection to a listening socket without an accept, so the client is
    // connected but never greeted. IsConnected is therefore not enough for sending; IsGreeted is
    // what the second half waits for.
    Tools::Socket silent = Tools::Socket::Listen();
    Net()->Connect("127.0.0.1", silent.Port());
    ASSERT_TRUE(game.StepUntil([&] { return Net()->IsConnected(); }));
    EXPECT_FALSE(XB::SendPublic(XB::C2GS::RequestClauseVersion{}));
    game.Connect();
    ASSERT_TRUE(game.StepUntil([&] { return Net()->IsGreeted(); }));
    EXPECT_TRUE(XB::SendPublic(XB::C2GS::RequestClauseVersion{}));
}

TEST_F(Connection, GoesWhereTheSettingsLeadAnAddress) {
    std::string real = "127.0.0.1:" + std::to_string(game.server.Port());
    Engine::Settings::Set("net.hosts", Engine::Json::Object{{"game.example:9000", real}});
    game.network->Init();
    // 0x10000 + 9000 is 74536. Cut to 16 bits it is 9000 again, which finds the entry
    // "game.example:9000" and leads to the real server.
    Net()->Connect("game.example", 0x10000 + 9000);  // Ports have 16 bits.
    EXPECT_TRUE(game.StepUntil([&] { return Net()->IsConnected(); }));
    Engine::Settings::Clear();
}

// A second Connect tells connectionReplaced about the new connection at once, while the old one's
// end waits for the next step. By then the current client is already "NetClient_2", so a handler
// of the end sees the new connection.
TEST_F(Connection, IsReplacedBeforeItsEndIsTold) {
    std::shared_ptr<XB::NetInterface> told;
    DAvevorizi::NetworkMgr::connectionReplaced = [&](std::shared_ptr<XB::NetInterface> net) { told = net; };
    game.Connect();
    game.StepUntil([&] { return !game.commands.empty(); });
    game.network->onDisconnectCallback = [&] {
        ++game.disconnects;
        EXPECT_EQ(game.network->GetNetClientInstance()->Owner().Name(), "NetClient_2");
    };
    auto old = Net();
    game.Connect();
    // The delegate is static and refers to a local variable, so it must be emptied before the test
    // ends.
    DAvevorizi::NetworkMgr::connectionReplaced = nullptr;
    EXPECT_EQ(game.disconnects, 0);
    EXPECT_EQ(told, Net());
    game.world.Step(0.01f);
    EXPECT_EQ(game.disconnects, 1);
    EXPECT_EQ(game.network->Owner().ChildCount(), 1u);
    // Somebody may still hold the replaced connection. Its calls must end quietly, and reading
    // gives an empty text.
    old->PacketPrepare(209);
    old->PacketSend();
    EXPECT_EQ(old->UnpackString(3), "");
}

TEST_F(Connection, BuildsTheFieldsThatScriptsAskFor) {
    game.Connect();
    game.StepUntil([&] { return Net()->IsConnected(); });
    auto net = Net();
    net->PacketPrepare(209);
    net->PacketAddI(255, 1);
    net->PacketAddLong(-1, 8);
    net->PacketAddLuaS("猫猫猫");
    net->PacketAddLuaSLen("猫");
    EXPECT_EQ(net->PacketAddSL(std::string(255, 'x'), 1), 255);
    net->PacketJson("{}", 2);
    net->PacketAddBinaryS("abc", 0);
    net->PacketSend();
    // The expected bytes in order: 255 in one byte, -1 in eight, then the texts. Of the nine bytes
    // of "猫猫猫" PacketAddLuaS sends three, the first character; PacketAddLuaSLen sends "猫" whole.
    // PacketAddSL puts the length 255 before its text, PacketJson a length of two bytes with the
    // low one first, and PacketAddBinaryS with width 0 none. The suffix s keeps the zero byte
    // inside the literal. The number 209 isn't part of what Received gives.
    EXPECT_TRUE(game.StepUntil([&] { return !game.server.Received().empty(); }));
    EXPECT_THAT(game.server.Received(), ElementsAre("\xFF" + std::string(8, '\xFF') + "猫" + "猫" + "\xFF" +
                                                    std::string(255, 'x') + "\x02\0{}abc"s));
    EXPECT_THROW(net->GetPacketData(), Engine::NotImplementedError);
}

TEST_F(Connection, DropsAPacketThatMissesAField) {
    game.Connect();
    game.StepUntil([&] { return Net()->IsGreeted(); });
    auto net = Net();
    // A length of 256 doesn't fit in one byte, and a width of 3 is refused even for a short text.
    // Either failure spoils the whole packet, so PacketSend drops it with one error.
    for (auto [text, width] : {std::pair{std::string(256, 'x'), 1}, {"short", 3}}) {
        net->PacketPrepare(209);
        EXPECT_EQ(net->PacketAddSL(text, width), -1);
        net->PacketSend();
    }
    EXPECT_THAT(log.Texts(Engine::LogKind::Error), SizeIs(2));
    EXPECT_FALSE(XB::SendPublic(XB::C2GS::ApplyOpenReport{.name = std::string(256, 'x')}));
    EXPECT_THAT(log.Texts(Engine::LogKind::Error), SizeIs(3));
    // A good message afterwards still arrives, and as the only one. Its two bytes are the path
    // {95, 3}, as 95 is "_" in ASCII.
    XB::SendPublic(XB::C2GS::RequestClauseVersion{});
    game.StepUntil([&] { return !game.server.Received().empty(); });
    EXPECT_THAT(game.server.Received(), ElementsAre("_\x03"));
}

TEST_F(Connection, SendsAMessageInPiecesWhenItsRecordSaysSo) {
    game.Connect();
    game.StepUntil([&] { return Net()->IsGreeted(); });
    std::vector<std::string> sent;
    for (std::size_t length : {200, 201, 450}) {
        // Without texts the message has 13 bytes: 2 for the path, 4 for the player, 1 for the
        // reason and 2 for each of three text lengths. A content of length - 13 therefore makes it
        // exactly 200, 201 or 450 bytes long.
        const LongReport message{{.content = std::string(length - 13, 'x')}};
        sent.push_back(Tools::GameServer::Packet(message).substr(2));
        EXPECT_EQ(sent.back().size(), length);
        XB::SendPublic(message);
    }
    game.StepUntil([&] { return game.server.Received().size() >= 3; });
    // The server must see whole messages again, in the order of sending, however they were cut.
    EXPECT_EQ(game.server.Received(), sent);
    EXPECT_THAT(game.server.Complaints(), IsEmpty());
}

TEST(PublicProtocol, KeepsTheFirstHandlerOfANumber) {
    LogCapture log;
    XBPublicProtocol protocol;
    protocol.RegisterMsgHandler(64, [](auto) {});
    protocol.RegisterMsgHandler(64, [](auto) { FAIL(); });
    protocol.RegisterMsgHandler(13, [](auto) {});
    protocol.RegisterMsgHandler(13, [](auto) {});
    // The log names 64 by its constant; 13 stays a bare number.
    EXPECT_THAT(log.Texts(),
                ElementsAre("重复的网络事件监听, id=GS2C_SUB_REPORT", "重复的网络事件监听, id=13"));
    // Removing a handler twice logs nothing, and the number is free again, so the new registration
    // adds no third line.
    protocol.UnRegisterMsgHandler(64);
    protocol.UnRegisterMsgHandler(64);
    protocol.RegisterMsgHandler(64, [](auto) {});
    EXPECT_THAT(log.Texts(), SizeIs(2));
    EXPECT_THROW(protocol.GS2CPublic(nullptr), Engine::NullReferenceError);
}

// The server told 1000 when the local clock stood at 5000. Ten seconds later the clock shows 5010,
// so the server's time is 1000 + 10.
TEST(SyncTime, GoesOnFromTheTimeThatTheServerTold) {
    using Engine::Clock;
    Clock::Set(SyncTime::StampToDateTime(5'000));
    SyncTime::Sync(1000);
    EXPECT_EQ(SyncTime::GetServerTime(), 1000);
    Clock::Set(SyncTime::StampToDateTime(5'010));
    EXPECT_EQ(SyncTime::GetServerTime(), 1010);
    EXPECT_EQ(SyncTime::DateTimeToStamp(Clock::Now()), 5'010);
    Clock::Set(std::nullopt);
}

TEST(NetZone, ReadsTheZoneFromTheAnswer) {
    Engine::World world;
    Tools::HttpServer server;
    // A zone, a text that is no JSON, and an object without "view". The last is still a readable
    // answer, so it gives an empty zone and not "公网".
    server.Answer("/", {{.body = R"({"ip":"1.2.3.4","view":"office"})"}, {.body = "<html>"}, {.body = "{}"}});
    Engine::Settings::Set("netZone.url", server.Url("/"));
    std::vector<std::string> zones;
    for (std::size_t answers = 1; answers <= 3; ++answers) {
        // The next question waits for the last callback, because a second Update would replace a
        // callback that still waits.
        BKNetZone::Update([&] { zones.push_back(BKNetZone::GetCurNetZone()); });
        while (zones.size() < answers) world.Step(0.01f);
    }
    EXPECT_THAT(zones, ElementsAre("office", "公网", ""));
    Engine::Settings::Clear();
}
