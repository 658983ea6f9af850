/*
 * Runs the gateway client against a gateway, a game server and a certificate authority that live
 * in the test itself. Settings lead the name gateway.example:443 to the local gateway, and the
 * packaged ktx.ini names that host, so a request takes the same way as in the game. Answers to
 * requests reach the callbacks while the world steps, so the tests step it before they look. Some
 * tests skip the network and hand a reply or a measurement straight to the manager.
 */
#include <gmock/gmock.h>

#include <future>
#include <thread>

#include "engine/base/clock.h"
#include "game/net/ktx_controller.h"
#include "kit/foundation/pub_core.h"
#include "kit/net/ktx_proxy.h"
#include "kit/net/net_login.h"
#include "native/device/device_classes.h"
#include "tests/support/fake_game.h"
#include "tests/support/log_capture.h"
#include "tests/support/online_game.h"
#include "tests/support/test_app.h"
#include "tools/game_server/gateway.h"

using namespace BKPublic;
using namespace BKPublic::KTX;
using Engine::Settings;
using testing::Contains;
using testing::Each;
using testing::ElementsAre;
using testing::EndsWith;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace {

// The game server of the first test takes only tokens that the gateway gave. The host therefore
// has to hand out the one that KTXController holds at the moment of the login.
struct GameWithToken : FakeGame {
    std::string GetKTXToken() override { return KTXController::GetToken(); }
};

class GatewayTest : public testing::Test {
protected:
    // The delegates of KTXController are static and outlive a test, so each fixture puts in its
    // own counters. The authority's certificate goes into the settings because the gateway's own
    // certificate is issued by it.
    GatewayTest() {
        Java::RegisterDeviceClasses();
        Settings::Set("net.hosts", Engine::Json::Object{{"gateway.example:443", gateway.Address()}});
        Settings::Set("net.authority", app.storage.Write("authority.pem", authority.Own()).string());
        app.WritePackaged("PubData/ktx/ktx.ini", "host=gateway.example:443\n");
        KTXController::OnToKenSucceedCallback = [this] { ++succeeded; };
        KTXController::OnToKenFailedCallback = [this] { ++failed; };
    }
    // This body runs before any member is destroyed, so the proxy ends while the gateway and the
    // game server still exist.
    ~GatewayTest() override { KTXProxy::Instance()->GameTerminate(); }

    // The lines that come with the reply, as their ports.
    std::vector<int> Lines(const std::string& reply) {
        // The callback runs before GetAccessTokenCB returns, so told can be read without a step. A
        // refused reply gives -1, which differs from a good reply without lines, an empty list.
        std::shared_ptr<KtxInfo> told;
        auto manager = KTXProxy::Instance()->KtxManager();
        manager->BindAccessTokenCB([&](std::shared_ptr<KtxInfo> info) { told = info; });
        manager->GetAccessTokenCB(reply);
        if (!told->Success) return {-1};
        std::vector<int> ports;
        for (const auto& line : told->ServerInfo) ports.push_back(line.Port);
        return ports;
    }

    // The order matters: the gateway's initializer needs the authority for its certificate and the
    // server's port for its relay table, so both stand before it.
    LogCapture log;
    TestApp app;
    GameWithToken host;
    OnlineGame game;
    Tools::CertificateAuthority authority;
    Tools::Gateway gateway{authority.Issue("gateway.example"), {{"game.example:9000", game.server.Port()}}};
    int succeeded = 0, failed = 0;
};

// The description holds a bar, so only the first two bars may split the reply. The second line has
// three fields instead of four or more and is left out, which gives the ports 81 and 83.
const std::string reply = R"(2|0|{"bsid":1,"port":2,"proid":3,"desc":"a|b","token":"t","servers":[{"s":[
    {"normal":["10.0.0.1","81","91","0"]},{"normal":["10.0.0.2","82","92"]},{"normal":["10.0.0.3","83","93","1","x"]}]}]})";

}  // namespace

TEST_F(GatewayTest, LeadsALoginThroughARelayLine) {
    // The connection succeeds only with a token that this gateway really gave out.
    game.server.SetTokenCheck([this](const std::string& token) { return gateway.Gave(token); });
    bool connected = false;
    XB::Login::NetLogin::OnConnectedGameServerHandler = [&] { connected = true; };
    auto login = XB::Login::NetLogin::Instance();

    KTXController::CopyKTX();
    KTXController::GetToken(1, 2, 3, "cat");
    ASSERT_TRUE(game.StepUntil([&] { return succeeded == 1; }));
    // This takes the first of the two lines. The login connects to that address but names
    // game.example:9000, which the gateway's table leads to the local game server.
    auto [ip, port] = KTXController::GetIpAndPort();
    game.network->Init();
    login->Connect(ip, port, "game.example", 9000);
    EXPECT_TRUE(game.StepUntil([&] { return connected; }));

    KTXProxy::Instance()->SendKtxResult(0, KTXController::GetToken(), Engine::Json::Array{ip, port}, 7);
    EXPECT_TRUE(game.StepUntil([&] { return !gateway.Reports().empty(); }));
    EXPECT_THAT(gateway.Reports(),
                ElementsAre(HasSubstr("\"uid\":7,\"token\":\"" + KTXController::GetToken() +
                                      "\",\"server\":[{\"info\":[\"")));
    // The token admits a player, so no log line may hold it, neither on the request nor on the
    // report.
    EXPECT_THAT(log.Texts(), Each(Not(HasSubstr(KTXController::GetToken()))));

    // One line went to the login. This call takes the second, and the next one finds none left and
    // gives port 0.
    EXPECT_NE(KTXController::GetIpAndPort().second, 0);
    EXPECT_EQ(KTXController::GetIpAndPort().second, 0) << "there are two lines";
    // Requests that are refused at once tell the failure before GetToken returns, so no step is
    // needed here.
    KTXController::GetToken(nullptr);
    EXPECT_EQ(failed, 1);
    KTXController::GetToken(std::make_shared<KtxParam>(KtxParam{.conf = "no gateways here"}));
    EXPECT_EQ(failed, 2);
    EXPECT_TRUE(gateway.Gave(KTXController::GetToken())) << "a failure leaves the old token";
}

// The player may be in the game by then.
TEST_F(GatewayTest, HearsNoLateAnswerToAnEarlierRequest) {
    // The slow server holds its answer until the promise is kept. It then answers 503, which would
    // count as a failure if anyone still listened.
    std::promise<void> patience;
    Tools::HttpServer slow(authority.Issue("gateway.example"));
    slow.Answer("/token", [late = patience.get_future().share()](const Tools::HttpCall&) {
        late.wait();
        return Tools::HttpAnswer{.status = 503};
    });
    KTXController::CopyKTX();
    // The address is looked up for each request: the first goes to the slow server, the second to
    // the quick one.
    Settings::Set("net.hosts", Engine::Json::Object{{"gateway.example:443", slow.Address()}});
    KTXController::GetToken(1, 2, 3, "");
    Settings::Set("net.hosts", Engine::Json::Object{{"gateway.example:443", gateway.Address()}});
    KTXController::GetToken(1, 2, 3, "");
    ASSERT_TRUE(game.StepUntil([&] { return succeeded == 1; }));
    // The loop below waits for both log entries without stepping the world. The late answer has
    // then arrived, and the one step after it would deliver it if it still counted.
    patience.set_value();
    while (std::ranges::count(log.Texts(), "OnGetAccessTokenCB") < 2) std::this_thread::yield();
    game.world.Step(0.01f);
    EXPECT_EQ(succeeded, 1);
    EXPECT_EQ(failed, 0);
}

TEST_F(GatewayTest, AlwaysAnswersATokenRequest) {
    EXPECT_THAT(Lines(reply), ElementsAre(81, 83));
    // A reply without servers is still a success, so the result is empty and not -1.
    EXPECT_THAT(Lines(R"(2|0|{"token":"t"})"), IsEmpty());
    // 70000 is above 65535, the highest port. Only that line is dropped, not the whole reply.
    EXPECT_THAT(Lines(Engine::ReplaceAll(reply, "83", "70000")), ElementsAre(81)) << "the others are good";
    // In turn: a second field that isn't 0, a first field that isn't 2, a body that isn't JSON, no
    // body, and a first field that isn't a number. Each must still reach the callback, or the
    // login would wait forever.
    for (const char* bad : {"2|5|", "3|0|{}", "2|0|<html>", "2|0", "x|0|{}"})
        EXPECT_THAT(Lines(bad), ElementsAre(-1)) << bad;
}

TEST_F(GatewayTest, UsesTheFastestLineOnceWithinADay) {
    auto proxy = KTXProxy::Instance();
    EXPECT_LE(proxy->AccessDelay({.proid = 3}, 1, [](auto) {}), 0) << "no lines are known yet";
    int port = 0;
    KTXProxy::onKtxDelay = [&](std::shared_ptr<KtxDelayInfo> info) { port = info->Port; };
    const std::string tested =
        R"({"bsid":1,"port":2,"proid":3,"s":["10.0.0.9,89,99","12.5"],"s_type":1,"token":"t"})";
    // The file is named after bsid, port and proid written together: 1, 2 and 3 in the record
    // above give 123.
    auto file = "KTXInfo/" + PubCore::Instance()->MD5("123");

    KTXManager::SetDelayData("{}");
    KTXManager::SetDelayData(tested);
    game.world.Step(0.01f);
    EXPECT_EQ(port, 89);
    EXPECT_EQ(app.ReadOwn(file), R"([{"Ip":"10.0.0.9","Port":89,"Delay":12.5,"UdpPort":99,"IsReal":1}])");
    // The measured line replaces the reply's own lines once. The next reply shows 81 and 83 again.
    EXPECT_THAT(Lines(reply), ElementsAre(89));
    EXPECT_THAT(Lines(reply), ElementsAre(81, 83));

    // A result counts up to and including 86,400 seconds. The extra 900 milliseconds show that
    // part of a second doesn't make it too old.
    for (auto [age, lines] : {std::pair{86'400, std::vector{89}}, {86'401, std::vector{81, 83}}}) {
        // The reply before used the result up, so each round writes it anew and sets the clock by
        // the new file's time.
        proxy->KtxManager()->GetAccessDelayCB(tested);
        auto path = Engine::Application::PersistentFolder() / file;
        auto written = std::chrono::file_clock::to_sys(last_write_time(path));
        Engine::Clock::Set(std::chrono::time_point_cast<Engine::Clock::Time::duration>(written) +
                           std::chrono::seconds(age) + std::chrono::milliseconds(900));
        EXPECT_EQ(Lines(reply), lines) << age;
    }
    // The clock and the delegate are shared by all tests, and the delegate refers to a local
    // variable.
    Engine::Clock::Set(std::nullopt);
    KTXProxy::onKtxDelay = nullptr;
}

TEST_F(GatewayTest, TellsOfBetterLines) {
    std::shared_ptr<KtxSwitchChannelInfo> better;
    KTXProxy::Instance()->SetSwitchDataChannelCallback([&](auto info) { better = info; });
    // Four fields are one too few, so nobody is told. With a fifth, the average delay of 40, the
    // record counts.
    KTXManager::SetSwitchChannelData("10.0.0.1|65535|80|3");
    game.world.Step(0.01f);
    EXPECT_FALSE(better);
    KTXManager::SetSwitchChannelData("10.0.0.1|65535|80|3|40");
    game.world.Step(0.01f);
    EXPECT_EQ(better->UdpPort, 65535);
    EXPECT_EQ(better->MyAvgDelay, 40);
}

TEST_F(GatewayTest, RenewsTheConfigurationOrKeepsIt) {
    Tools::HttpServer updates;
    // The answers are given in this order: the first update succeeds, the second fails.
    updates.Answer("/ktx/ktx.ini", {{.body = "host=new"}, {.status = 500}});
    Settings::Set("gateway.updateServer", updates.Url(""));
    KTXController::CopyKTX();
    auto proxy = KTXProxy::Instance();
    proxy->SetKtxIniFilePath(KtxParam().conf);
    auto logged = [&](const std::string& text) {
        return game.StepUntil([&] {
            return std::ranges::any_of(log.Texts(), [&](const auto& line) { return line.contains(text); });
        });
    };

    app.WriteOwn("PubData/ktx/ktx.ini", "");  // A loss of power.
    KTXController::CopyKTX();
    EXPECT_EQ(app.ReadOwn("PubData/ktx/ktx.ini"), "host=gateway.example:443\n");

    // An inner host doesn't ask for updates. That is why the server counts one call after two
    // updates.
    host.inner = true;
    proxy->UpdateKtxIniFile();
    host.inner = false;
    proxy->UpdateKtxIniFile();
    EXPECT_TRUE(logged("更新KTX配置文件完成"));
    EXPECT_EQ(app.ReadOwn("PubData/ktx/ktx.ini"), "host=new");
    EXPECT_THAT(updates.Calls(), testing::SizeIs(1));
    // Without this the success of the first update would still be found in the log below.
    log.Clear();
    proxy->UpdateKtxIniFile();
    EXPECT_TRUE(logged("更新KTX配置文件错误:"));
    game.world.Step(0.01f);
    EXPECT_EQ(app.ReadOwn("PubData/ktx/ktx.ini"), "host=new");
    EXPECT_THAT(log.Texts(), Not(Contains(EndsWith("更新KTX配置文件完成"))));
}

// Pins the order of the written fields and their defaults. The start and the end are compared
// apart because the path between them depends on the test's folder.
TEST(KtxParam, IsWrittenInTheOrderThatTheGatewayKnows) {
    TestApp app;
    std::string text = Engine::WriteValue(KtxParam()).Write();
    EXPECT_THAT(text,
                testing::StartsWith(R"({"proid":0,"bsid":0,"port":0,"cid":"","client_use":"","conf":")"));
    EXPECT_THAT(
        text,
        EndsWith(R"(/PubData/ktx/ktx.ini","conf_data":{},"keep_params":{},"c2s_through":{},)"
                 R"("platform":1,"use_https":1,"is_raw_proxy":0,"mhttp":0,"mclient":"1","timeout":5000})"));
}
