#include "kit/foundation/log/pub_log.h"

#include <gmock/gmock.h>

#include "engine/base/clock.h"
#include "tests/support/log_capture.h"

using namespace BKPublic;
using testing::ElementsAre;

namespace {

struct PubLogTest : testing::Test {
    PubLogTest() {
        std::tm time{.tm_sec = 7, .tm_min = 3, .tm_hour = 14, .tm_mday = 2, .tm_year = 120, .tm_isdst = -1};
        Engine::Clock::Set(Engine::Clock::Time(std::chrono::seconds(std::mktime(&time))) +
                           std::chrono::milliseconds(259));
    }
    ~PubLogTest() override { Engine::Clock::Set({}); }
    LogCapture log;
    PubLog logger{"baselogic"};
};

}  // namespace

TEST_F(PubLogTest, StampsItsLinesWithTimeAndTag) {
    logger.Info("a{0}");
    logger.Warning("{0} of {1}", 1, "b");
    logger.Error(Engine::Color{1, 0.5f, 0}, "red");
    EXPECT_THAT(log.Texts(), ElementsAre("[14:03:07:25][baselogic]a{0}", "[14:03:07:25][baselogic]1 of b",
                                         "<color=#FF8000>[14:03:07:25][baselogic]red</color>"));
    EXPECT_EQ(log.Lines()[1].kind, Engine::LogKind::Warning);
    EXPECT_THROW(logger.Info("{1}", 0), Engine::FormatError);
}

TEST_F(PubLogTest, WritesWhatItsLevelLetsPass) {
    auto lines = [&](int level) {
        log.Clear();
        logger.LoggerLevel = static_cast<LoggerLevel>(level);
        logger.Debug("debug");
        logger.Info("info");
        logger.Warning("warning");
        logger.Error("error");
        logger.Exception(Engine::Error("exception"));
        logger.Assert(true, "true");
        logger.Assert(false, "assert");
        return log.Lines().size();
    };
    EXPECT_EQ(lines(3), 6u);
    EXPECT_EQ(lines(2), 5u);
    EXPECT_EQ(lines(1), 4u);
    EXPECT_EQ(lines(0), 3u);
    EXPECT_EQ(lines(-1), 0u);
}

TEST_F(PubLogTest, HasAnUntaggedTwin) {
    Log::Warning("{0}!", "bare");
    Log::logLevel = LogLevel::Error;
    Log::Warning("dropped");
    Log::Assert(false, "x");
    Log::logLevel = LogLevel::Info;
    EXPECT_THAT(log.Texts(), ElementsAre("bare!", "assert failed! x"));
}
