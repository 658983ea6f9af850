#include <gmock/gmock.h>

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
#include "kit/report/analytics/big_data_base.h"
#include "kit/report/analytics/big_data_statistics.h"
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
    std::vector<std::string> Came(std::size_t count) {
        EXPECT_TRUE(StepUntil([&] { return server.Calls().size() >= count; }))
            << "calls " << server.Calls().size();
        std::vector<std::string> lines;
        for (const auto& call : server.Calls())
            for (const Json& event : Json::Parse(call.body)->Items()) {
                std::string hidden = Engine::FromHex(event["body"].ToText());
                auto bytes = DesTool::Decrypt({hidden.begin(), hidden.end()}, "Ev3nts-k");
                auto values = Engine::Split(std::string(bytes.begin(), bytes.end()), "\t");
                lines.push_back(Engine::Join({values.begin() + 1, values.end()}, "|"));
            }
        return lines;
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
    EXPECT_THAT(Came(4),
                testing::UnorderedElementsAre(
                    "3|a_start_r41_5.2|开始|1.2.3|70|7|uid|Android:10.0.0|${remoteIp}|brasko B10|1|shop|"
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
    EXPECT_THAT(titles, testing::UnorderedElementsAre("猫3", "猫4", "猫6", "猫7", "猫8", "猫9", "猫10",
                                                      "猫11", "猫12"));
    events->UploadStartGameLogs();
    EXPECT_FALSE(Preferences::Has("StartGameLogItems"));
    EXPECT_EQ(server.Calls().size(), 9u);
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

TEST_F(AnalyticsTest, KeepsWhatNoCollectorTookAndSendsItAgain) {
    auto kept = BdCachingData::Instance();
    events->StageLog("lost", "", "", "");
    ASSERT_TRUE(StepUntil([&] { return log.Texts(Engine::LogKind::Warning).size() == 3; }))
        << "both addresses and the end";
    EXPECT_THAT(server.Paths(), ElementsAre("/a/", "/b/"));
    EXPECT_EQ(Cached(), 0u);

    kept->OpenCacheData = true;
    Engine::Clock::Set(Engine::Clock::Now());  // Two in one moment need two names.
    events->StageLog("first", "", "", "");
    events->StageLog("second", "", "", "");
    ASSERT_TRUE(StepUntil([&] { return Cached() == 2; }));
    kept->SendCachingData();
    kept->SendCachingData();  // Nothing twice.
    ASSERT_TRUE(StepUntil([&] { return server.Calls().size() == 10; }));
    for (int i = 0; i < 20; ++i) world.Step(0.01f);
    EXPECT_EQ(Cached(), 2u);

    server.Answer("/b/", "taken");
    kept->SendCachingData();
    EXPECT_TRUE(StepUntil([&] { return Cached() == 0; }));
    EXPECT_EQ(server.Calls().size(), 14u);
    Engine::Clock::Set({});

    for (int i = 0; i < 12; ++i) kept->CachingBdDataToFile(std::to_string(i));
    EXPECT_EQ(Cached(), 10u);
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
