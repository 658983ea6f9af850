#include <gmock/gmock.h>

#include <ranges>
#include <thread>

#include "bindings/contents.h"
#include "engine/device/application.h"
#include "game/net/network_mgr.h"
#include "game/startup/kq_interface.h"
#include "kit/account/access_authentication.h"
#include "kit/account/device/account_storage.h"
#include "kit/account/ql_account_system.h"
#include "kit/foundation/files/keychain.h"
#include "kit/identity/certificates/datastorage.h"
#include "kit/net/login_messages.h"
#include "kit/net/net_common_interaction.h"
#include "kit/net/net_login.h"
#include "kit/net/net_queue.h"
#include "kit/net/queue_mgr.h"
#include "kit/net/xb_public_protocol.h"
#include "native/device/device_classes.h"
#include "script/lua_binder.h"
#include "script/lua_manager.h"
#include "tests/support/letters.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_app.h"
#include "tools/game_server/game_server.h"
#include "tools/game_server/gateway.h"
#include "tools/http_server/lead_host.h"
#include "tools/http_server/post_form.h"
#include "tools/kit_service/kit_service.h"

using BKPublic::AccountStorage::AccountStorage;
using BKPublic::DaDed::Vessel::QLImplGS;
using BKPublic::Keychain::Keychain;
using testing::HasSubstr;
using testing::Not;

namespace {

constexpr auto mainScript = R"(
    require 'Answers'
    local state, latest, password = '', '', ''
    local playAgain
    function State() return state end
    function Latest() return latest end
    function PlayAgain() playAgain() end
    function ForgetState() state = '' end
    function Password() return password end
    function Switched() return switched end
    function Main()
        local function play(account, secret)
            state, password = '', secret
            playAgain = function() play(account, secret) end
            require('Connection').Start(account, secret, function(what, fact)
                latest, LoginManager.online = what, what == 'playing'
                if what == 'playing' then state = account .. ' plays ' .. fact end
                if what == 'failed' then state = 'failed: ' .. fact end
                for _, listener in ipairs(LoginManager.listeners) do listener(what, fact) end
            end)
        end
        require('Account').SetUp(play)
    end)";

constexpr auto guestButton = "BKPublic.DaDed.Vessel.QLImplGS.ApplyNewIdentifier()";

// The servers that ./run starts. They remember what they knew.
struct Servers {
    Servers(const TempFolder& storage, Letters& letters)
        : accounts(storage / "lead.json", std::ref(letters)),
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

std::string State() { return LuaClient::CallHook<std::string>("State").value_or("no scripts"); }
std::string Latest() { return LuaClient::CallHook<std::string>("Latest").value_or("no scripts"); }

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

    bool StepUntil(const auto& happened) {
        for (int i = 0; i < 5000 && !happened(); ++i) {
            world.Step(0.01f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return happened();
    }
    // What the scripts say once something happened.
    std::string After(const std::string& script) {
        LuaClient::GetMainState()->RunText("ForgetState() " + script);
        StepUntil([] { return !State().empty(); });
        return State();
    }
    std::string PlayAsGuestWithMail() {
        const std::string guest = After("");
        LuaClient::GetMainState()->RunText(
            "BKPublic.DaDed.Vessel.QLImplGS.SignUpAndBindMail('mimi@cat.example', 'paws1234', '', function() end)");
        EXPECT_TRUE(StepUntil(&BKPublic::DaDed::QLAccountSystem::IsBindingQuillonAccount));
        return guest;
    }

    Engine::World world;
};

struct AccountScript : testing::Test {
    AccountScript() {
        Engine::Settings::Load("settings/host");
        Java::RegisterDeviceClasses();
        LuaBinder::contents = Bindings::BindAll;
        app.WritePackaged("PubData/ktx/ktx.ini", *Engine::ReadFile("content/packaged/PubData/ktx/ktx.ini"));
        for (const char* script : {"Answers", "Keep", "Guest", "Account", "Connection"})
            app.WriteScript(script,
                            *Engine::ReadFile("content/bundles/lua/" + std::string(script) + ".lua"));
        app.WriteScript("Main", mainScript);
    }

    LogCapture log;
    TestApp app;
    Letters letters;
};

}  // namespace

TEST_F(AccountScript, PlaysOnAfterARestartWhereThePlayerWas) {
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
        Engine::Settings::Set("accounts.facebookByToken", false);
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

// Nobody else knows a guest's name and password.
TEST_F(AccountScript, KeepsAGuestsGameOnceAFullPhoneHasRoom) {
    Servers servers(app.storage, letters);
    std::string guest;
    {
        GameRun run;
        LuaClient::GetMainState()->RunText(R"(
            local Storage = BKPublic.AccountStorage.AccountStorage
            local add = Storage.AddAccountInfo
            full = true
            function Storage.AddAccountInfo(...) assert(not full) add(...) end)");
        guest = run.After("");
        EXPECT_THAT(guest, HasSubstr("@mobile plays "));
        EXPECT_EQ(run.After(guestButton), guest);
        LuaClient::GetMainState()->RunText("full = false");
        EXPECT_TRUE(run.StepUntil([] { return AccountStorage::GetTotalAccountInfo().size() == 1; }));
    }
    GameRun run;
    EXPECT_EQ(run.After(""), guest);
}

// Earlier versions gave a guest no device account when he linked one, and keep his certificate under no name.
TEST_F(AccountScript, KeepsTheCertificateOfAGuestWhoLinkedAnAccountLongAgo) {
    Servers servers(app.storage, letters);
    GameRun run;
    run.After("");
    auto certificates = BKPublic::Cert::Datastorage::Instance();
    certificates->SaveCert("12345678");
    LuaClient::GetMainState()->RunText(
        "BKPublic.DaDed.Vessel.QLImplGS.SignUpAndBindMail('mimi@cat.example', 'paws1234', '', function() end)");
    EXPECT_TRUE(run.StepUntil(&BKPublic::DaDed::QLAccountSystem::IsBindingQuillonAccount));
    EXPECT_TRUE(certificates->IsCert());
}

// Earlier versions noted neither who began as a guest nor who has an account since.
TEST_F(AccountScript, LeadsBackToTheGuestOfAnEarlierVersion) {
    Servers servers(app.storage, letters);
    const std::string guest = "0123456789abcdef@mobile", other = "1007@mobile";
    std::string linked, password;
    {
        GameRun run;
        linked = run.After("").substr(0, guest.size());
        password = LuaClient::CallHook<std::string>("Password").value_or("");
        LuaClient::GetMainState()->RunText(
            "BKPublic.DaDed.Vessel.QLImplGS.SignUpAndBindMail('mimi@cat.example', 'paws1234', '', function() end)");
        EXPECT_TRUE(run.StepUntil(&BKPublic::DaDed::QLAccountSystem::IsBindingQuillonAccount));
    }
    Keychain::SaveUserData(Engine::Application::Identifier() + "owners", "");
    AccountStorage::ClearAccountInfo();
    AccountStorage::AddAccountInfo(guest, "paws1234");
    AccountStorage::AddAccountInfo(linked, password);
    AccountStorage::AddAccountInfo(other, "claws1234");
    GameRun run;
    EXPECT_THAT(run.After(""), testing::StartsWith(other));
    EXPECT_THAT(run.After(guestButton), testing::StartsWith(linked));
    EXPECT_TRUE(run.StepUntil([&] { return State().starts_with(guest); })) << "the other game has an owner";
}

TEST_F(AccountScript, LetsAnOwnerInWhereAGuestDeclinedTheTerms) {
    Servers servers(app.storage, letters);
    GameRun run;
    const std::string guest = run.PlayAsGuestWithMail();
    LuaClient::GetMainState()->RunText(R"(
        local user, password = unpack(require('Guest').login)
        StartRoutine(function() stays = require('Guest').Enter(function() end, user, password) end)
        function Stays() return stays == true end)");
    EXPECT_EQ(run.After("BKPublic.DaDed.Vessel.QLImplGS.LogInWithQuillon('mimi@cat.example', 'paws1234', '')"),
              guest);
    EXPECT_TRUE(run.StepUntil([] { return LuaClient::CallHook<bool>("Stays") == true; }));
}

TEST_F(AccountScript, KeepsAGuestsGameUntilItsMailAddressIsActive) {
    Servers servers(app.storage, letters);
    GameRun run;
    const std::string guest = run.After(""), phone = "13900005678", mail = phone + "@cat.example";
    QLImplGS::RequestSMSCode(phone, {}, {}, {});
    EXPECT_TRUE(run.StepUntil([&] { return letters.contains(phone); }));
    QLImplGS::SignUpAndBindMailWithPhone(mail, "paws1234", phone, letters[phone].substr(0, 6), "86", "CN", {});
    EXPECT_TRUE(run.StepUntil(&BKPublic::DaDed::QLAccountSystem::IsBindingQuillonAccount));
    EXPECT_EQ(run.After(guestButton), guest);
    const std::string letter = letters[mail], key = letter.substr(letter.find("key=") + 4);
    Tools::PostForm(servers.accounts.Address(), "/activate",
                    {{"acct", mail}, {"key", key.substr(0, key.find('&'))}});
    const std::string second = run.After(guestButton);
    EXPECT_THAT(second, testing::AllOf(HasSubstr("@mobile plays "), Not(guest)));

    // A phone's number may come as an address, too, which the account centre doesn't know.
    servers.game.Send(BKPublic::DaDed::GS2C::BoundAccountInfos{.accounts = {{"bkt", "0912345678@7461.example"}}});
    EXPECT_TRUE(run.StepUntil([] { return QLImplGS::AccountBindInfo.contains("bkt"); }));
    EXPECT_THAT(run.After(guestButton), testing::AllOf(HasSubstr("@mobile plays "), Not(second)));
}

TEST_F(AccountScript, LeavesPlayersWhereTheyAreWhileTheAccountCentreTellsNothing) {
    Servers servers(app.storage, letters);
    GameRun run;
    const std::string guest = run.PlayAsGuestWithMail();
    auto wait = [&] {
        for (int i = 0; i < 200; ++i) run.world.Step(0.1f);
    };
    const std::string maintenance = "tell {ResultDictionary = {code = -99}}", silence;
    for (const std::string& answer : {maintenance, silence}) {
        LuaClient::GetMainState()->RunText(
            "function BKPublic.DaDed.Vessel.QLImplGS.CheckAccountState(_, tell) " + answer + " end " + guestButton);
        wait();
        EXPECT_EQ(State(), guest) << answer;
    }

    LuaClient::GetMainState()->RunText(guestButton);
    const std::string other =
        run.After("BKPublic.DaDed.QLDelegate.LoginWithMobileAccountHandler('1007@mobile', 'paws1234')");
    wait();
    EXPECT_EQ(State(), other);
}

TEST_F(AccountScript, LetsAGuestBeginAnewWhoseAccountWasDeleted) {
    Servers servers(app.storage, letters);
    GameRun run;
    const std::string guest = run.After("");
    servers.game.AddAccount(guest.substr(0, guest.find(' ')),
                            {.password = LuaClient::CallHook<std::string>("Password").value_or(""),
                             .refusal = 14});
    EXPECT_EQ(run.After("PlayAgain()"), "failed: 14");
    EXPECT_THAT(run.After(guestButton), HasSubstr("@mobile plays "));
}

// The server says about 100 bytes until a role plays. Its key for the next login comes last, and a player who is thrown
// out has none.
TEST_F(AccountScript, PlaysOnWhereverTheLineBreaks) {
    Servers servers(app.storage, letters);
    GameRun run;
    run.After("");
    for (std::size_t sent = 70; sent < 140; sent += 12) {
        servers.game.Send(BKPublic::XB::GS2C::LoggedOut{1});
        EXPECT_TRUE(run.StepUntil([] { return Latest() == "replaced"; }));
        servers.game.SetTrouble({.cutAt = sent});
        LuaClient::CallHook("PlayAgain");
        EXPECT_TRUE(run.StepUntil([] { return Latest() == "lost" || Latest() == "unreachable"; })) << sent;
        servers.game.SetTrouble({});
        EXPECT_TRUE(run.StepUntil([] { return Latest() == "playing"; })) << sent;
    }
}

TEST_F(AccountScript, WaitsForItsTurnButNotForASilentServer) {
    Servers servers(app.storage, letters);
    servers.game.SetQueue(2, std::chrono::seconds(2));  // The game's time runs about ten times as fast here.
    {
        GameRun run;
        EXPECT_TRUE(run.StepUntil([] { return Latest() == "queued"; }));
        EXPECT_TRUE(run.StepUntil([] { return Latest() != "queued" && Latest() != "connecting"; }));
        EXPECT_EQ(Latest(), "playing");
    }
    servers.game.SetTrouble({.piece = 1, .delay = std::chrono::hours(1)});
    GameRun run;
    EXPECT_TRUE(run.StepUntil([] { return Latest() == "unreachable"; }));
}

TEST_F(AccountScript, ComesBackFromWhatEndsByItself) {
    Servers servers(app.storage, letters);
    GameRun run;
    const std::string first = run.After("");
    auto comeBack = [&](const std::string& command) {
        servers.game.Obey(command);
        servers.game.DropClients();
        EXPECT_TRUE(run.StepUntil([] { return Latest() != "playing"; })) << command;
    };
    auto becomes = [&](const std::string& state) {
        EXPECT_TRUE(run.StepUntil([&] { return Latest() == state; })) << state << ", not " << Latest();
    };
    comeBack("refuse 27");
    becomes("busy");
    EXPECT_EQ(LuaClient::CallHook<bool>("LoginManager.isConnected"), true) << "for the account dialogs";
    servers.game.Obey("refuse 0");
    becomes("playing");
    const auto received = servers.game.Received();
    auto logins = received | std::views::reverse | std::views::filter([](const std::string& message) {
                      return message.starts_with("\x42\x02") || message.starts_with("\xE0\x02");
                  });
    EXPECT_THAT(logins.front(), testing::StartsWith("\x42"))
        << "with the key, which takes the game from no other device";
    comeBack("slow 3");  // The game's time runs about ten times as fast here.
    becomes("playing");
    servers.game.Obey("slow 0");

    EXPECT_EQ(run.After("PlayAgain()"), first);
    servers.game.Obey("role first");
    EXPECT_EQ(run.After("PlayAgain()"), first) << "in whatever order the server tells them";
    servers.game.Obey("role damaged");
    EXPECT_NE(run.After("PlayAgain()"), first) << "the next one";

    comeBack("refuse 9");
    becomes("outdated");
    servers.game.Obey("refuse 0");
    run.After("PlayAgain()");
    servers.game.Send(BKPublic::XB::GS2C::LoginError{4});
    becomes("failed");
}

TEST_F(AccountScript, GivesEachPlayerAName) {
    Servers servers(app.storage, letters);
    GameRun run;
    run.After("");
    for (const char* account : {"100123456789@mobile", "200123456789@mobile", "200123456788@mobile"})
        EXPECT_THAT(run.After("BKPublic.DaDed.QLDelegate.LoginWithMobileAccountHandler('" +
                              std::string(account) + "', 'paws1234')"),
                    testing::StartsWith(account + std::string(" plays ")));

    // Some servers let a new role in at once.
    LuaClient::GetMainState()->RunText(R"(
        local NetLogin = BKPublic.XB.Login.NetLogin
        function NetLogin.C2SAccountAdd() NetLogin.OnLoginSucceedCallback(7) end)");
    EXPECT_EQ(run.After("BKPublic.DaDed.QLDelegate.LoginWithMobileAccountHandler('1007@mobile', 'paws1234')"),
              "1007@mobile plays 7");
}
