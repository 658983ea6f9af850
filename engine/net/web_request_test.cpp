/*
 * Runs WebRequest against a local HTTP server whose answers each test scripts, and checks what the
 * request reports afterwards. A request is set up, sent, and then carried on by stepping a World
 * until it is done; the fixture's Run does this for most tests. The last test leaves the fixture
 * out because it replaces the world in mid-request. Many cases set a server delay of 20 seconds
 * against a limit of one, so they tell a request that gave up from one that waited.
 */
#include "engine/net/web_request.h"

#include <gmock/gmock.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <thread>

#include "engine/base/settings.h"
#include "engine/scene/world.h"
#include "tests/support/temp_folder.h"
#include "tools/http_server/http_server.h"

using namespace Engine;
using testing::ElementsAre;
using testing::Pair;

namespace {

struct WebRequestTest : testing::Test {
    // Settings are shared by the whole process, so they are emptied before the next test.
    ~WebRequestTest() override { Settings::Clear(); }

    // Has no deadline of its own: a request that never gets done hangs the test. It returns the
    // same request, so that a check can follow in one expression.
    WebRequest& Run(WebRequest& request) {
        request.Send();
        while (!request.Done()) {
            world.Step(0.01f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return request;
    }

    World world;
    Tools::HttpServer server;
    TempFolder folder;
};

}  // namespace

TEST_F(WebRequestTest, TellsAnswersFromFailures) {
    server.Answer("/page", {{.body = "hello", .headers = {{"X-Mood", "fine"}}}});
    server.Answer("/moved", {{.status = 302, .headers = {{"Location", "/page"}}}});
    // The body breaks off after four bytes, so "half" is kept although the status stays 0.
    server.Answer("/cut", {{.body = "half of it", .cutAt = 4}});
    server.Answer("/slow", {{.body = "late", .delay = std::chrono::seconds(20)}});
    struct Case {
        std::string url;
        int status;
        bool network, http;
        std::string bytes;
    };
    // Nothing is scripted for "/none", which makes it the one HTTP error. The failures without a
    // complete answer are network errors with status 0, and the two flags are never set together.
    for (const auto& [url, status, network, http, bytes] :
         {Case{server.Url("/page"), 200, false, false, "hello"},
          Case{server.Url("/moved"), 200, false, false, "hello"},
          Case{server.Url("/none"), 404, false, true, "not here"},
          Case{server.Url("/cut"), 0, true, false, "half"}, Case{server.Url("/slow"), 0, true, false, ""},
          Case{"http://127.0.0.1:1/", 0, true, false, ""}, Case{"gopher://x/", 0, true, false, ""}}) {
        WebRequest request = WebRequest::Get(url);
        request.SetTimeout(1);
        Run(request);
        SCOPED_TRACE(url + ": " + request.Error());
        EXPECT_EQ(request.Status(), status);
        EXPECT_EQ(request.IsNetworkError(), network);
        EXPECT_EQ(request.IsHttpError(), http);
        EXPECT_EQ(request.Error().empty(), !network && !http);
        EXPECT_EQ(request.Bytes(), bytes);
        // The server sends "X-Mood", but received headers are looked up in lower case. After the
        // redirect they are those of the final page.
        if (bytes == "hello") EXPECT_EQ(request.Headers().at("x-mood"), "fine");
    }
}

TEST_F(WebRequestTest, SendsFormsAndRawBodies) {
    // The answer for "/" also serves paths that have none of their own, here "/form", "/parts" and
    // "/raw".
    server.Answer("/", "ok");
    std::string large(20'000, 'x');
    WebRequest encoded = WebRequest::PostForm(server.Url("/form"), {{"name", "猫 & co"}, {"large", large}});
    // The file holds a zero byte, a line break and dashes, which text handling or a careless
    // search for the part boundary would trip over. The length 5 is needed because the literal
    // would otherwise end at its first zero.
    WebRequest parts = WebRequest::PostForm(
        server.Url("/parts"),
        {{"note", "a=b"}, {"files", std::string("\0\r\n--", 5), "cat.png", "image/png"}});
    WebRequest raw = WebRequest::Post(server.Url("/raw"), "{}", "application/json");
    raw.SetHeader("passport", "secret");
    // Sent one after the other, so that calls[0] to calls[2] below are in this order.
    for (WebRequest* request : {&encoded, &parts, &raw}) EXPECT_FALSE(Run(*request).Failed());

    auto calls = server.Calls();
    ASSERT_EQ(calls.size(), 3);
    EXPECT_EQ(calls[0].Field("name"), "猫 & co");
    EXPECT_EQ(calls[0].Field("large"), large);
    ASSERT_EQ(calls[1].form.size(), 2);
    EXPECT_EQ(calls[1].Field("note"), "a=b");
    EXPECT_EQ(calls[1].form[1].value, std::string("\0\r\n--", 5));
    EXPECT_EQ(calls[1].form[1].fileName, "cat.png");
    EXPECT_EQ(calls[1].form[1].contentType, "image/png");
    EXPECT_EQ(calls[2].method, "POST");
    EXPECT_EQ(calls[2].body, "{}");
    EXPECT_EQ(calls[2].Header("content-type"), "application/json");
    EXPECT_EQ(calls[2].Header("passport"), "secret");
}

TEST_F(WebRequestTest, SavesALargeBodyToAFile) {
    std::string large(30'000'000, 'm');
    server.Answer("/large", large);
    WebRequest request = WebRequest::Get(server.Url("/large"));
    request.SaveTo(folder / "saved");
    Run(request);
    EXPECT_EQ(request.Error(), "");
    // A body that is saved to a file does not show up in Bytes().
    EXPECT_EQ(request.Bytes(), "");
    // Compared inside EXPECT_TRUE, so that a mismatch does not print 30 million characters.
    EXPECT_TRUE(folder.Read("saved") == large);

    WebRequest nowhere = WebRequest::Get(server.Url("/large"));
    // The parent folders don't exist, and a file that can't be written counts as a network error.
    nowhere.SaveTo(folder / "no/such/folder");
    EXPECT_TRUE(Run(nowhere).IsNetworkError());
}

TEST_F(WebRequestTest, GivesUpOnEndlessAndSilentAnswers) {
    // Without an announced length the limit can only take effect while the bytes come in.
    server.Answer("/endless", {{.body = std::string(3'000'000, 'x'), .announceLength = false}});
    server.Answer("/silent", {{.body = std::string(3'000'000, 'x'), .pause = std::chrono::seconds(20)}});
    // At one byte per 100 milliseconds the 1000 bytes would take about 100 seconds. Each pause is
    // far below the patience of one second, so a trickle must not count as enough progress.
    server.Answer("/drips",
                  {{.body = std::string(1000, 'x'), .pause = std::chrono::milliseconds(100), .piece = 1}});
    WebRequest endless = WebRequest::Get(server.Url("/endless")),
               silent = WebRequest::Get(server.Url("/silent")),
               dripping = WebRequest::Get(server.Url("/drips"));
    endless.SetLimit(1'000'000);
    silent.SetPatience(1);
    dripping.SetPatience(1);
    EXPECT_EQ(Run(endless).Error(), "the answer is too long");
    EXPECT_LE(endless.Bytes().size(), 1'000'000);
    EXPECT_TRUE(Run(silent).IsNetworkError());
    EXPECT_TRUE(Run(dripping).IsNetworkError());

    // Its system takes the connection, and nobody is there to speak TLS.
    const int deaf = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in place{};
    socklen_t size = sizeof place;
    // Listening without bind lets the system choose a free port, which getsockname then tells in
    // network byte order.
    ASSERT_EQ(listen(deaf, 1), 0);
    ASSERT_EQ(getsockname(deaf, reinterpret_cast<sockaddr*>(&place), &size), 0);
    WebRequest unheard = WebRequest::Get("https://127.0.0.1:" + std::to_string(ntohs(place.sin_port)));
    unheard.SetPatience(1);
    EXPECT_TRUE(Run(unheard).IsNetworkError());
    close(deaf);
}

// Whoever looks into another app may find the answer when he comes back.
TEST_F(WebRequestTest, CountsNoTimeInWhichTheAppRests) {
    using std::chrono::milliseconds;
    server.Answer("/", {{.body = "come long ago", .delay = milliseconds(100)}});
    server.Answer("/slow", {{.body = "xxx", .delay = std::chrono::seconds(20)}});
    // Growing the vector moves requests that are already under way, so they must survive a move.
    // The reference taken in the loop holds only until the next push_back.
    std::vector<WebRequest> requests;
    for (const char* path : {"/whole", "/silence", "/slow"}) {
        requests.push_back(WebRequest::Get(server.Url(path)));
        WebRequest& request = requests.back();
        // The first request limits its whole duration, the other two only the silence.
        requests.size() == 1 ? request.SetTimeout(1) : request.SetPatience(1);
        request.Send();
    }
    for (int i = 0; i < 50; ++i) {
        world.Step(0.01f);
        std::this_thread::sleep_for(milliseconds(1));
    }
    // Three seconds without a step exceed both limits of one second. The first two requests must
    // still deliver, while "/slow" must still fail after the rest.
    std::this_thread::sleep_for(milliseconds(3000));
    for (WebRequest& request : requests)
        while (!request.Done()) world.Step(0.01f);
    // Joined, so that one comparison proves the body complete and the error empty, and a failure
    // shows the error's text.
    EXPECT_EQ(requests[0].Bytes() + requests[0].Error(), "come long ago");
    EXPECT_EQ(requests[1].Bytes() + requests[1].Error(), "come long ago");
    EXPECT_TRUE(requests[2].IsNetworkError());
}

TEST_F(WebRequestTest, ReadsFilesOfTheDeviceAndItsPackage) {
    auto file = folder.Write("package/assets/update.ini", "[Setting]").string();
    // Three spellings of one file: a plain path, a file address, and a path inside a package, for
    // which a folder stands here.
    for (const std::string& address :
         {file, "file://" + file, "jar:file://" + (folder / "package").string() + "!/assets/update.ini"}) {
        WebRequest request = WebRequest::Get(address);
        // Finishes without any step of the world.
        request.RunNow();
        EXPECT_EQ(request.Bytes(), "[Setting]") << address;
        EXPECT_EQ(request.Status(), 200);
        WebRequest missing = WebRequest::Get(address + ".old");
        EXPECT_TRUE(Run(missing).IsNetworkError()) << address;
    }
}

TEST_F(WebRequestTest, IsAbortedByLettingItGo) {
    server.Answer("/", {{.body = "late", .delay = std::chrono::milliseconds(50)}});
    {
        WebRequest request = WebRequest::Get(server.Url("/a"));
        request.Send();
        world.Step(0.01f);
    }
    WebRequest next = WebRequest::Get(server.Url("/b"));
    EXPECT_EQ(Run(next).Bytes(), "late");
}

TEST(WebRequestAcrossWorlds, OutlivesItsWorldWithoutHarm) {
    Tools::HttpServer server;
    server.Answer("/", "hello");
    auto world = std::make_unique<World>();
    WebRequest old = WebRequest::Get(server.Url("/"));
    old.Send();
    // The old request is still under way here. Steps of the new world don't carry it on, so it is
    // never done.
    world.reset();
    world = std::make_unique<World>();
    WebRequest fresh = WebRequest::Get(server.Url("/"));
    fresh.Send();
    while (!fresh.Done()) world->Step(0.01f);
    EXPECT_EQ(fresh.Bytes(), "hello");
    EXPECT_FALSE(old.Done());
}
