#include <dlfcn.h>
#include <gtest/gtest.h>
#include <netdb.h>
#include <unistd.h>

#include "engine/base/crypto.h"
#include "engine/net/web_request.h"
#include "engine/scene/world.h"
#include "tools/http_server/http_server.h"

// The name server is silent about such hosts. The HTTP library finds this one before the system's.
extern "C" int getaddrinfo(const char* host, const char* port, const addrinfo* wanted, addrinfo** found) {
    if (host && std::string_view(host).ends_with(".silent")) sleep(3);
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
    EXPECT_LT(SteadyClock::now() - start, std::chrono::seconds(2));
}

TEST(CurlHandle, ReadsWhatAServerCompressesUnasked) {
    World world;
    Tools::HttpServer server;
    server.Answer("/", {{.body = FromHex("1f8b0800000000000203cb48cdc9c9070086a6103605000000"),
                         .headers = {{"Content-Encoding", "gzip"}}}});
    WebRequest request = WebRequest::Get(server.Url("/"));
    Finish(world, request);
    EXPECT_EQ(request.Bytes(), "hello");
    EXPECT_EQ(server.Calls().at(0).Header("accept-encoding"), "identity");
}
