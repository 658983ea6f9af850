/*
 * Checks the blocking client against a local server: ranges, broken bodies, methods, time limits,
 * aborts, certificates and a device without a network. Most cases go through Fetch, which folds
 * the body or the error into one string, while those that look at single steps use a client
 * directly. What a test changes in the settings lasts until its fixture is destroyed.
 */
#include "engine/net/http_client.h"

#include <gtest/gtest.h>

#include <thread>

#include "engine/base/error.h"
#include "engine/base/settings.h"
#include "tests/support/temp_folder.h"
#include "tools/http_server/http_server.h"

using namespace Engine;

namespace {

struct HttpClientTest : testing::Test {
    // Hosts, authority and network set by one test would otherwise lead the next one astray.
    ~HttpClientTest() override { Settings::Clear(); }

    static std::string ReadAll(HttpClient& client) {
        std::string body;
        // Each block is copied at once, since the next Read invalidates it.
        for (auto block = client.Read(); !block.empty(); block = client.Read()) body += block;
        return body;
    }
    // The body, or the error in brackets.
    static std::string Fetch(const HttpRequest& request) {
        try {
            HttpClient client(request);
            client.Open();
            return ReadAll(client);
        } catch (const Error& error) {
            // The brackets keep an error from passing for an expected body.
            return '[' + std::string(error.what()) + ']';
        }
    }
    Tools::HttpServer server;
};

}  // namespace

TEST_F(HttpClientTest, StreamsABodyFromAnyByteOn) {
    // Each number tells its own offset, "0 2 4 6 8 10 13 ", so a block that is lost or misplaced
    // changes the text.
    std::string large;
    while (large.size() < 5'000'000) large += std::to_string(large.size()) + ' ';
    server.Answer("/large",
                  {{.body = large, .headers = {{"Last-Modified", "Sun, 06 Nov 1994 08:49:37 GMT"}}}});
    HttpClient whole({.url = server.Url("/large")});
    HttpAnswer answer = whole.Open();
    EXPECT_EQ(answer.status, 200);
    EXPECT_EQ(answer.length, large.size());
    EXPECT_EQ(answer.lastModified, 784111777);
    // Compared outside the macro, so that a failure doesn't print five million characters.
    EXPECT_TRUE(ReadAll(whole) == large);

    HttpClient rest({.url = server.Url("/large")});
    answer = rest.Open(4'000'000);
    EXPECT_EQ(answer.status, 206);
    EXPECT_EQ(answer.length, large.size() - 4'000'000);
    EXPECT_TRUE(ReadAll(rest) == large.substr(4'000'000));
    // A start beyond the end is an answer like others: Open returns its status and doesn't throw.
    EXPECT_EQ(HttpClient({.url = server.Url("/large")}).Open(9'000'000).status, 416);
}

TEST_F(HttpClientTest, ThrowsWhenTheBodyBreaksOffAfterHandingOutWhatCame) {
    server.Answer("/cut", {{.body = "half of it", .cutAt = 4}});
    HttpClient client({.url = server.Url("/cut")});
    // The announced length is that of the full text, 10, though only 4 bytes will come.
    EXPECT_EQ(client.Open().length, 10);
    EXPECT_EQ(client.Read(), "half");
    EXPECT_THROW(client.Read(), Error);
}

TEST_F(HttpClientTest, SendsABodyWithoutNamingItsKind) {
    server.Answer("/", "ok");
    EXPECT_EQ(Fetch({.url = server.Url("/a"), .method = "DELETE", .body = "name=cat"}), "ok");
    auto call = server.Calls().at(0);
    EXPECT_EQ(call.method, "DELETE");
    EXPECT_EQ(call.body, "name=cat");
    EXPECT_EQ(call.Header("content-type"), "");
}

TEST_F(HttpClientTest, EndsWhenItTakesTooLongOrIsAborted) {
    server.Answer("/", {{.body = "late", .delay = std::chrono::seconds(20)}});
    EXPECT_THROW(HttpClient({.url = server.Url("/"), .timeout = 50}).Open(), Error);
    // Without a timeout, only the abort can end this one before the 20 seconds are over. Should it
    // come before Open waits, the flag is still set and Open throws all the same.
    HttpClient client({.url = server.Url("/")});
    std::thread other([&] {
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        client.Abort();
    });
    EXPECT_THROW(client.Open(), Error);
    other.join();
}

TEST_F(HttpClientTest, ChecksTheToldNameWhereverTheAddressLeads) {
    Tools::CertificateAuthority authority;
    Tools::HttpServer secure(authority.Issue("download.example"));
    secure.Answer("/", "secret");
    TempFolder folder;
    // All three addresses lead to the one server, whose certificate is issued for
    // download.example. What differs below is only the name it has to prove.
    Settings::Set("net.hosts", Json::Object{{"download.example:443", secure.Address()},
                                            {"other.example:443", secure.Address()},
                                            {"10.1.2.3:443", secure.Address()}});
    EXPECT_NE(Fetch({.url = "https://download.example/"}), "secret");  // Nobody vouches for it yet.

    Settings::Set("net.authority", folder.Write("authority.pem", authority.Own()).string());
    EXPECT_EQ(Fetch({.url = "https://download.example/"}), "secret");
    // Kept in a variable because the reason is asked for after the throw.
    HttpClient misled({.url = "https://other.example/"});
    EXPECT_THROW(misled.Open(), Error);
    EXPECT_TRUE(misled.CertificateRefused());
    EXPECT_NE(Fetch({.url = "https://10.1.2.3/"}), "secret");
    EXPECT_EQ(Fetch({.url = "https://10.1.2.3/", .certificateHost = "download.example"}), "secret");
    EXPECT_NE(Fetch({.url = "https://10.1.2.3/", .certificateHost = "other.example"}), "secret");
}

TEST_F(HttpClientTest, ReachesNobodyFromADeviceWithoutANetwork) {
    server.Answer("/", "hello");
    Settings::Set("device.network", "none");
    EXPECT_NE(Fetch({.url = server.Url("/")}), "hello");
    // An error alone could also come from a failed exchange; no call at the server shows that
    // nothing went out.
    EXPECT_TRUE(server.Calls().empty());
}
