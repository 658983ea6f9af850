#include "kit/foundation/web/request_by_host.h"

#include <gmock/gmock.h>

#include <future>

#include "engine/scene/world.h"
#include "tests/support/log_capture.h"
#include "tools/http_server/http_server.h"

using namespace BKPublic::WebUtil;
using BKPublic::TextMap;

TEST(RequestByHost, CarriesTheFieldsInTheAddressOrTheBody) {
    Engine::World world;
    LogCapture log;
    Tools::HttpServer server;
    server.Answer("/", "猫");
    struct Case {
        HttpMethod method;
        const char* path;
        TextMap fields;
        Form query;
        const char *target, *body;
        bool success;
    };
    const TextMap two = {{"a", "1 2"}, {"b", "&"}};
    for (const auto& [method, path, fields, query, target, body, success] :
         {Case{HttpMethod::GET, "/x", two, {}, "/x?a=1%202&b=%26", "", true},
          Case{HttpMethod::GET, "/x?c=3", {}, {{"q", "1"}}, "/x?c=3&", "", true},
          Case{HttpMethod::POST, "/x", two, {{"q", "1"}}, "/x", "q=1&a=1%202&b=%26", true},
          Case{HttpMethod::DELETE, "/x", two, {}, "/x", "a=1%202&b=%26", true}}) {
        std::promise<std::pair<bool, std::string>> answer;
        RequestByHost::Instance()->InitRequest(
            method, 5, [&](bool success, std::string text) { answer.set_value({success, text}); }, fields,
            query);
        RequestByHost::Instance()->UseHttpWebRequest(server.Url(path));
        EXPECT_EQ(answer.get_future().get(), std::pair(success, std::string("猫")));
        EXPECT_EQ(server.Calls().back().target, target);
        EXPECT_EQ(server.Calls().back().body, body);
    }
    server.Answer("/", {{.status = 503}});
    std::promise<std::string> reason;
    RequestByHost::Instance()->InitRequest(HttpMethod::POST, 5,
                                           [&](bool, std::string text) { reason.set_value(text); });
    RequestByHost::Instance()->UseHttpWebRequest(server.Url("/x"));
    EXPECT_EQ(reason.get_future().get(), "向服务器" + server.Url("/x") + "请求失败，原因2：503");
}

TEST(RequestByHost, TakesTheNextRequestFromACallbackThatFailsThen) {
    Engine::World world;
    LogCapture log;
    Tools::HttpServer server;
    server.Answer("/", "猫");
    auto requests = RequestByHost::Instance();
    std::promise<std::string> second;
    requests->InitRequest(HttpMethod::GET, 5, [&](bool, std::string) {
        requests->InitRequest(HttpMethod::GET, 5, [&](bool, std::string text) { second.set_value(text); });
        requests->UseHttpWebRequest(server.Url("/2"));
        throw Engine::Error("hiss");
    });
    requests->UseHttpWebRequest(server.Url("/1"));
    EXPECT_EQ(second.get_future().get(), "猫");
}
