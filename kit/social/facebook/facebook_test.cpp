/*
 * Checks the social login from the choice of a person to the stored account, against a local HTTP
 * server in place of the real service. The fixture points the graph address at that server, gives
 * it default answers and records what the helper reports back. The usual path is to start a login,
 * step the world until a prompt opens, press a person's name and step on until the outcome shows.
 * Answers arrive while frames go by, so the tests poll for conditions instead of reading results
 * at once.
 */
#include <gmock/gmock.h>

#include <future>

#include "engine/device/system_prompt.h"
#include "engine/scene/world.h"
#include "kit/social/facebook/facebook_helper.h"
#include "kit/ui/tips_manager.h"
#include "tests/support/fake_game.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_app.h"
#include "tools/http_server/http_server.h"

using namespace BKPublic;
using Engine::Json;
using Engine::SystemPrompt;
using FbSdk::FacebookHelper;
using testing::ElementsAre;

namespace {

struct FacebookTest : testing::Test, TestApp {
    FacebookTest() {
        SystemPrompt::changed = [] {};
        Engine::Settings::Set("socialNetwork.graph", site.Url(""));
        UI::TipsManager::ActShowPrompt = [this](const std::string& text) { prompts.push_back(text); };
        // The second entry is no object and the name holds markup; the chooser must still open and
        // offer the name as it stands.
        site.Answer("/dialog/people", R"({"data": [{"id": "7", "name": "<b>Mimi"}, "nobody"]})");
        site.Answer("/dialog/login", R"({"user_id": "7", "access_token": "secret"})");
        FacebookHelper::Init({}, "cats", 0, [this](bool shown) { covered = !shown; }, nullptr);
        FacebookHelper::OnFBLoginSuccess = [this](const FacebookHelper::Action&) { loggedIn = true; };
    }
    // Two of these static hooks capture this, so they are cleared while the fixture still exists.
    ~FacebookTest() override {
        FacebookHelper::OnFBLoginSuccess = nullptr;
        UI::TipsManager::ActShowPrompt = nullptr;
        SystemPrompt::CloseAll();
        SystemPrompt::changed = nullptr;
    }
    // Runs frames until the condition holds or 5000 are spent, with a short sleep after each that
    // gives the server time to answer. The condition is evaluated once more for the result, so one
    // that counts its own calls counts one extra.
    bool StepUntil(auto holds) {
        for (int i = 0; i < 5000 && !holds(); ++i) {
            world.Step(0.01f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return holds();
    }

    // Declared first and so destroyed last of the members: it outlives the world and the site.
    LogCapture log;
    Engine::World world;
    Tools::HttpServer site;
    FakeGame game;
    std::vector<std::string> prompts;
    bool covered = false, loggedIn = false;
};

}  // namespace

TEST_F(FacebookTest, LogsInWithWhateverIsKnownOfThePlayer) {
    // A name that is a number and a picture of this form both end up empty, and neither may stop
    // the login.
    site.Answer("/me", R"({"id": "7", "name": 5, "picture": {"url": "elsewhere"}})");
    FacebookHelper::LoginGameServerWithFBAccount();
    ASSERT_TRUE(StepUntil([&] { return !SystemPrompt::Open().empty(); }));
    EXPECT_TRUE(covered);
    SystemPrompt::Press("<b>Mimi");
    EXPECT_TRUE(StepUntil([&] { return loggedIn; }));
    EXPECT_FALSE(covered);
    EXPECT_EQ(FbSdk::FBAccountInfo::Current->ToString(),
              "\nFBAccountInfo:\n\tUserId: 7\n\tUserName: \n\tUserPictureUrl: ");
    EXPECT_EQ(site.Calls().back().Header("authorization"), "Bearer secret");
    // The token travels in the header checked above, but must not turn up in a log line.
    for (const std::string& line : log.Texts()) EXPECT_THAT(line, testing::Not(testing::HasSubstr("secret")));
}

// Three different failures give the same prompt: a refused token, a web page instead of JSON, and
// an empty user id.
TEST_F(FacebookTest, TellsThePlayerWhatKeepsHimOut) {
    const std::string unreachable = "连接Facebook服务器失败，请检查网络";
    site.Answer("/me", {{.status = 401, .body = R"({"error": {"message": "the token is old"}})"}});
    FacebookHelper::LoginGameServerWithFBAccount();
    ASSERT_TRUE(StepUntil([&] { return !SystemPrompt::Open().empty(); }));
    SystemPrompt::Press("<b>Mimi");
    EXPECT_TRUE(StepUntil([&] { return !prompts.empty(); }));
    // With the list itself unreadable no chooser is expected, so the test waits for the second
    // prompt without pressing a name.
    site.Answer("/dialog/people", "<html>Please log in to this network</html>");
    FacebookHelper::LoginGameServerWithFBAccount();
    EXPECT_TRUE(StepUntil([&] { return prompts.size() == 2; }));
    site.Answer("/dialog/people", R"({"data": [{"id": "7", "name": "Mimi"}]})");
    site.Answer("/dialog/login", R"({"user_id": ""})");
    FacebookHelper::LoginGameServerWithFBAccount();
    ASSERT_TRUE(StepUntil([&] { return !SystemPrompt::Open().empty(); }));
    SystemPrompt::Press("Mimi");
    EXPECT_TRUE(StepUntil([&] { return prompts.size() == 3; }));
    EXPECT_THAT(prompts, ElementsAre(unreachable, unreachable, unreachable));
    EXPECT_FALSE(loggedIn);
}

// Mimi's login is held up at the server, Luna logs in meanwhile, and Mimi's late answer must then
// change nothing. The first round holds the login request, the second the profile request.
TEST_F(FacebookTest, LogsInWhoWasChosenLast) {
    site.Answer("/dialog/people", R"({"data": [{"id": "7", "name": "Mimi"}, {"id": "8", "name": "Luna"}]})");
    for (const std::string slow : {"/dialog/login", "/me"}) {  // For Mimi.
        SCOPED_TRACE(slow);
        // If an assertion leaves the round early, destroying the promise still wakes a waiting
        // handler, because a broken promise counts as ready.
        std::promise<void> patience;
        std::shared_future<void> late = patience.get_future();
        site.Answer("/dialog/login", [=](const Tools::HttpCall& call) {
            const std::string id = call.Field("user");
            if (id == "7" && slow == call.path) late.wait();
            // The id doubles as the token, so the handler for /me knows Mimi by "Bearer 7".
            return Tools::HttpAnswer{.body =
                                         Json(Json::Object{{"user_id", id}, {"access_token", id}}).Write()};
        });
        site.Answer("/me", [=](const Tools::HttpCall& call) {
            const bool first = call.Header("authorization") == "Bearer 7";
            if (first) late.wait();
            return Tools::HttpAnswer{.body = first ? R"({"name": "Mimi"})" : R"({"name": "Luna"})"};
        });
        for (const auto& [person, last] : {std::pair{"Mimi", slow}, std::pair{"Luna", std::string("/me")}}) {
            FacebookHelper::LoginGameServerWithFBAccount();
            ASSERT_TRUE(StepUntil([&] { return !SystemPrompt::Open().empty(); }));
            SystemPrompt::Press(person);
            // Waits until the expected request has reached the server, so that Mimi's is already
            // held when Luna is chosen.
            ASSERT_TRUE(StepUntil([&] { return site.Paths().back() == last; }));
        }
        EXPECT_TRUE(StepUntil([&] { return loggedIn; }));
        loggedIn = false;
        patience.set_value();
        int frames = 0;
        // The 200th check ends the wait after 199 frames unless a login comes sooner; loggedIn
        // alone decides whether this fails.
        EXPECT_FALSE(StepUntil([&] { return loggedIn || ++frames == 200; }) && loggedIn);
        EXPECT_EQ(FbSdk::FBAccountInfo::Current->UserName, "Luna");
        EXPECT_EQ(SocialNetwork::CurrentAccessToken().UserId, "8");
    }
}
