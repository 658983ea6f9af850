#include "kit/report/crashes/bk_bugly.h"

#include <gmock/gmock.h>

#include "engine/base/crypto.h"
#include "kit/report/crashes/bk_bugly_url.h"
#include "native/bridge/java.h"
#include "tests/support/fake_game.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_app.h"

using namespace BKPublic;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct Bugly : testing::Test, TestApp {
    Bugly() {
        Engine::Settings::Load("settings/host");
        auto keep = [this](const char* name) {
            return [this, name](const std::string& text) { calls.push_back(std::string(name) + ' ' + text); };
        };
        auto keepSecond = [this](const char* name) {
            return [this, name](const Java::Object&, const std::string& text) {
                calls.push_back(std::string(name) + ' ' + text);
            };
        };
        Java::Register("android.app.Activity", {});
        Java::Register("com.brasko.buglysdk.BuglySDKProxy",
                       {{"init", keepSecond("init")},
                        {"updateAccount", keep("account")},
                        {"uploadError", keep("error")},
                        {"initApmConfig", keepSecond("monitor")},
                        {"updateApmFrame", [this] { calls.push_back("frame"); }},
                        {"startHandleCrashReports", [this] { return crashed; }}});
    }

    std::vector<std::string> calls;
    bool crashed = false;
    LogCapture log;
    FakeGame game;
};

}  // namespace

TEST_F(Bugly, TellsThePhoneWhoPlaysWhatAndWhereReportsGo) {
    BkBugly::Init(true, false, true, TextMap{{"more", "yes"}});
    ASSERT_EQ(calls.size(), 2u);
    auto facts = Engine::Json::Parse(calls[0].substr(5)).value();
    std::vector<std::string> names;
    for (const auto& [name, value] : facts.Members()) names.push_back(name);
    EXPECT_THAT(names,
                ElementsAre("log_type", "bugly_crash_host", "bugly_error_host", "server", "script_version",
                            "engine_version", "inside", "enable_crash_capture", "more"));
    EXPECT_EQ(facts["bugly_crash_host"].ToText(), "https://bigdata-test.brasko.example/upload/");

    std::string guid;
    EXPECT_FALSE(BkBugly::StartHandleCrashReports(guid));
    EXPECT_EQ(guid, "");
    crashed = true;
    EXPECT_TRUE(BkBugly::StartHandleCrashReports(guid));
    EXPECT_EQ(guid.size(), 32u);
    EXPECT_THAT(calls[1], testing::HasSubstr("guid:" + guid));

    calls.clear();
    BkBugly::UpdateInfo("", "", "");
    BkBugly::UpdateInfoExtension("");
    BkBugly::UploadErrorInfo(3, "a\nb");
    EXPECT_THAT(calls, ElementsAre("account {}", R"(error {"error_name":"3","stack_content":"a\nb"})"));
}

TEST_F(Bugly, CountsFramesOnceTheMonitorRuns) {
    BkBugly::UpdateApmFrame();
    EXPECT_THAT(calls, IsEmpty());
    game.appVersion = "one";
    EXPECT_THROW(BkBugly::StartBKMonitor(41, false, true, ""), Engine::ArgumentError);
    game.appVersion = "1.10.2";
    BkBugly::StartBKMonitor(41, false, true, "");
    BkBugly::UpdateApmFrame();
    EXPECT_THAT(calls,
                ElementsAre(R"(monitor {"is_debug":"0","gray_config_host_address":)"
                            R"("https://monitor.brasko.example:28082","game_id":"41","game_version":"1102",)"
                            R"("cancel_request_gray_config":"1"})",
                            "frame"));
}

TEST_F(Bugly, FindsTheCollectorOfEachNetwork) {
    struct Case {
        bool test, otherStudio, inner, middle;
        const char *crash, *error;
    };
    for (auto [test, otherStudio, inner, middle, crash, error] : {
             Case{true, false, true, false, "http://192.0.2.81:40002/", "http://192.0.2.82:39989/"},
             Case{true, false, false, true, "http://192.0.2.83:40003/", "http://192.0.2.83:39990/"},
             Case{true, true, true, false, "http://192.0.2.84:40002/", "http://192.0.2.84:40003/"},
             Case{false, true, false, true, "http://192.0.2.85:40002/", "http://192.0.2.85:40003/"},
             Case{false, false, true, false, "http://crash.brasko.example:40002/", ""},
             Case{false, false, false, false, "https://bigdata.brasko.example/upload/",
                  "https://bigdata.brasko.example/"},
         }) {
        game.varrow = otherStudio;
        game.inner = inner;
        game.middle = middle;
        EXPECT_EQ(BKBuglyUrl::GetBuglyUrl(test, true), crash);
        EXPECT_EQ(BKBuglyUrl::GetBuglyUrl(test, false), error);
    }
    EXPECT_THAT(log.Texts(Engine::LogKind::Warning),
                ElementsAre(testing::HasSubstr("非崩溃日志内网正式服暂未支持")));
}
