#include "kit/foundation/web/http_client.h"

#include <gmock/gmock.h>

#include <thread>

#include "engine/base/clock.h"
#include "engine/scene/world.h"
#include "tests/support/temp_folder.h"
#include "tools/http_server/http_server.h"

using namespace BKPublic::WebUtil;
using BKPublic::TextMap;
using testing::ElementsAre;

namespace {

struct KitHttpClientTest : testing::Test {
    // Steps the game until that many answers came.
    void Await(std::size_t answers) {
        while (statuses.size() < answers) {
            world.Step(0.01f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        world.Step(0.01f);
    }

    Engine::World world;
    Tools::HttpServer server;
    std::vector<int> statuses;
    HttpClient::HttpCallBack keepStatus = [this](std::shared_ptr<Engine::WebRequest> www) {
        statuses.push_back(www->Status());
    };
};

}  // namespace

TEST_F(KitHttpClientTest, AsksAlongAListUntilOneAnswers200) {
    server.Answer("/good", "ok");
    server.Answer("/empty", {{.status = 204}});
    server.Answer("/hangs", {{.delay = std::chrono::seconds(20)}});
    Form form = {{"name", "cat"}};
    auto post = [&](std::vector<std::string> paths) {
        for (std::string& path : paths) path = server.Url(path);
        HttpClient::Post(paths, form, keepStatus, 1);
        Await(statuses.size() + 1);
    };
    post({"/empty", "/good", "/never"});
    post({"/none"});
    post({"/none", "/hangs"});
    EXPECT_THAT(statuses, ElementsAre(200, 404, 0));
    EXPECT_THAT(server.Paths(), ElementsAre("/empty", "/good", "/none", "/none", "/hangs"));
    EXPECT_EQ(server.Calls()[1].Field("name"), "cat");
    EXPECT_THROW(HttpClient::Post(std::vector<std::string>{}, form, keepStatus, 1), Engine::Error);
}

TEST_F(KitHttpClientTest, BuildsMultipartBodiesOfFilesAndFields) {
    TempFolder folder;
    server.Answer("/", "ok");
    std::string photo = folder.Write("Cat.JPG", "\xFF\xD8 bytes");
    Engine::Clock::Set(Engine::Clock::Time());
    HttpClient::Post(server.Url("/up"), TextMap{{"photo", photo}, {"none", ""}}, TextMap{{"note", "miau"}},
                     "x=1", keepStatus, 0);
    EXPECT_THROW(HttpClient::Post(server.Url("/up"), TextMap{{"photo", photo + "x"}}, {}, "", keepStatus, 0),
                 Engine::Error);
    Await(1);
    auto call = server.Calls().at(0);
    std::string boundary = "---------------89f7ff5f7b58000";  // Midnight of 1 January 1970, in UTC.
    if (Engine::Clock::Local(Engine::Clock::Now()).tm_gmtoff != 0)
        boundary = call.body.substr(2, call.body.find('\r') - 2);
    Engine::Clock::Set(std::nullopt);
    EXPECT_EQ(call.body, "--" + boundary +
                             "\r\nContent-Disposition: form-data; name=\"photo\"; filename=\"Cat.JPG\"\r\n"
                             "Content-Type: image/pjpeg\r\n\r\n\xFF\xD8 bytes\r\n--" +
                             boundary +
                             "\r\nContent-Disposition: form-data; name=\"note\"\r\n\r\nmiau\r\n--" +
                             boundary + "--\r\n");
    EXPECT_EQ(call.Header("content-type"), "multipart/form-data; charset=utf-8; boundary=" + boundary +
                                               "; Content-Length=" + std::to_string(call.body.size()) +
                                               "; x=1");
    EXPECT_EQ(server.Calls().size(), 1);
}

TEST_F(KitHttpClientTest, RunsRequestsSideBySideAndForgetsFinishedOnes) {
    server.Answer("/late", {{.delay = std::chrono::milliseconds(100)}});
    HttpClient::Get(server.Url("/late"), keepStatus, 0);
    HttpClient::Post(server.Url("/none"), "{}", keepStatus, 0, "application/json");
    Await(2);
    EXPECT_THAT(statuses, ElementsAre(404, 200));
    EXPECT_TRUE(Engine::SceneObject::Find("HttpRoot")->GetAll<Engine::Component>().empty());
}
