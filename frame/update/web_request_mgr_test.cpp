/*
 * Runs the manager and the downloader against the stage's server, stepping until the answers are
 * in. The first test follows the numbers through reuse, a throwing callback and a timeout; the
 * second compares a download that works with one that fails.
 */
#include "frame/update/web_request_mgr.h"

#include <gmock/gmock.h>

#include "frame/update/www_downloader.h"
#include "tests/support/update_stage.h"

using namespace DAvevorizi;
using testing::ElementsAre;
using testing::Pair;
using testing::StartsWith;
using testing::UnorderedElementsAre;

namespace {

struct WebRequestMgrTest : testing::Test, UpdateStage {
    WebRequestMgr& manager = Engine::SceneObject::Create("Requests").Add<WebRequestMgr>();
};

}  // namespace

TEST_F(WebRequestMgrTest, TellsEveryResultUnderTheNumberOfItsRequest) {
    server.Answer("/echo",
                  [](const Tools::HttpCall& call) { return Tools::HttpAnswer{.body = call.Field("cat")}; });
    server.Answer("/none", {{.status = 404, .body = "no such page"}});
    // Longer than the manager's timeout of 3 seconds, so this request ends with an error text
    // instead of a body.
    server.Answer("/slow", {{.delay = std::chrono::seconds(5)}});
    std::vector<std::pair<int, std::string>> heard;
    manager.onRequestError = [&](int id, const std::string& result) {
        heard.emplace_back(id, result);
        // Thrown after the result is noted. Agent 0 must become free all the same, which the reuse
        // of its number below proves.
        if (id == 0) throw Engine::Error("a script's mistake");
    };
    // The value has an ampersand and characters beyond ASCII, so it comes back whole only if the
    // form is encoded properly.
    auto send = [&](const char* path) {
        return manager.AddWebRequest(server.Url(path), {{"cat", "猫 & co"}});
    };
    EXPECT_EQ(send("/echo"), 0);
    EXPECT_EQ(send("/none"), 1);
    StepUntil([&] { return heard.size() == 2; });
    EXPECT_THAT(heard, UnorderedElementsAre(Pair(0, "猫 & co"), Pair(1, "no such page")));

    heard.clear();
    int slow = send("/slow"), quick = send("/none");
    // Which number each gets depends on the agent that was freed last, and the first two answers
    // may come in either order.
    EXPECT_THAT((std::vector{slow, quick}), UnorderedElementsAre(0, 1));
    // Both agents are taken again, so a third is made.
    EXPECT_EQ(send("/none"), 2);
    StepUntil([&] { return heard.size() == 3; });
    EXPECT_EQ(heard.back().first, slow);
    EXPECT_THAT(heard.back().second, testing::Not(testing::IsEmpty()));
}

TEST_F(WebRequestMgrTest, DownloadsIntoMemory) {
    std::vector<std::string> got;
    for (const char* path : {"/picture", "/missing"}) {
        server.Answer("/picture", "pixels");
        auto task = manager.StartRoutine(WWWDownloader::Instance()->Download(
            server.Url(path), [&](const std::string& bytes) { got.push_back(bytes); }, nullptr));
        StepUntil([&] { return !task.Running(); });
    }
    // The callback runs for the failed download too, hence two entries but a single logged error.
    EXPECT_EQ(got.size(), 2);
    EXPECT_EQ(got[0], "pixels");
    EXPECT_THAT(log.Texts(Engine::LogKind::Error), ElementsAre(StartsWith("HTTP/")));
}
