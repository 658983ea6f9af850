#include <gmock/gmock.h>

#include <thread>

#include "bindings/contents.h"
#include "engine/base/clock.h"
#include "game/net/ktx_controller.h"
#include "game/net/network_mgr.h"
#include "kit/net/login_messages.h"
#include "kit/net/net_common_interaction.h"
#include "kit/net/sync_time.h"
#include "native/device/device_classes.h"
#include "script/lua_binder.h"
#include "script/lua_manager.h"
#include "tests/support/fake_game.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_app.h"
#include "tools/game_server/game_server.h"
#include "tools/game_server/gateway.h"

using namespace BKPublic::XB;

namespace {

struct GameWithToken : FakeGame {
    std::string GetKTXToken() override { return KTXController::GetToken(); }
};

constexpr auto mainScript = R"(
    local states = {}
    function States() return table.concat(states, ' ') end
    function Main()
        require('Connection').Start('cat', 'meow', function(state, fact)
            states[#states + 1] = (state == 'queued' or state == 'lost') and state .. fact or state
        end)
    end)";

}  // namespace

TEST(ConnectionScript, GoesIntoTheGameAndBackAfterALoss) {
    LogCapture log;
    TestApp app;
    Engine::Settings::Load("settings/host");
    Java::RegisterDeviceClasses();
    LuaBinder::contents = Bindings::BindAll;
    Engine::World world;
    GameWithToken host;

    Tools::GameServer server;
    Tools::CertificateAuthority authority;
    Tools::Gateway gateway(authority.Issue("gateway.brasko.example"),
                           {{"game.brasko.example:9000", server.Port()}});
    server.SetTokenCheck([&](const std::string& token) { return gateway.Gave(token); });
    server.SetQueue(3, std::chrono::milliseconds(10));
    server.AddAccount("cat", {.password = "meow"});
    Engine::Settings::Set("net.hosts",
                          Engine::Json::Object{{"gateway.brasko.example:443", gateway.Address()}});
    Engine::Settings::Set("net.authority", app.storage.Write("authority.pem", authority.Own()).string());

    for (const char* file : {"packaged/PubData/ktx/ktx.ini", "bundles/lua/Connection.lua"})
        ASSERT_TRUE(Engine::ReadFile(Engine::Path("content") / file)) << file;
    app.WritePackaged("PubData/ktx/ktx.ini", *Engine::ReadFile("content/packaged/PubData/ktx/ktx.ini"));
    app.WriteScript("Connection", *Engine::ReadFile("content/bundles/lua/Connection.lua"));
    app.WriteScript("Main", mainScript);

    CommonInteraction::NetCommonInteraction::Instance();
    BKPublic::SyncTime::Sync(0);
    auto& network = Engine::SceneObject::Create("Network").Add<DAvevorizi::NetworkMgr>();
    Engine::SceneObject::Create("LuaManager").Add<DAvevorizi::LuaManager>().Init();
    auto step = [&] {
        world.Step(0.01f);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    };
    auto stay = [&] {
        for (int frame = 0; frame < 1'000; ++frame) step();
    };
    auto reach = [&](const std::string& wanted) {
        std::string states;
        for (int frame = 0; frame < 10'000 && states != wanted; ++frame) {
            step();
            states = LuaClient::CallHook<std::string>("States").value_or("no scripts");
        }
        EXPECT_EQ(states, wanted);
    };

    server.SetTrouble({.cutAt = 0});  // Every line drops the player at once.
    std::string states = "connecting unreachable";
    reach(states);
    server.SetTrouble({});
    reach(states += " connecting queued2 queued1 connecting playing");
    EXPECT_EQ(network.GetNetClientInstance()->Owner().Name(), "NetClient_3") << "both lines were tried before";
    server.DropClients();
    reach(states += " lost2 connecting playing");  // A server that breaks down again and again isn't stormed.
    world.Step(0.01f);
    EXPECT_NEAR(BKPublic::SyncTime::GetServerTime(), Engine::Clock::UnixSeconds(), 2);
    stay();

    server.Send(GS2C::QuickKey{.key = 0});  // Such a server knows no quick login.
    reach(states);
    server.DropClients();
    reach(states += " lost1 connecting lost1 connecting queued2 queued1 connecting playing");

    // Another device plays. This one has a line all the same, for another account.
    server.Send(GS2C::LoggedOut{1});
    reach(states += " replaced");
    server.DropClients();
    const std::string before = network.GetNetClientInstance()->Owner().Name();
    stay();
    EXPECT_NE(network.GetNetClientInstance()->Owner().Name(), before);
    EXPECT_TRUE(network.GetNetClient()->IsGreeted());
    reach(states);
    EXPECT_THAT(server.Complaints(), testing::IsEmpty());
}
