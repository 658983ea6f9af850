/*
 * Runs web requests against stalled name lookups and a local server, to pin down how fast a
 * request can be let go and which encodings of a body are understood. Name lookups pass through
 * the getaddrinfo below, which delays some hosts and then asks the system. The tests send a
 * request and step the world until it is done, because a sent request moves on with the world's
 * frames.
 */
#include <dlfcn.h>
#include <gmock/gmock.h>
#include <netdb.h>
#include <unistd.h>

#include "engine/base/crypto.h"
#include "engine/net/web_request.h"
#include "engine/scene/world.h"
#include "tools/http_server/http_server.h"

// The name server is silent about such hosts. The HTTP library finds this one before the system's.
extern "C" int getaddrinfo(const char* host, const char* port, const addrinfo* wanted, addrinfo** found) {
    if (host && std::string_view(host).ends_with(".silent")) sleep(3);
    // RTLD_NEXT skips this definition; a plain call by name would end up here again.
    static auto system = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
    return system(host, port, wanted, found);
}

using namespace Engine;
using SteadyClock = std::chrono::steady_clock;

namespace {

void Finish(World& world, WebRequest& request) {
    for (request.Send(); !request.Done(); usleep(1000)) world.Step(0.01f);
}

}  // namespace

TEST(CurlHandle, IsLetGoAtOnceWhileTheNameServerIsSilent) {
    World world;
    const auto start = SteadyClock::now();
    {
        WebRequest late = WebRequest::Get("http://late.silent/"),
                   dropped = WebRequest::Get("http://x.silent/");
        late.SetTimeout(1);
        dropped.Send();
        Finish(world, late);
        EXPECT_TRUE(late.IsNetworkError());
    }
    // One second goes to the timeout of `late`, while a lookup sleeps for three. Staying below two
    // shows that neither giving up nor the destructors at the end of the block wait for a lookup
    // to return.
    EXPECT_LT(SteadyClock::now() - start, std::chrono::seconds(2));
}

TEST(CurlHandle, ReadsAnswersWhateverTheServerCallsTheirEncoding) {
    World world;
    Tools::HttpServer server;
    const std::string packed = FromHex("1f8b0800000000000203cb48cdc9c9070086a6103605000000");
    // The stored encoding goes with each answer and must not be mistaken for the real one, or
    // "/plain" would be unpacked as gzip.
    auto answer = [&](const char* path, const std::string& body, const char* encoding, int status = 200) {
        server.Answer(path, {{.status = status,
                              .body = body,
                              .headers = {{"Content-Encoding", encoding},
                                          {"X-Stored-Content-Encoding", "gzip"},
                                          {"Location", "/packed"}}}});
    };
    answer("/packed", packed, "gzip");
    answer("/loud", packed, "GZIP, identity");
    answer("/deflated", FromHex("789ccb48cdc9c90700062c0215"), "deflate");
    // The bytes of "/deflated" without their zlib head 78 9c.
    answer("/headless", FromHex("cb48cdc9c90700062c0215"), "deflate");
    // Two gzip parts in a row, "he" and "llo".
    answer(
        "/parts",
        FromHex("1f8b0800000000000203cb480500876625d1020000001f8b0800000000000203cbc9c9070034b3c9aa03000000"),
        "gzip");
    answer("/line", packed + "\r\n", "gzip");
    answer("/plain", "hello", "UTF-8");
    answer("/moved", "over there", "binary", 302);
    for (const char* path :
         {"/packed", "/loud", "/deflated", "/headless", "/parts", "/line", "/plain", "/moved"}) {
        WebRequest request = WebRequest::Get(server.Url(path));
        Finish(world, request);
        // Joined, so that an unexpected error fails the comparison too.
        EXPECT_EQ(request.Bytes() + request.Error(), "hello") << path;
    }
    answer("/damaged", R"({"code": 0})", "gzip");
    answer("/brotli", "hello", "br");
    answer("/twice", packed, "gzip, gzip");
    for (const char* path : {"/damaged", "/brotli", "/twice"}) {
        WebRequest request = WebRequest::Get(server.Url(path));
        Finish(world, request);
        EXPECT_TRUE(request.IsNetworkError()) << path;
        EXPECT_THAT(request.Error(), testing::HasSubstr("packed"));
    }
    EXPECT_EQ(server.Calls().at(0).Header("accept-encoding"), "identity");
    EXPECT_EQ(server.Calls().at(0).Header("user-agent"), "com.brasko.r41/1.0.0");
}
