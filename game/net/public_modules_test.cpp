/*
 * Drives the kit's network modules and the game's QueueManager against a game server inside the
 * test. The fixture makes the login modules before it connects, and each test then sends or
 * receives messages while it steps the game. What the client sends is compared byte by byte where
 * the layout matters, and what it receives is checked in the modules' state or callbacks. Many
 * modules are single instances with static delegates, so some tests clear what they set.
 */
#include <gmock/gmock.h>

#include <thread>

#include "engine/base/type_name.h"
#include "game/net/queue_manager.h"
#include "kit/foundation/files/ini_file.h"
#include "kit/net/common_interaction.h"
#include "kit/net/common_interaction_messages.h"
#include "kit/net/feature_messages.h"
#include "kit/net/grey_screen_cache.h"
#include "kit/net/net_common_interaction.h"
#include "kit/net/net_grey_screen.h"
#include "kit/net/net_login.h"
#include "kit/net/net_report.h"
#include "kit/net/net_xb_push_token.h"
#include "kit/net/prompt_box_messages.h"
#include "kit/net/queue_messages.h"
#include "kit/net/queue_mgr.h"
#include "kit/net/sync_time.h"
#include "native/device/device_classes.h"
#include "script/lua_manager.h"
#include "tests/support/fake_game.h"
#include "tests/support/log_capture.h"
#include "tests/support/online_game.h"
#include "tests/support/test_app.h"

using namespace BKPublic;
using namespace BKPublic::XB;
using namespace std::string_literals;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

using Facts = CommonInteraction::CommonInteraction;
using CommonInteraction::NetCommonInteraction;
using XB::Login::NetLogin;
using Reports = XB::NetReport::NetReport;

// Logged in on the connection, with the modules of all features.
class PublicModules : public testing::Test {
protected:
    PublicModules() {
        Java::RegisterDeviceClasses();
        NetLogin::Instance();
        NetCommonInteraction::Instance();
        game.server.AddAccount("cat", {.password = "meow", .id = 70, .roles = {{7, "Mimi"}}});
    }

    // The server first gets two messages that answer its hello. Waiting for them here keeps them
    // apart from what a test sends, as NextSent starts to count after them.
    void Connect() {
        NetLogin::OnConnectedGameServerHandler = [this] { connected = true; };
        game.Connect();
        ASSERT_TRUE(game.StepUntil([&] { return connected; }));
        game.StepUntil([&] { return game.server.Received().size() >= 2; });
    }
    // What the game sends next.
    std::string NextSent() {
        // Each call moves on by one message, so the calls must follow the order of sending. If
        // nothing arrives in time, at() throws and the test fails.
        std::size_t seen = sent++;
        game.StepUntil([&] { return game.server.Received().size() > seen; });
        return game.server.Received().at(seen);
    }

    LogCapture log;
    TestApp app;
    FakeGame host;
    OnlineGame game;
    bool connected = false;
    std::size_t sent = 2;  // The answers to the hello.
};

}  // namespace

TEST_F(PublicModules, WaitInTheQueueOfAFullServer) {
    // The script notes each call with its facts. The facts come as a list, so their places matter:
    // 2, 1 and Cat Town are written as 2/1Cat Town.
    app.WriteScript("Main", R"(
        calls = ''
        local function note(form) return function(facts)
            calls = calls .. form .. (facts and facts[1] .. '/' .. facts[2] .. facts[3] or '') .. ' '
        end end
        Host2UITool = {OpenAnnouncementQueueForm = note 'open ', UpdateAnnouncementQueueForm = note 'update ',
                       LeaveQueue = note 'leave'}
        function Main() end
        function Calls() return calls end)");
    Engine::SceneObject::Create("LuaManager").Add<DAvevorizi::LuaManager>().Init();
    QueueManager::Init();
    // The second Init has to replace the callbacks. If it added to them, each call would be noted
    // twice below.
    QueueManager::Init();  // Scripts may start anew.
    game.server.SetQueue(3, std::chrono::milliseconds(150));
    bool through = false;
    NetLogin::OnGetBriefListCallback = [&](auto) { through = true; };
    Connect();
    NetLogin::Instance()->C2SLoginAccount("cat", "meow", 1, "");
    EXPECT_TRUE(game.StepUntil([&] { return through; }));
    // The first news opens the form, the second updates it, and the end of the wait closes it.
    EXPECT_EQ(LuaClient::CallHook<std::string>("Calls"), "open 2/1Cat Town update 1/1Cat Town leave ");
    EXPECT_THAT(game.server.Complaints(), IsEmpty()) << "each ping was answered once";
    QueueManager::C2GSCancelQueue();
    EXPECT_TRUE(game.StepUntil([&] { return game.disconnects == 1; })) << "the server lets it go";

    // The flag is static. If it stayed set, a later test would begin with an update instead of an
    // opening.
    QueueManager::bInit = false;
}

TEST_F(PublicModules, HearNothingMoreOfAConnectionThatTheyEnded) {
    Connect();
    int heard = 0;
    // The first command destroys the connection from within its own handler, while two more are
    // already waiting.
    game.network->GetNetClientInstance()->onCommand.Add([&](int) {
        ++heard;
        game.network->DestroyNetClient();
    });
    for (int i = 0; i < 3; ++i) game.server.Send(GS2C::PromptBox{.box = 1});
    // If the rest came later, the count of 1 would prove nothing, since a destroyed connection
    // receives no more anyway.
    std::this_thread::sleep_for(std::chrono::milliseconds(50));  // All of them are there.
    game.StepUntil([&] { return heard > 0; });
    EXPECT_EQ(heard, 1);
}

TEST_F(PublicModules, KeepWhatTheServerTellsAfterTheLogin) {
    std::vector<int> versions;
    auto common = NetCommonInteraction::Instance();
    // Without a connection the callback is told false and 0 before the call returns.
    common->RequestClauseVersion([&](bool success, int version) { versions = {success, version}; });
    EXPECT_THAT(versions, ElementsAre(false, 0)) << "without a connection";
    // The list of roles is the sign that the account is accepted. Only then can role 7 of the
    // fixture's account enter.
    NetLogin::OnGetBriefListCallback = [](auto) { NetLogin::Instance()->C2SAccountLogin(7); };
    Connect();
    NetLogin::Instance()->C2SLoginAccount("cat", "meow", 1, "");
    auto facts = Facts::Instance();
    EXPECT_TRUE(game.StepUntil([&] { return facts->GetCIPType() == "PUB"; }));
    EXPECT_EQ(facts->GetAccountID(), 70);
    EXPECT_NEAR(SyncTime::GetServerTime(), Engine::Clock::UnixSeconds(), 2);

    // There is one place for a callback, so the next request takes it and this one must never be
    // called.
    common->RequestClauseVersion([](bool, int) { FAIL() << "another took its place"; });
    common->RequestClauseVersion([&](bool success, int version) { versions = {success, version}; });
    EXPECT_TRUE(game.StepUntil([&] { return versions[0] == 1; }));
    EXPECT_THAT(versions, ElementsAre(1, 3));
    game.server.Send(GS2C::ClauseVersion{4});
    // Messages are handled in the order of sending. Once the time of -5 is seen, the clause
    // version before it has been handled too.
    game.server.Send(GS2C::ServerTime{-5});
    EXPECT_TRUE(game.StepUntil([&] { return facts->GetServerTime() == -5; }));
    EXPECT_THAT(versions, ElementsAre(1, 3)) << "nobody asked again";
}

TEST_F(PublicModules, ReportPlayers) {
    // There is no connection yet, so the player gets a prompt instead.
    Reports::C2SApplyOpenReport(8, "nobody hears it");
    EXPECT_THAT(host.prompts, ElementsAre("网络已断开"));
    Reports::Instance();
    std::string opened, given;
    // True means that the dialog was opened here. For "own" it returns false, and the name goes to
    // the other callback instead.
    Reports::openReportDlg = [&](int, std::string name) {
        opened = name;
        return name != "own";
    };
    Reports::OnMSG_OpenReportDlgCallback = [&](int, std::string name) { given = name; };
    Connect();
    Reports::C2SApplyOpenReport(8, "猫猫猫");
    // The player's number takes four bytes, lowest first. The name's length is counted in bytes:
    // three characters of three bytes each in UTF-8 give 9. The suffix s keeps the zeros inside
    // the literal.
    EXPECT_EQ(NextSent(), "\x03\x05\x08\0\0\0\x09猫猫猫"s);
    EXPECT_TRUE(game.StepUntil([&] { return opened == "猫猫猫"; }));
    EXPECT_EQ(given, "");
    game.server.Send(GS2C::OpenReport{8, "own"});
    EXPECT_TRUE(game.StepUntil([&] { return given == "own"; }));

    Reports::C2SReportEvidence({.iPlayerId = 8, .iReason = 2, .sAudioUrl = "unsent", .sContent = "rude"});
    // The audio address is not among the bytes. The text follows a length of two bytes, here 4 and
    // 0.
    EXPECT_EQ(NextSent(), "\x03\x04\x08\0\0\0\x02\0\0\0\0\x04\0rude"s);
    // Both delegates are static and refer to local variables of this test.
    Reports::openReportDlg = nullptr;
    Reports::OnMSG_OpenReportDlgCallback = nullptr;
}

TEST_F(PublicModules, TellTheServerThePushTokenAndNobodyElse) {
    // Nothing is kept for later: the first message after the connection is the one with the second
    // token.
    PushService::NetXBPushToken().SendToken("nobody hears it", "");
    Connect();
    PushService::NetXBPushToken().SendToken("secret", "zh_cn");
    // Each text follows one byte with its length, 6 and 5.
    EXPECT_EQ(NextSent(), "\x19\x01\x06secret\x05zh_cn");
    EXPECT_THAT(log.Texts(), testing::Not(Contains(HasSubstr("secret"))));
}

TEST_F(PublicModules, RememberSinceWhenTheScreenIsGrey) {
    int changes = 0;
    auto grey = NetGreyScreen::Instance();
    grey->NetAction = [&] { ++changes; };
    Connect();
    // Each row holds the status, the server's time and the time that must be stored. Grey at 100
    // and again at 200 keeps 100, the end at 300 leaves it, and a new start at 400 replaces it.
    for (auto [status, now, since] :
         {std::tuple{1, 100, "100"}, {1, 200, "100"}, {0, 300, "100"}, {1, 400, "400"}}) {
        host.serverTime = now;
        // The action is told for each message, even if the status stays the same, so a higher
        // count shows that this one was handled.
        int before = changes;
        game.server.Send(GS2C::GreyScreen{status});
        EXPECT_TRUE(game.StepUntil([&] { return changes > before; }));
        EXPECT_EQ(GreyScreenCache::status, status);
        EXPECT_EQ(GreyScreenCache::Load("GreyStatus"), std::to_string(status));
        EXPECT_EQ(GreyScreenCache::Load("GreyTime"), since);
    }

    Engine::Path folder = GreyScreenCache::File().parent_path();
    std::filesystem::remove_all(folder);
    // With a file in the folder's place nothing can be stored. The action must still come a fifth
    // time, after the four rows above.
    Engine::ReplaceFile(folder, "a file where a folder is needed");
    game.server.Send(GS2C::GreyScreen{0});
    EXPECT_TRUE(game.StepUntil([&] { return changes == 5; })) << "a full disk doesn't keep it grey";
}

TEST(CommonInteraction, ChoosesTheEnvironmentByTheServersType) {
    LogCapture log;
    FakeGame host;
    Facts facts;
    std::string chosen;
    facts.SetAutoSetDomainCB([](auto) {});
    // The chosen environment shows only in the log, as the word after the last dot of the newest
    // line. The flags that are set are added to it.
    auto choose = [&](const std::string& type) {
        facts.SetCIPType(type);
        std::string last = log.Texts().back();
        return last.substr(last.rfind('.') + 1) + (facts.IsInnerNet() ? " inner" : "") +
               (facts.IsOutTest() ? " test" : "") + (facts.IsAuditVersion() ? " audit" : "");
    };
    EXPECT_EQ(choose("SHENHE"), "ExternalReview_CN audit");
    // Types are compared with their case. The lower-case one gets the inner environment but keeps
    // the audit flag of the type before.
    EXPECT_EQ(choose("pub"), "InternalDevelop_CN audit") << "an unknown type leaves the flags";
    EXPECT_EQ(choose("PUB"), "Product_CN_Mainland");
    facts.SetAuditVersion(true);
    facts.ReSetAuditVersion();
    EXPECT_FALSE(facts.IsAuditVersion());
    EXPECT_EQ(choose("HWTEST_NEW"), "ExternalDevelop_TW test");
    EXPECT_EQ(choose("INNER"), "InternalDevelop_CN inner");
    // The same type leads to another region when the host is overseas: CN becomes TW.
    host.overseas = true;
    EXPECT_EQ(choose("INNER"), "InternalDevelop_TW inner");

    // Only an inner host on a server that isn't inner gives true. The three checks change one side
    // at a time.
    EXPECT_FALSE(facts.IsNotAllowInner());
    host.inner = true;
    EXPECT_FALSE(facts.IsNotAllowInner());
    facts.SetCIPType("PUB");
    EXPECT_TRUE(facts.IsNotAllowInner());
}
