/*
 * Plays the login client against a local game server and checks what its callbacks tell as well as
 * the bytes that the server received. The fixture turns callbacks into short texts in told; a test
 * steps the game until a text turns up and only then makes the next call, as each step builds on
 * the server's answer to the one before. The usual course is connection, account login, role list
 * and role info, role login, quick key. Other tests upset it with refusals, slow answers and cut
 * connections. The last test needs no server and looks only at who gets to show an error message.
 */
#include <gmock/gmock.h>

#include "engine/device/preferences.h"
#include "kit/foundation/pub_core.h"
#include "kit/net/common_interaction.h"
#include "kit/net/error_tip_mgr.h"
#include "kit/net/login_messages.h"
#include "kit/net/net_login.h"
#include "kit/ui/tips_manager.h"
#include "native/device/device_classes.h"
#include "tests/support/fake_game.h"
#include "tests/support/log_capture.h"
#include "tests/support/online_game.h"
#include "tests/support/test_app.h"

using namespace BKPublic;
using namespace BKPublic::XB;
using namespace std::string_literals;
using BKPublic::Login::ErrorTipMgr;
using testing::AllOf;
using testing::Contains;
using testing::Each;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace {

using XB::Login::NetLogin;

class LoginTest : public testing::Test {
protected:
    LoginTest() {
        Java::RegisterDeviceClasses();
        // The address given here turns up in the account login as the bytes C0 A8 00 07, and the
        // model as "pubdevice".
        Engine::Settings::Set("device", *Engine::Json::Parse(R"({"model": "old phone",
            "interfaces": [{"name": "wlan0", "hardwareAddress": "AB01", "addresses4": ["192.168.0.7"]}]})"));
        // The handlers are static and know nothing of a single test, so each new fixture puts in
        // its own, which write to its own list.
        NetLogin::OnConnectedGameServerHandler = [this] { Note("connected"); };
        NetLogin::OnGetBriefListCallback = [this](std::vector<int> roles) {
            Note("roles " + std::to_string(roles.size()));
        };
        NetLogin::OnBriefInfoCallback = [this](int role, std::string info) {
            Note(std::to_string(role) + ' ' + info);
        };
        NetLogin::OnLoginSucceedCallback = [this](int role) { Note("playing " + std::to_string(role)); };
        NetLogin::OnLoginFailCallback = [this](int code) { Note("error " + std::to_string(code)); };
        NetLogin::OnQuickLoginSucceedCallback = [this](int) { Note("quick key"); };
        NetLogin::OnQuickLoginLogOutCallback = [this](int) { Note("logged out"); };
        NetLogin::OnQuickLoginFailCallback = [this] { Note("quick login failed"); };
        game.server.AddAccount("cat@home", {.password = "meow", .roles = {{7, "Mimi"}}});
    }

    void Note(const std::string& what) { told.push_back(what); }
    // Searches the whole list, so a text from earlier counts as well. A test that waits for the
    // same text a second time has to clear told first.
    bool StepUntilTold(const std::string& what) {
        return game.StepUntil([&] { return std::ranges::find(told, what) != told.end(); });
    }
    // Waits for the quick key and not just for "playing 7", because the key comes later and a
    // quick login needs it. A failed ASSERT_TRUE leaves only this helper; the test that called it
    // goes on.
    void LogInAndPlay() {
        game.Connect();
        ASSERT_TRUE(StepUntilTold("connected"));
        login->C2SLoginAccount("cat@home", "meow", 1, "{}");
        ASSERT_TRUE(StepUntilTold("7 {\"name\":\"Mimi\"}"));
        login->C2SAccountLogin(7);
        ASSERT_TRUE(StepUntilTold("quick key"));
    }

    // Members are built in this order and destroyed in reverse, so the log is there before the app
    // and the game start and still there when they go.
    LogCapture log;
    TestApp app;
    FakeGame host;
    OnlineGame game;
    std::shared_ptr<NetLogin> login = NetLogin::Instance();
    std::vector<std::string> told;
};

}  // namespace

TEST_F(LoginTest, DropsMessagesThatEndTooEarly) {
    game.Connect();
    ASSERT_TRUE(StepUntilTold("connected"));
    // The first list promises five roles and brings none, the second promises one and brings one
    // byte of its four, and the third message has one byte of a four-byte number.
    for (const char* roles : {"\xE0\x03\x05", "\xE0\x03\x01\x07", "\xE0\x05\x07"})
        game.server.SendPacket("\xD1\0"s + roles);
    // A whole message after the damaged ones shows that the connection still works. As the
    // callbacks tell nothing but "roles 0", none of the three got through in part.
    game.server.Send(GS2C::Roles{});
    EXPECT_TRUE(StepUntilTold("roles 0"));
    EXPECT_THAT(told, ElementsAre("connected", "roles 0"));
    EXPECT_THAT(log.Texts(Engine::LogKind::Error),
                ElementsAre(HasSubstr("224/3 ends too early"), HasSubstr("224/3 "), HasSubstr("224/5 ")));
}

TEST_F(LoginTest, GoesFromHelloToRoleAndComesBackWithoutPassword) {
    LogInAndPlay();
    EXPECT_THAT(told, ElementsAre("connected", "roles 1", "7 {\"name\":\"Mimi\"}", "playing 7", "quick key"));
    // Otherwise the "connected" and "quick key" of the first login would end the waits below at
    // once.
    told.clear();
    game.server.DropClients();
    EXPECT_TRUE(game.StepUntil([&] { return game.disconnects == 1; }));
    game.Connect();
    ASSERT_TRUE(StepUntilTold("connected"));
    login->C2SLoginQuick(7);
    EXPECT_TRUE(StepUntilTold("quick key"));

    login->C2SQuitGame();
    // Waiting here makes sure that the server has the quit message before its messages are
    // counted; else that one would stand at the place checked below.
    EXPECT_TRUE(StepUntilTold("logged out"));
    std::size_t before = game.server.Received().size();
    login->C2SLoginQuick(7);
    // A message that isn't sent can't be waited for, so this request serves as a marker: if it is
    // the first to arrive after the count, the quick login before it sent nothing.
    login->C2SRequestPlayerInfo(7);
    game.StepUntil([&] { return game.server.Received().size() > before; });
    EXPECT_EQ(game.server.Received()[before], "\xE0\x03\x07\0\0\0"s)
        << "without a key no quick login is sent";
    EXPECT_THAT(log.Texts(), Each(AllOf(Not(HasSubstr("meow")), Not(HasSubstr("token")))));
}

TEST_F(LoginTest, SendsTheAccountLoginByteForByte) {
    game.Connect();
    ASSERT_TRUE(StepUntilTold("connected"));
    // 8 letters and 45 zeros make the 53 bytes of the account field.
    std::string account = "cat@home" + std::string(45, '\0');
    std::string client = "\x2D\0\0\0\x06\0\0\0\x01\x02\x03\0\xC0\xA8\x00\x07\x02\x03uid"s;
    // The caller's "server" is kept, but its "imei" of 123 goes out empty, and the device's own
    // facts are added. The order of the members counts, as the text is compared byte for byte.
    std::string facts =
        R"({"server":2,"imei":"","pubdevice":"old phone","pubresolution":"1334*750","androidId":")" +
        PubCore::Instance()->GetAndroidID() + "\"}";
    // A two-byte length with the low byte first. The high byte is fixed at 0, so this holds only
    // while the facts stay below 256 bytes.
    std::string counted = std::string{static_cast<char>(facts.size()), 0} + facts;
    // 16 bytes of digest and 6 zeros fill the 22 bytes of the password field.
    std::string digest =
        "\xA4\xB4\x4E\xC0\x69\xCA\x36\x41\x9E\xD1\x39\x3F\x08\x34\x6A\x43"s + std::string(6, '\0');

    auto known = CommonInteraction::CommonInteraction::Instance();
    known->SetAccountID(70);
    login->C2SLoginAccount("cat@home", "meow", 1, R"({"server":2,"imei":"123"})");
    EXPECT_EQ(known->GetAccountID(), 0) << "the last player's";
    login->C2SLoginAccount("cat@home", "meow", 0, R"({"server":2,"imei":"123"})");
    // Two messages go out before the account logins, which are therefore the third and fourth.
    game.StepUntil([&] { return game.server.Received().size() >= 4; });
    auto received = game.server.Received();
    EXPECT_EQ(received[2], "\xE0\x02" + account + digest + "\x01" + client + counted);
    // With kind 0 the password itself goes out, 4 letters and 18 zeros in the same 22 bytes, and
    // the byte behind it is 0 instead of 1.
    EXPECT_EQ(received[3], "\xE0\x02" + account + "meow" + std::string(18, '\0') + '\0' + client + counted);
}

TEST_F(LoginTest, RepeatsTheLoginAfterEachHelloWhenAsked) {
    LogInAndPlay();
    // From now on the client answers a new connection by sending its last account login again, so
    // no login call follows the second Connect below.
    login->SetQuickLogin(true);
    game.server.DropClients();
    game.StepUntil([&] { return game.disconnects == 1; });
    told.clear();
    game.Connect();
    EXPECT_TRUE(StepUntilTold("roles 1"));
    login->SetQuickLogin(false);
    auto received = game.server.Received();
    ASSERT_TRUE(received[2].starts_with("\xE0\x02"));
    // One from LogInAndPlay and one repeated, equal in every byte.
    EXPECT_EQ(std::ranges::count(received, received[2]), 2);
}

TEST_F(LoginTest, TellsEveryError) {
    game.server.AddAccount("other", {.password = "x"});
    std::vector<std::pair<std::string, std::string>> shown;
    UI::TipsManager::MutiLanActShowPrompt = [&](const std::string& message,
                                                std::optional<TextMap> parameters) {
        shown.emplace_back(message, *parameters->Find("{0}"));
    };
    game.Connect();
    ASSERT_TRUE(StepUntilTold("connected"));
    // 7 stands last on purpose: it is the code without a text of its own, and the check after the
    // loop sees only what the last round left in shown.
    for (int code : {1,   2,   3,   4,   5,   6,   9,   11,  13,  14,  15,  19,  20,   21,   22,
                     23,  24,  25,  26,  27,  28,  29,  41,  42,  43,  52,  86,  98,   99,   100,
                     102, 103, 104, 110, 122, 123, 193, 195, 197, 216, 218, 631, 4039, 5088, 7}) {
        shown.clear();
        std::string name = "refused with " + std::to_string(code);
        game.server.AddAccount(name, {.password = "x", .refusal = code});
        login->C2SLoginAccount(name, "x", 1, "");
        EXPECT_TRUE(StepUntilTold("error " + std::to_string(code)));
        // The callback hears of all codes, but for 100, 102 and 103 no prompt appears.
        EXPECT_EQ(shown.empty(), code == 100 || code == 102 || code == 103) << code;
    }
    EXPECT_THAT(shown, ElementsAre(std::pair{"未知错误码: {0}"s, "7"s}));
    EXPECT_THAT(log.Texts(), Contains("<color=cyan>登录错误：错误码--->>14错误信息--->>帐号已注销</color>"));

    // The loop has already noted "error 1" and "error 23", which would satisfy the waits below.
    told.clear();
    login->C2SLoginAccount("cat@home", "woof", 1, "");
    EXPECT_TRUE(StepUntilTold("error 1"));
    login->C2SLoginAccount("dog", "woof", 1, "");
    EXPECT_TRUE(StepUntilTold("error 23"));
    // The hook is static and refers to the local list shown, so it must not outlive this test.
    UI::TipsManager::MutiLanActShowPrompt = nullptr;
}

TEST_F(LoginTest, MakesRolesAndTakesAccountsOfOtherFirms) {
    // The server knows such an account by firm and number joined with a colon, and takes the
    // ticket as its password.
    game.server.AddAccount("shop:42", {.password = "ticket"});
    game.Connect();
    ASSERT_TRUE(StepUntilTold("connected"));
    login->C2SChannelAccountLogin("42", "ticket", "shop");
    ASSERT_TRUE(StepUntilTold("roles 0"));
    login->C2SAccountAdd("Mimi");
    // "Mimi" already belongs to the role of cat@home, so the name is refused even though another
    // account asks.
    EXPECT_TRUE(StepUntilTold("error 4"));
    login->C2SAccountAdd("Momo", Engine::Json::Object{{"colour", "grey"}});
    EXPECT_TRUE(StepUntilTold("roles 1"));
    // The name is put into the object that the caller gave. 1F 00 is the length of the text, 31
    // bytes.
    EXPECT_THAT(game.server.Received(), Contains("\xE0\x04\x1F\0{\"colour\":\"grey\",\"name\":\"Momo\"}"s));
    EXPECT_THAT(game.server.Complaints(), IsEmpty());
}

// What whoever runs the local server can have it answer.
TEST_F(LoginTest, MeetsAServerThatIsFullSlowOrLosesARole) {
    std::vector<int> roles;
    // Takes the fixture's place, since this test needs the role numbers themselves and not just
    // how many there are.
    NetLogin::OnGetBriefListCallback = [&](std::vector<int> list) {
        roles = std::move(list);
        Note("roles");
    };
    auto comeBack = [&] {
        game.server.DropClients();
        // Setting the counter back to 0 while reading it lets the next call wait for exactly one
        // disconnect again.
        game.StepUntil([&] { return std::exchange(game.disconnects, 0) == 1; });
        told.clear();
        game.Connect();
        ASSERT_TRUE(StepUntilTold("connected"));
    };
    auto logIn = [&] { login->C2SLoginAccount("cat@home", "meow", 1, "{}"); };
    LogInAndPlay();
    game.server.Obey("role first");
    game.server.Obey("refuse 27");
    comeBack();
    // The key from LogInAndPlay is still held, so the quick login does go out and it is the server
    // that turns it down.
    login->C2SLoginQuick(7);
    EXPECT_TRUE(StepUntilTold("quick login failed"));
    logIn();
    EXPECT_TRUE(StepUntilTold("error 27"));

    game.server.Obey("refuse 0");
    game.server.Obey("slow 1");
    logIn();
    comeBack();  // Nobody waits for that answer any more.
    // Taken after the new connection, so that the second measured below belongs to the second
    // login and can't be shortened by the one given up.
    const auto asked = std::chrono::steady_clock::now();
    logIn();
    ASSERT_TRUE(StepUntilTold("roles"));
    EXPECT_GE(std::chrono::steady_clock::now() - asked, std::chrono::seconds(1));
    // The added role has a higher number than 7 and yet comes first, so a role's place in the list
    // says nothing about its number.
    ASSERT_THAT(roles, ElementsAre(testing::Gt(7), 7));

    game.server.Obey("slow 0");
    login->C2SAccountLogin(7);
    ASSERT_TRUE(StepUntilTold("quick key"));
    game.server.Obey("role damaged");
    comeBack();
    logIn();
    ASSERT_TRUE(StepUntilTold("roles"));
    login->C2SAccountLogin(7);
    EXPECT_TRUE(StepUntilTold("error 28"));
    // Only role 7 is damaged; after error 28 the same connection still lets the other role in.
    login->C2SAccountLogin(roles[0]);
    EXPECT_TRUE(StepUntilTold("quick key"));
    EXPECT_THAT(game.server.Complaints(), IsEmpty());
}

TEST_F(LoginTest, HandsOnWhatElseTheServerTells) {
    NetLogin::OnLoginSkipCallback = [this](std::string ip, int port, int index, std::string key, int server) {
        Note(Engine::Format("{0} {1} {2} {3} {4}", ip, port, index, key, server));
    };
    NetLogin::OnPCLoginSendKey = [this](int a, int b, std::string text) {
        Note(Engine::Format("{0} {1} {2}", a, b, text));
    };
    NetLogin::OnGetMobileAccountCB = [this](int kind, std::string account, std::string ticket) {
        Note(Engine::Format("{0} {1} {2}", kind, account, ticket));
    };
    NetLogin::OnGetChaosTransPlatformResult = [this](int a, int b) {
        Note(Engine::Format("moved {0} {1}", a, b));
    };
    NetLogin::OnGetRolePlatform = [this](int) {
        // Reads the preference and not the argument, which shows that the account number is stored
        // before the callback runs. The rule below is checked in the same way.
        Note("account " + std::to_string(Engine::Preferences::GetInt("LAST_LOGIN_ACCOUNTID_KEY")));
    };
    NetLogin::OnGetMultiPlatformRule = [this](int) {
        Note("rule " + std::to_string(Engine::Preferences::GetInt("LAST_LOGIN_MULTI_RULE")));
    };
    game.Connect();
    ASSERT_TRUE(StepUntilTold("connected"));
    told.clear();
    // 70000 is more than two bytes hold and -3 needs the sign, so both show that port and server
    // travel as full four-byte numbers. The callback gets the fields in another order than the
    // wire has them.
    game.server.Send(GS2C::SwitchServer{5, "secret", "10.0.0.1", 70000, -3});
    game.server.Send(GS2C::ComputerLoginKey{1, -2, "text"});
    game.server.Send(GS2C::MobileAccount{1, {2, 3}, "skipped", "cat", "key"});
    game.server.Send(GS2C::MoveResult{7, 1});
    game.server.Send(GS2C::RolePlatform{2, 90});
    game.server.Send(GS2C::PlatformRule{4});
    // Messages are handled in the order sent, so once the last one is told the others have been
    // too.
    EXPECT_TRUE(StepUntilTold("rule 4"));
    // The answer to the login set-up message may come in between.
    std::erase_if(told, [](const std::string& text) { return text.ends_with("login.example"); });
    EXPECT_THAT(told, ElementsAre("10.0.0.1 70000 5 secret -3", "1 -2 text", "1 cat key", "moved 7 1",
                                  "account 90", "rule 4"));
}

TEST_F(LoginTest, SurvivesACutAtAnyByte) {
    // Up to the role list, a login brings so many bytes.
    constexpr std::size_t all = 100;
    for (std::size_t cut = 0; cut < all; ++cut) {
        told.clear();
        game.disconnects = 0;
        game.server.SetTrouble({.cutAt = cut});
        game.Connect();
        ASSERT_TRUE(game.StepUntil([&] {
            // Sends the login once for each connection: the note "asked" takes the last place in
            // told, so the condition fails from the next step on. With an early cut "connected"
            // never comes and only the disconnect is awaited.
            if (!told.empty() && told.back() == "connected") {
                login->C2SLoginAccount("cat@home", "meow", 1, "");
                Note("asked");
            }
            return game.disconnects == 1;
        })) << cut;
    }
    // Takes the place of the last cut: now a complete login has to succeed although the data comes
    // in the smallest pieces.
    game.server.SetTrouble({.piece = 1});
    told.clear();
    LogInAndPlay();
    // Even a cut before the first byte counts as a lost connection and not as a failed attempt to
    // connect.
    EXPECT_EQ(game.failedConnects, 0);
}

TEST(ErrorTips, LeaveTheMinorsTimeRulesToWhoeverShowsThem) {
    ErrorTipMgr tips;
    std::vector<std::string> shown;
    // With neither a delegate nor a panel there is nobody to tell, and the call must simply come
    // back; it leaves nothing in shown.
    tips.ShowErrorTipPanel(103);
    tips.SetOnAntiIndulgenceDelegate([&](int code, std::string) { shown.push_back(std::to_string(code)); });
    bool showsItself = false;
    // The returned value decides who is next: false passes the code on to the delegate, true means
    // that the panel has shown the message and the delegate stays out. Hence one entry from each
    // of the two calls below.
    ErrorTipMgr::openMinorsPanel = [&](const std::string& message, const TextMap&) {
        if (showsItself) shown.push_back(message);
        return showsItself;
    };
    tips.ShowErrorTipPanel(103);
    showsItself = true;
    tips.ShowErrorTipPanel(103);
    EXPECT_THAT(shown, ElementsAre("103", tips.GetErrorMsg(103)));
    // The panel hook is static and refers to locals of this test.
    ErrorTipMgr::openMinorsPanel = nullptr;
}
