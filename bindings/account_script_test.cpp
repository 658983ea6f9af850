#include <gmock/gmock.h>

#include <mutex>
#include <thread>

#include "bindings/contents.h"
#include "game/net/network_mgr.h"
#include "game/startup/kq_interface.h"
#include "kit/account/access_authentication.h"
#include "kit/net/net_common_interaction.h"
#include "kit/net/net_login.h"
#include "kit/net/net_queue.h"
#include "kit/net/queue_mgr.h"
#include "kit/net/xb_public_protocol.h"
#include "native/device/device_classes.h"
#include "script/lua_binder.h"
#include "script/lua_manager.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_app.h"
#include "tools/game_server/game_server.h"
#include "tools/game_server/gateway.h"
#include "tools/http_server/lead_host.h"
#include "tools/kit_service/kit_service.h"

using testing::HasSubstr;
using testing::Not;

namespace {

constexpr auto mainScript = R"(
    require 'Answers'
    local state, password = '', ''
    function State() return state end
    function ForgetState() state = '' end
    function Password() return password end
    function Switched() return switched end
    function Main()
        require('Account').SetUp(function(account, secret)
            state, password = '', secret
            require('Connection').Start(account, secret, function(what, fact)
                if what == 'playing' then state = account .. ' plays ' .. fact end
                if what == 'failed' then state = 'failed: ' .. fact end
            end)
        end)
    end)";

// The servers that ./run starts. They remember what they knew.
struct Servers {
    Servers(const TempFolder& storage, std::map<std::string, std::string>& letters)
        : accounts(storage / "lead.json",
                   [&letters](const std::string& to, const std::string& text) { letters[to] = text; }),
          game(storage / "game_server.json"),
          gateway(authority.Issue("gateway.brasko.example"), {{"game.brasko.example:9000", game.Port()}}) {
        game.SetAccountCentre(accounts.Address());
        Tools::LeadHost(storage / "lead.json", {{"gateway.brasko.example:443", gateway.Address()}}, authority);
        Engine::Settings::Load(storage / "lead.json");
    }
    Tools::KitService accounts;
    Tools::GameServer game;
    Tools::CertificateAuthority authority;
    Tools::Gateway gateway;
};

// The app from its start to its end, with the sample's scripts.
struct GameRun {
    GameRun() {
        BKPublic::PubInterfaceMgr::Instance()->SetPubInterface(DAvevorizi::KQInterface::Instance().get());
        BKPublic::XB::CommonInteraction::NetCommonInteraction::Instance();
        Engine::SceneObject::Create("Network").Add<DAvevorizi::NetworkMgr>();
        Engine::SceneObject::Create("LuaManager").Add<DAvevorizi::LuaManager>().Init();
    }
    ~GameRun() {
        BKPublic::DaDed::Vessel::AccessAuthentication::CurrentAccessAuthentication = nullptr;
        BKPublic::XB::CommonInteraction::NetCommonInteraction::DestroyInstance();
        BKPublic::XB::Login::NetLogin::DestroyInstance();
        BKPublic::XB::Queue::QueueMgr::DestroyInstance();
        BKPublic::XB::Queue::NetQueue::DestroyInstance();
        XBPublicProtocol::DestroyInstance();
    }

    // What the scripts say once something happened.
    std::string After(const std::string& script) {
        auto state = [] { return LuaClient::CallHook<std::string>("State").value_or("no scripts"); };
        LuaClient::GetMainState()->RunText("ForgetState() " + script);
        for (int i = 0; i < 5000 && state().empty(); ++i) {
            world.Step(0.01f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return state();
    }

    Engine::World world;
};

}  // namespace

TEST(AccountScript, PlaysOnAfterARestartWhereThePlayerWas) {
    LogCapture log;
    TestApp app;
    Engine::Settings::Load("settings/host");
    Java::RegisterDeviceClasses();
    LuaBinder::contents = Bindings::BindAll;
    app.WritePackaged("PubData/ktx/ktx.ini", *Engine::ReadFile("content/packaged/PubData/ktx/ktx.ini"));
    for (const char* script : {"Answers", "Account", "Connection"})
        app.WriteOwn("Android/Lua/" + std::string(script) + ".lua",
                     *Engine::ReadFile("content/bundles/lua/" + std::string(script) + ".lua"));
    app.WriteOwn("Android/Lua/Main.lua", mainScript);

    std::map<std::string, std::string> letters;
    const std::string accounts = "local Accounts = BKPublic.DaDed.Vessel.QLImplGS ";
    std::string guest, guestPassword;
    {
        Servers servers(app.storage, letters);
        GameRun run;
        EXPECT_THAT(run.After(""), HasSubstr("@mobile plays "));
        auto device = DAvevorizi::KQInterface::Instance();
        EXPECT_NE(device->GetDeviceUniqueID(), "") << "the login tells it";
        EXPECT_EQ(device->GetDeviceAccount(), "") << "nobody chose this account";
        guest = run.After(accounts + "Accounts.ApplyNewIdentifier()");
        EXPECT_THAT(guest, HasSubstr("@mobile plays "));
        EXPECT_THAT(guest, testing::StartsWith(device->GetDeviceAccount()));
        EXPECT_NE(device->GetDeviceAccount(), "");
        guestPassword = LuaClient::CallHook<std::string>("Password").value_or("");
        EXPECT_EQ(guestPassword.size(), 16u);
    }
    {
        Servers servers(app.storage, letters);
        GameRun run;
        EXPECT_EQ(run.After(""), guest);
        EXPECT_THAT(run.After(accounts + "Accounts.SignUpAndBindMail('mimi@cat.example', 'paws1234', '', function() "
                                         "Accounts.LogInWithQuillon('mimi@cat.example', 'paws1234', '') end)"),
                    guest);
        const std::string other = run.After(accounts + R"(Accounts.RequestSwitchFBAccount('fb-cat', 'p', '', '', function(result)
            switched = result.AccessAuthentication.MobileUsername end))");
        EXPECT_THAT(other, HasSubstr("@mobile plays "));
        EXPECT_THAT(other, testing::StartsWith(LuaClient::CallHook<std::string>("Switched").value_or("nobody")));
    }

    // What players keep secret stands in no log and in no file.
    for (const std::string& secret : {guestPassword, std::string("paws1234")}) {
        for (const std::string& line : log.Texts()) EXPECT_THAT(line, Not(HasSubstr(secret)));
        for (const auto& file : std::filesystem::recursive_directory_iterator(app.storage.Path()))
            if (file.is_regular_file())
                EXPECT_THAT(*Engine::ReadFile(file), Not(HasSubstr(secret))) << file.path();
    }
}
