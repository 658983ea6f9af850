/*
 * Drives IPLocator against two local servers: primary plays the named host, fallback both numeric
 * addresses. A test sets the servers' answers, calls Request and lets Await step the world until
 * the callback has filled results; the last test relies on OnStart instead. The servers' call
 * counts show how many attempts were made.
 */
#include "frame/platform/ip_locator.h"

#include <gmock/gmock.h>

#include <thread>

#include "engine/device/preferences.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_app.h"
#include "tools/http_server/http_server.h"

using DAvevorizi::IPLocator;
using Engine::Json;
using Engine::Preferences;
using Engine::Settings;
using enum DAvevorizi::IPLocator::Result;
using testing::ElementsAre;

namespace {

struct IPLocatorTest : testing::Test, TestApp {
    IPLocatorTest() {
        Settings::Set("ipLocation", Json::Object{{"host", "ip.example"}, {"token", "a token"}});
        Settings::Set("fallback.ipLib", Json::Array{"10.0.0.1", "10.0.0.2"});
        Settings::Set("net.authority", storage.Write("authority.pem", authority.Own()).string());
        // Leads the names and ports that Look asks to the local servers, so its URLs need no
        // change for the tests.
        Settings::Set("net.hosts", Json::Object{{"ip.example:8301", primary.Address()},
                                                {"10.0.0.1:8201", fallback.Address()},
                                                {"10.0.0.2:8201", fallback.Address()}});
        Preferences::DeleteAll();
        Preferences::SetInt("IP_LOCATION_RESULT", 0);  // So that it waits to be asked.
    }

    void Request() {
        locator.RequestIPLocation([this](IPLocator::Result result) { results.push_back(result); });
    }
    // Runs for ever when no callback comes. The pause gives the requests real time between the
    // steps.
    IPLocator::Result Await() {
        while (results.empty()) {
            world.Step(0.01f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        auto result = results.back();
        results.clear();
        return result;
    }
    static std::string Reply(const std::string& country, const std::string& continent,
                             const std::string& status = R"("msg":"ok","code":0)") {
        std::string places;
        // Eleven fillers take the places 0 to 10, so the country lands at [11] and the continent
        // at [12].
        for (int i = 0; i < 11; ++i) places += "\"x\",";
        return '{' + status + R"(,"data":[)" + places + '"' + country + "\",\"" + continent + "\"]}";
    }

    // The order counts: primary needs authority for its certificate, and locator is created while
    // world exists.
    Tools::CertificateAuthority authority;
    Tools::HttpServer primary{authority.Issue("ip.example")}, fallback;
    Engine::World world;
    IPLocator& locator = Engine::SceneObject::Create("IPLocator").Add<IPLocator>();
    std::vector<IPLocator::Result> results;
    LogCapture log;
};

}  // namespace

TEST_F(IPLocatorTest, JudgesTheServicesRecord) {
    struct Case {
        std::string reply;
        IPLocator::Result result;
    };
    for (const auto& [reply, result] :
         {Case{Reply("CN", "AP"), MAINLAND}, Case{Reply("cn", "ap"), MAINLAND},
          Case{Reply("TW", "AP"), TAIWAN}, Case{Reply("HK", "AP"), TAIWAN}, Case{Reply("JP", "AP"), HONGKONG},
          Case{Reply("DE", "EU"), HONGKONG}, Case{R"({"msg":"ok","code":0,"data":["CN"]})", HONGKONG},
          Case{Reply("CN", "AP", R"("msg":"OK","code":0)"), NONE},
          Case{Reply("CN", "AP", R"("msg":"ok","code":3001)"), NONE}, Case{"<html>Log in</html>", NONE}}) {
        // Otherwise the region of the case before would be answered from the cache.
        Preferences::Delete("IP_LOCATION_RESULT");
        primary.Answer("/ipinfo", reply);
        Request();
        EXPECT_EQ(Await(), result) << reply;
        EXPECT_EQ(locator.GetLocationCodeFromCache(), static_cast<int>(result));
    }
    EXPECT_EQ(primary.Calls().back().Header("passport"), "a token");
    for (const std::string& line : log.Texts()) EXPECT_EQ(line.find("a token"), line.npos);
}

TEST_F(IPLocatorTest, TriesSixTimesAndFromTheThirdTimeOnByAddress) {
    Request();
    EXPECT_EQ(Await(), NET_ERROR);
    EXPECT_EQ(primary.Calls().size(), 6);
    // Runs 3, 4, 5 and 6 each ask both addresses: 4 * 2 = 8.
    EXPECT_EQ(fallback.Calls().size(), 8);
    EXPECT_THAT(log.Texts(Engine::LogKind::Error), ElementsAre("Retrieve ip info over 5 times."));

    fallback.Answer("/ipinfo", {{.status = 500}, {.body = Reply("CN", "AP")}});
    Request();
    EXPECT_EQ(Await(), MAINLAND);
    // The third run gets 500 from the first address and the record from the second. The host now
    // has 6 + 3 = 9 calls, the addresses 8 + 2 = 10.
    EXPECT_EQ(primary.Calls().size(), 9);
    EXPECT_EQ(fallback.Calls().size(), 10);
    auto lines = log.Texts();
    // The last line is the record itself.
    EXPECT_EQ(lines[lines.size() - 2], "[IPLocator] IP地址轮询成功，对应URL：http://10.0.0.2:8201/ipinfo");
}

TEST_F(IPLocatorTest, AnswersFromTheCacheAndOnlyTheLatestCaller) {
    primary.Answer("/ipinfo", Reply("TW", "AP"));
    locator.RequestIPLocation([](IPLocator::Result) { FAIL() << "the dropped caller was answered"; });
    world.Step(0.01f);
    Request();
    EXPECT_EQ(Await(), TAIWAN);
    auto asked = primary.Calls().size();
    Request();
    // No Await: a cached region is answered before Request returns.
    EXPECT_THAT(results, ElementsAre(TAIWAN));
    EXPECT_EQ(primary.Calls().size(), asked);
}

TEST_F(IPLocatorTest, AsksByItselfOnTheFirstLaunch) {
    // Without the key OnStart looks up by itself, and no callback is needed for the result to be
    // stored.
    Preferences::Delete("IP_LOCATION_RESULT");
    primary.Answer("/ipinfo", Reply("JP", "AP"));
    while (!Preferences::Has("IP_LOCATION_RESULT")) world.Step(0.01f);
    EXPECT_EQ(locator.GetLocationCodeFromCache(), static_cast<int>(HONGKONG));
}
