#include <gmock/gmock.h>

#include <thread>

#include "engine/scene/world.h"
#include "kit/account/account_ui.h"
#include "kit/account/ql_impl_gs.h"
#include "kit/account/servers/account_centre.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_app.h"
#include "tools/game_server/socket.h"
#include "tools/http_server/http_server.h"

using namespace BKPublic;
using namespace BKPublic::DaDed;
using namespace BKPublic::DaDed::Vessel;
using testing::ElementsAre;

namespace {

struct Centre : DataCenter::Domain::Domain {
    std::vector<std::string> urls, backupUrls;
    std::vector<std::string> Urls() const override { return urls; }
    std::vector<std::string> BackupUrls() const override { return backupUrls; }
};

struct AccountCentreTest : testing::Test {
    AccountCentreTest() {
        Engine::Settings::Load("settings/host");
        centre->urls = {main.Url(""), "http://127.0.0.1:1"};
        AccountCentre::SetDomain(centre);
        AccountCentre::ProjectGate = "r41";
        accountUI.BeginPlayingLoading = [this] { loading = true; };
        accountUI.StopPlayingLoading = [this] { loading = false; };
        QLImplGS::ErrorOccuredHandler = [this](const auto&, const QLImplGS::ErrorEventArgs& error) {
            answers.push_back(error.errorCode);
        };
    }
    ~AccountCentreTest() override {
        accountUI = {};
        QLImplGS::ErrorOccuredHandler = nullptr;
    }

    std::vector<std::string> AnswersOf(const std::function<void()>& ask) {
        answers.clear();
        ask();
        EXPECT_TRUE(answers.empty()) << "never inside the call";
        for (int i = 0; i < 5000 && (answers.empty() || loading); ++i) {
            world.Step(0.01f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        for (int i = 0; i < 20; ++i) world.Step(0.01f);
        return answers;
    }
    QuillonDelegate<QLResult> Keep() {
        return [this](const QLResult& result) { answers.push_back(result.RawResult); };
    }

    LogCapture log;
    TestApp app;
    Engine::World world;
    Tools::HttpServer main, backup;
    std::shared_ptr<Centre> centre = std::make_shared<Centre>();
    std::vector<std::string> answers;
    bool loading = false;
};

}  // namespace

TEST_F(AccountCentreTest, TriesTheBackupsWhenTheMainAddressFails) {
    main.Answer("/", {{.status = 500, .body = "broken"}});
    for (int i = 0; i < 5; ++i) centre->backupUrls.push_back(backup.Url("/" + std::to_string(i)));
    EXPECT_THAT(AnswersOf([&] { QLImplGS::RequestImgCode(Keep()); }), ElementsAre("n1001"));
    EXPECT_EQ(main.Paths().size(), 3u);
    EXPECT_THAT(backup.Paths(), testing::UnorderedElementsAre("/0/urs/get_imgcode", "/1/urs/get_imgcode",
                                                              "/2/urs/get_imgcode", "/3/urs/get_imgcode",
                                                              "/4/urs/get_imgcode"));
    backup.Answer("/", R"({"code": 0})");
    EXPECT_THAT(AnswersOf([&] { QLImplGS::RequestImgCode(Keep()); }), ElementsAre(R"({"code": 0})"));
    const auto asked = main.Paths().size();
    EXPECT_THAT(AnswersOf([&] { QLImplGS::RequestSMSCode("139", {}, {}, Keep()); }),
                ElementsAre(R"({"code": 0})"));
    EXPECT_EQ(main.Paths().size(), asked) << "now it comes last";
}

TEST_F(AccountCentreTest, BeginsWithTheBackupAfterTheMainAddressTookAllTheTime) {
    centre->urls = {main.Url("")};
    centre->backupUrls = {backup.Url("")};
    main.Answer("/", {{.body = "{}", .cutAt = 0}});
    backup.Answer("/", {{.body = R"({"code": 0})", .delay = std::chrono::milliseconds(1500)}});
    auto ask = [&] { QLImplGS::RequestImgCode(Keep()); };
    ask();
    world.Step(10.5f);
    EXPECT_THAT(AnswersOf([] {}), ElementsAre("n1001")) << "a second was left for the backup";
    EXPECT_THAT(AnswersOf(ask), ElementsAre(R"({"code": 0})"));
    EXPECT_EQ(main.Paths().size(), 1u);
}

// He fetches the code from another app.
TEST_F(AccountCentreTest, ReadsWhatCameWhileThePlayerWasAway) {
    world.time.longestStep = 0.333f;
    main.Answer("/", R"({"code": 0})");
    QLImplGS::RequestSMSCode("139", {}, {}, Keep());
    world.Step(0.01f);
    for (world.Step(3600); answers.empty(); world.Step(0.01f))
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    EXPECT_THAT(answers, ElementsAre(R"({"code": 0})"));
}

const Tools::HttpAnswer lost{.body = "{}", .cutAt = 0};

// The centre does what it is asked, and then the line breaks. Asked again, it refuses.
TEST_F(AccountCentreTest, TakesWhatALostAnswerDidForDone) {
    struct Case {
        const char* refusal;
        std::function<void()> ask;
    };
    const Case cases[] = {
        {R"({"code": 10303})", [&] { QLImplGS::SignUp({"139", "paws1234", "", "token"}, {}, Keep()); }},
        {R"({"code": 10327})",
         [&] { QLImplGS::RequestModifyPasswordByMobile("139", "139", "p", "1", "k", "", Keep()); }},
        {R"({"code": 10361})",
         [&] { QLImplGS::BindEmailAccountToMobile("m@c.d", "139", "k", "1", "86", Keep()); }},
    };
    for (const auto& [refusal, ask] : cases) {
        main.Answer("/", refusal);
        EXPECT_THAT(AnswersOf(ask), ElementsAre(refusal)) << "nothing got lost";
        main.Answer("/", {lost, {.body = refusal}});
        EXPECT_THAT(AnswersOf(ask), ElementsAre(R"({"code": 0})")) << refusal;
        EXPECT_THAT(AnswersOf(ask), ElementsAre(R"({"code": 0})")) << "a second press";
    }

    main.Answer("/", std::vector{lost});  // From now on it hangs up on everybody.
    centre->backupUrls = {backup.Url("")};
    backup.Answer("/", R"({"code": 10303})");
    EXPECT_THAT(AnswersOf([&] { QLImplGS::SignUp({"138", "paws1234", "", "token"}, {}, Keep()); }),
                ElementsAre(R"({"code": 0})"));
}

// The first registration uses up the code, so the refusal of the second one says nothing of the account.
TEST_F(AccountCentreTest, AsksWhetherALostAnswerMadeAnAccountByMail) {
    const std::string wrongCode = R"({"code": 10101})", done = R"({"code": 0})";
    for (auto [state, outcome] : {std::pair{R"({"code": 0, "data": {"isactive": 0}})", done},
                                  {R"({"code": 0, "data": {"isactive": 1}})", wrongCode},
                                  {R"({"code": 10300})", wrongCode},
                                  {"", "n1001"}}) {
        main.Answer("/urs/reg_acct", {lost, {.body = wrongCode}});
        main.Answer("/urs/isexist_acct", state);
        EXPECT_THAT(AnswersOf([&] { QLImplGS::SignUp({"m@c.d", "paws1234", "", {}, "7"}, {}, Keep()); }),
                    ElementsAre(outcome))
            << state;
    }
}

// Nobody wants two messages, nor loses one because an address can't be reached.
TEST_F(AccountCentreTest, AsksForAMessageOnce) {
    centre->urls = {"http://127.0.0.1:1"};
    centre->backupUrls = {main.Url("")};
    main.Answer("/", {lost, {.body = R"({"code": 0})"}});
    auto code = [&] { QLImplGS::RequestSMSCode("139", {}, {}, Keep()); };
    EXPECT_THAT(AnswersOf(code), ElementsAre("n1001"));
    EXPECT_THAT(AnswersOf(code), ElementsAre(R"({"code": 0})"));

    // The password in the first letter would be worthless after a second one.
    main.Answer("/", {lost, {.body = R"({"code": 0})"}});
    auto password = [&] { QLImplGS::ResetQuilLonPasswordWithMail("m@c.d", {}, Keep()); };
    const auto asked = main.Paths().size();
    EXPECT_THAT(AnswersOf(password), ElementsAre("n1002"));
    password();
    EXPECT_EQ(answers.back(), "n1002");
    EXPECT_EQ(main.Paths().size(), asked + 1);
    world.Step(61);
    EXPECT_THAT(AnswersOf(password), ElementsAre(R"({"code": 0})"));
}

// Without a network all of them fail, and then the first one is out of order.
TEST_F(AccountCentreTest, FindsTheAddressThatStillSendsMessages) {
    centre->urls = {main.Url("")};
    centre->backupUrls = {backup.Url("")};
    main.Answer("/", {{.status = 500}});
    backup.Answer("/", R"({"code": 0})");
    auto code = [&] { QLImplGS::RequestSMSCode("139", {}, {}, Keep()); };
    for (const char* network : {"none", "local", "none"}) {
        Engine::Settings::Set("device.network", network);
        EXPECT_THAT(AnswersOf(code), ElementsAre("n1001")) << network;
    }
    Engine::Settings::Set("device.network", "local");
    EXPECT_THAT(AnswersOf(code), ElementsAre(R"({"code": 0})"));
}

TEST_F(AccountCentreTest, BelievesABackupOnlyWithTheCertificateOfTheNamedHost) {
    Tools::CertificateAuthority authority;
    Engine::ReplaceFile(app.storage.Path() / "authority.pem", authority.Own());
    Engine::Settings::Set("net.authority", (app.storage.Path() / "authority.pem").string());
    centre->urls = {"https://accounts.example"};
    centre->backupUrls = {"http://192.0.2.9"};
    for (auto [name, answer] : {std::pair{"accounts.example", R"({"code": 0})"}, {"192.0.2.9", "n1001"}}) {
        Tools::HttpServer server(authority.Issue(name));
        server.Answer("/", R"({"code": 0})");
        Engine::Settings::Set("net.hosts", Engine::Json::Object{{"accounts.example:443", "127.0.0.1:1"},
                                                                {"192.0.2.9:443", server.Address()},
                                                                {"192.0.2.9:80", main.Address()}});
        EXPECT_THAT(AnswersOf([&] { QLImplGS::RequestImgCode(Keep()); }), ElementsAre(answer)) << name;
    }
    EXPECT_THAT(main.Paths(), testing::IsEmpty()) << "nothing is asked in the clear";
}

TEST_F(AccountCentreTest, KeepsThePlayerWaitingUntilTheWholeWayIsDone) {
    auto silent = Tools::Socket::Listen();
    centre->urls = {"http://127.0.0.1:" + std::to_string(silent.Port())};
    EXPECT_THAT(AnswersOf([&] { QLImplGS::RequestSMSCode("139", {}, {}, Keep()); }), ElementsAre("n1001"));

    centre->urls = {main.Url("")};
    main.Answer("/", R"({"code": 0})");
    bool gap = false;
    accountUI.StopPlayingLoading = [&] {
        loading = false;
        gap = gap || answers.empty();
    };
    AnswersOf([&] {
        QLImplGS::CheckAccountState("mimi", [&](const QLResult&) { QLImplGS::RequestImgCode(Keep()); });
    });
    EXPECT_FALSE(gap) << "between two requests nothing could be pressed";
}

TEST_F(AccountCentreTest, CountsAStrangeAnswerAsNone) {
    for (const char* strange : {"", R"({"code": )", "[0]", R"({"msg": "no code"})", R"({"code": "0"})"}) {
        main.Answer("/", {{.body = strange}});
        EXPECT_THAT(AnswersOf([&] { QLImplGS::CheckAccountState("mimi", Keep()); }), ElementsAre("n1001"))
            << strange;
        EXPECT_THAT(AnswersOf([] { QLImplGS::ApplyNewIdentifier(); }), ElementsAre("n1001")) << strange;
    }
}

TEST_F(AccountCentreTest, MayTellNumbersAsTextAndTextAsNumbers) {
    auto answer = [](const std::string& data) { return QLResult(R"({"code": 0, "data": )" + data + '}'); };
    EXPECT_EQ(answer(R"({"smskey": 123456})").Data("smskey"), "123456");
    for (const char* active : {R"({"isactive": 1})", R"({"isactive": "1"})"})
        EXPECT_TRUE(answer(active).IsActive()) << active;
    for (const char* waiting : {R"({"isactive": 0})", R"({"isactive": "0"})", "[]"})
        EXPECT_FALSE(answer(waiting).IsActive()) << waiting;
}

TEST_F(AccountCentreTest, SendsWhatHasAValueAndRefusesWhatLacksOne) {
    main.Answer("/", R"({"code": 10303})");
    centre->urls = {main.Url("/centre?zone=1&path=")};
    AnswersOf([&] { QLImplGS::RequestSMSCode("1 3&9", {}, LanguageEnglish(), Keep()); });
    const std::string target = main.Calls().back().target;
    EXPECT_THAT(target, testing::StartsWith(
                            "/centre?zone=1&path=/common/send_smscode&phone=1%203%269&type=1&tpl_id=2&"
                            "gate=r41&signmode=1&sign="));
    AnswersOf([&] { QLImplGS::RequestResettingMethod("mimi", "key", "", Keep()); });
    EXPECT_EQ(main.Calls().back().Field("vkey"), "");

    auto calls = main.Calls().size();
    EXPECT_THROW(QLImplGS::RequestModifyPasswordByMobile("mimi", "", "p", "1", "k", "", Keep()),
                 Engine::ArgumentError);
    EXPECT_FALSE(loading);
    EXPECT_EQ(main.Calls().size(), calls);
}
