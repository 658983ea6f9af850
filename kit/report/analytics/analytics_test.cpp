#include <gmock/gmock.h>

#include <ranges>
#include <thread>

#include "engine/base/clock.h"
#include "engine/base/crypto.h"
#include "engine/base/text.h"
#include "engine/device/preferences.h"
#include "engine/scene/world.h"
#include "kit/foundation/ciphers/des_tool.h"
#include "kit/foundation/pub_core.h"
#include "kit/report/analytics/adv_send_mng.h"
#include "kit/report/analytics/bd_caching_data.h"
#include "kit/report/analytics/bd_confirm_send_mng.h"
#include "kit/report/analytics/big_data_base.h"
#include "kit/report/analytics/bigdata_common.h"
#include "native/device/device_classes.h"
#include "tests/support/fake_game.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_app.h"
#include "tools/http_server/http_server.h"

using namespace BKPublic;
using namespace BKPublic::GamePlatform;
using Engine::Json;
using Engine::Preferences;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// A collector with two addresses, of which the first may be down.
struct AnalyticsTest : testing::Test, TestApp {
    AnalyticsTest() {
        Java::RegisterDeviceClasses();
        Engine::Settings::Load("settings/host");
        Engine::Settings::Set("analytics.normal",
                              Json::Object{{"events", Json::Array{server.Url("/a/"), server.Url("/b/")}},
                                           {"attribution", server.Url("/")}});
        Engine::Settings::Set("device.interfaces",
                              *Json::Parse(R"([{"name": "lo"}, {"name": "w0", "hardwareAddress": "0AFF"}])"));
        BigDataBase::IsGoogleAdvIdGetted = false;
        BigDataBase::GoogleAdvId.clear();
        events = BigdataCommon::Instance();
    }

    bool StepUntil(auto holds) {
        for (int i = 0; i < 5000 && !holds(); ++i) {
            world.Step(0.01f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return holds();
    }
    // The values of the events that came, without the time.
    std::vector<std::string> Lines(std::string_view path = "/a/", std::size_t firstCall = 0) const {
        std::vector<std::string> lines;
        for (const auto& call : server.Calls() | std::views::drop(firstCall))
            for (const Json& event : Json::Parse(call.path == path ? call.body : "[]")->Items()) {
                std::string hidden = Engine::FromHex(event["body"].ToText());
                auto bytes = DesTool::Decrypt({hidden.begin(), hidden.end()}, "Ev3nts-k");
                auto values = Engine::Split(std::string(bytes.begin(), bytes.end()), "\t");
                lines.push_back(Engine::Join({values.begin() + 1, values.end()}, "|"));
            }
        return lines;
    }
    std::vector<std::string> Came(std::size_t count) {
        EXPECT_TRUE(StepUntil([&] { return Lines().size() >= count; })) << Lines().size() << " came";
        return Lines();
    }
    std::size_t Cached() const {
        std::error_code none;
        auto files = std::filesystem::directory_iterator(
            Engine::Application::PersistentFolder() / "BdCachingData", none);
        return std::distance(begin(files), end(files));
    }

    Tools::HttpServer server;
    LogCapture log;
    Engine::World world;
    FakeGame game;
    std::shared_ptr<BigdataCommon> events;
};

}  // namespace

TEST_F(AnalyticsTest, WritesEachKindOfEvent) {
    server.Answer("/a/", "taken");
    Preferences::SetInt("LAST_LOGIN_MULTI_RULE", 4);
    Preferences::SetInt("LAST_LOGIN_ACCOUNT_PLATFORM", 1);
    Preferences::SetInt("LAST_LOGIN_ACCOUNTID_KEY", 123);
    events->StartGameLog("开始", "shop");
    events->CustomizeLog("type", "id\t7\n", "label", "context", "more");
    events->StageLog("level", "1", "steps", "20");
    game.roleId = 0;
    events->CommonLog("a", "b", "c", "d", "x_");
    EXPECT_THAT(
        Came(4),
        ElementsAre("3|a_start_r41_5.2|开始|1.2.3|70|7|uid|Android:10.0.0|${remoteIp}|brasko B10|1|shop|"
                    "if_convert:1,converted_uid:123,mac:0aff,idfa:,imei:,app:",
                    "3|c_event_r41_5.2|type|id 7 |1.2.3|Android:10.0.0|70|7|label|2|${remoteIp}|brasko "
                    "B10|uid|context|"
                    "if_convert:1,converted_uid:123,more",
                    "3|c_stage_r41_5.2|level|1|uid||70|7|steps|20", "3|x_r41_5.2|a|b|uid||70||c|d"));
}

TEST_F(AnalyticsTest, HoldsStartsBackUntilThePlayerHasAgreed) {
    server.Answer("/a/", "taken");
    game.account = "";
    for (int i = 1; i <= 12; ++i) events->StartGameLog("猫" + std::to_string(i), "");
    events->UploadStartGameLogs();
    game.account = "mimi";
    Preferences::SetText("StartGameLogs5", "damaged");
    events->UploadStartGameLogs();
    std::vector<std::string> titles;
    for (const std::string& line : Came(9)) titles.push_back(Engine::Split(line, "|")[2]);
    EXPECT_THAT(titles, ElementsAre("猫3", "猫4", "猫6", "猫7", "猫8", "猫9", "猫10", "猫11", "猫12"));
    events->UploadStartGameLogs();
    EXPECT_FALSE(Preferences::Has("StartGameLogItems"));
    world.Step(0.01f);
    EXPECT_EQ(Lines().size(), 9u);
}

TEST_F(AnalyticsTest, TellsTheFirstLoginOfAWeekOnce) {
    server.Answer("/a/", "taken");
    constexpr int day = 24 * 60 * 60;
    auto now = Engine::Clock::Now();
    for (int seconds : {0, 6 * day - 1, 6 * day, 7 * day}) {
        Engine::Clock::Set(now + std::chrono::seconds(seconds));
        events->WeekFirstLoginLog("t", "c");
    }
    Engine::Clock::Set({});
    EXPECT_EQ(Came(2).size(), 2u);
}

TEST_F(AnalyticsTest, TriesEachAddressOnceUnlessEventsAreKept) {
    for (int i = 0; i < 12; ++i) events->StageLog("lost", "", "", "");
    ASSERT_TRUE(StepUntil([&] { return log.Texts(Engine::LogKind::Warning).size() == 36; }))
        << "both addresses and the end of each";
    std::vector<std::string> paths;
    for (int i = 0; i < 12; ++i) paths.insert(paths.end(), {"/a/", "/b/"});
    EXPECT_EQ(server.Paths(), paths);
    EXPECT_EQ(Cached(), 0u);
}

// A collector that is away for a while, and a game that ends and begins meanwhile.
TEST_F(AnalyticsTest, BringsEachEventOnceAndInItsOrder) {
    auto kept = BdCachingData::Instance();
    kept->OpenCacheData = true;
    kept->MaxCachingCount = 50;
    Engine::Clock::Set(Engine::Clock::Now());  // All in one moment.
    int told = 0;
    auto tell = [&](int count) {
        while (count-- > 0) events->StageLog(std::to_string(++told), "", "", "");
    };
    tell(60);
    ASSERT_TRUE(StepUntil([&] { return Cached() == 50; }));

    world.Pause(true);
    tell(1);
    EXPECT_EQ(Cached(), 51u) << "a phone may end a game that waits";
    world.Pause(false);
    tell(1);
    BdConfirmSendMng::DestroyInstance();
    world.Step(0.01f);
    EXPECT_EQ(Cached(), 52u);

    const std::size_t before = server.Calls().size();
    server.Answer("/b/", "taken");
    kept->SendCachingData();
    tell(1);
    ASSERT_TRUE(StepUntil([&] { return Lines("/b/", before).size() == 53 && Cached() == 0; }));
    Engine::Clock::Set({});
    int title = 10;
    for (const std::string& line : Lines("/b/", before))
        EXPECT_EQ(Engine::Split(line, "|")[2], std::to_string(++title));
}

TEST_F(AnalyticsTest, LetsNoBadEventHoldUpTheOthers) {
    BdCachingData::Instance()->OpenCacheData = true;
    int refusal = 200;
    server.Answer("/a/", [&](const Tools::HttpCall& call) {
        return Tools::HttpAnswer{.status = call.body.contains("bad") ? refusal : 200};
    });
    auto begin = [&] { BdConfirmSendMng::Instance()->m_url = {server.Url("/a/")}; };
    auto end = [&] {
        BdConfirmSendMng::DestroyInstance();
        world.Step(0.01f);
    };
    std::size_t before = 0;
    auto taken = [&] {
        std::string bodies;
        for (const auto& call : server.Calls() | std::views::drop(before))
            if (!call.body.contains("bad")) bodies += call.body;
        return bodies;
    };
    for (int status : {400, 413, 500}) {
        refusal = status;
        before = server.Calls().size();
        begin();
        for (const char* event : {"1", "bad", "2", "bad too", "3", "4"})
            BdConfirmSendMng::Instance()->Send('[' + std::string(event) + ']');
        EXPECT_TRUE(StepUntil([&] { return taken() == "[1][2][3][4]"; })) << status << taken();
        end();
    }
    EXPECT_EQ(Cached(), 6u);

    refusal = 200;  // The collector has learned them, and gets one a minute.
    begin();
    EXPECT_TRUE(StepUntil([&] {
        world.Step(1);
        return Cached() == 0;
    }));
}

TEST_F(AnalyticsTest, SoonFindsGoodEventsBehindManyBadOnes) {
    auto kept = BdCachingData::Instance();
    kept->OpenCacheData = true;
    kept->MaxCachingCount = 1000;
    server.Answer("/a/", [](const Tools::HttpCall& call) {
        return Tools::HttpAnswer{.status = call.body.contains("bad") ? 413 : 200};
    });
    auto queue = BdConfirmSendMng::Instance();
    queue->m_url = {server.Url("/a/")};
    for (int event = 0; event < 100; ++event) queue->Send("[bad]");
    for (const char* event : {"[1]", "[2]", "[3]"}) queue->Send(event);
    EXPECT_TRUE(StepUntil([&] {  // In less than five minutes.
        world.Step(0.05f);
        return std::ranges::count(server.Calls(), 3u, [](const auto& call) { return call.body.size(); }) == 3;
    }));
}

TEST_F(AnalyticsTest, KeepsTheOrderAndTheLimitWhenTheCollectorRefusesAll) {
    auto kept = BdCachingData::Instance();
    kept->OpenCacheData = true;
    kept->MaxCachingCount = 5;
    int status = 503;
    server.Answer("/a/", [&](const Tools::HttpCall&) { return Tools::HttpAnswer{.status = status}; });
    auto queue = BdConfirmSendMng::Instance();
    queue->m_url = {server.Url("/a/")};
    for (int event = 1; event <= 9; ++event) queue->Send('[' + std::to_string(event) + ']');
    EXPECT_TRUE(StepUntil([&] {
        world.Step(0.5f);
        return server.Calls().size() == 6 && Cached() == 5;
    }));
    const std::size_t before = server.Calls().size();
    status = 200;
    EXPECT_TRUE(StepUntil([&] {
        world.Step(0.5f);
        return Cached() == 0;
    }));
    std::string bodies;
    for (const auto& call : server.Calls() | std::views::drop(before)) bodies += call.body;
    EXPECT_EQ(bodies, "[5][6,7][8,9]");
}

TEST_F(AnalyticsTest, LeavesARefusedEventAloneUntilThereIsAnother) {
    BdCachingData::Instance()->OpenCacheData = true;
    server.Answer("/a/", [](const Tools::HttpCall& call) {
        return Tools::HttpAnswer{.status = call.body.contains("bad") ? 400 : 200};
    });
    auto queue = BdConfirmSendMng::Instance();
    queue->m_url = {server.Url("/a/")};
    queue->Send("[bad]");
    auto play = [&](int seconds) {
        for (int step = 0; step < 4 * seconds; ++step) {
            world.Step(0.25f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    };
    play(50);
    EXPECT_EQ(server.Calls().size(), 1u);
    play(40);
    EXPECT_EQ(server.Calls().size(), 2u);
    queue->Send("[1]");
    EXPECT_TRUE(StepUntil([&] { return server.Calls().size() > 2 && server.Calls().back().body == "[1]"; }));
}

TEST_F(AnalyticsTest, SignsWhatAdvertisingBrought) {
    server.Answer("/callback/log", "taken");
    Engine::Settings::Set("device.model", "B 10&x");
    Engine::Settings::Set("device.advertising", *Json::Parse(R"({"id": "ad-7"})"));
    auto advertising = AdvSendMng::Instance();
    advertising->StartUserLoginTimer("reg", "secret", "shop");
    ASSERT_TRUE(StepUntil([&] { return server.Calls().size() == 1; }));
    std::map<std::string, std::string> values;
    auto call = server.Calls()[0];
    for (const auto& field : call.query) values[field.name] = field.value;
    EXPECT_EQ(values["os"], "B 10&x");
    EXPECT_EQ(values["gaadid"], "ad-7");
    EXPECT_FALSE(values.contains("minutes"));
    std::string toSign = "secret", signature = values["signature"];
    values.erase("signature");
    for (const auto& [name, value] : values) toSign += name + value;
    EXPECT_EQ(signature, Engine::Md5::HexOf(toSign + "secret"));
    for (const std::string& line : log.Texts(Engine::LogKind::Info)) {
        EXPECT_THAT(line, testing::Not(HasSubstr("ad-7")));
        EXPECT_THAT(line, testing::Not(HasSubstr("0aff")));
    }
}

TEST_F(AnalyticsTest, CountsTheMinutesOfARole) {
    server.Answer("/callback/log", "taken");
    for (int run = 0; run < 2; ++run) {
        auto advertising = AdvSendMng::Instance();
        Engine::Settings::Set("device.advertising",
                              *Json::Parse(run ? R"({"late": false})" : R"({"refused": true})"));
        advertising->StartUserLoginTimer("login", "", "");
        advertising->StartUserLoginTimer("login", "", "");
        advertising.reset();
        AdvSendMng::DestroyInstance();  // As scripts may; the counting goes on.
        for (int second = 0; second < 200; ++second) world.Step(1);
    }
    ASSERT_TRUE(StepUntil([&] { return server.Calls().size() == 3; }));
    std::vector<std::string> minutes;
    for (const auto& call : server.Calls()) minutes.push_back(call.Field("minutes"));
    EXPECT_THAT(minutes, ElementsAre("1", "3", "5"));
}
