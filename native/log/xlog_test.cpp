#include "native/log/xlog.h"

#include <gtest/gtest.h>

#include <thread>

#include "engine/base/clock.h"
#include "engine/base/error.h"
#include "engine/base/settings.h"
#include "engine/base/text.h"
#include "native/log/log_blocks.h"
#include "tests/support/temp_folder.h"

using namespace std::chrono_literals;
using Engine::Clock;

namespace {

const std::string key = "sixteen bytes 16";

struct NativeLogTest : testing::Test {
    TempFolder folder;
    std::string file = (folder / "log-20240229.xlog").string();
    static inline std::vector<std::string> created, troubles;

    void SetUp() override {
        std::tm day{.tm_sec = 7,
                    .tm_min = 3,
                    .tm_hour = 14,
                    .tm_mday = 29,
                    .tm_mon = 1,
                    .tm_year = 124,
                    .tm_isdst = -1};
        Clock::Set(Clock::Time(std::chrono::seconds(std::mktime(&day)) + 250ms));
        Engine::Settings::Set("log.key", key);
        created.clear();
        troubles.clear();
        RegisterCreateXlogCallback([](const char* path) { created.push_back(path); });
        RegisterDebugCallback([](const char* text) { troubles.push_back(text); });
    }
    void TearDown() override {
        XLog_release();
        XLog_SetLevel(0);
        Clock::Set({});
        Engine::Settings::Clear();
    }

    std::string Text(std::string_view withKey = key) const {
        return NativeLog::ReadBlocks(folder.Read("log-20240229.xlog"), withKey).text;
    }
};

TEST_F(NativeLogTest, KeepsEveryLineOfEveryThread) {
    XLog_initialization(folder.Path().c_str(), "log", 1, 1);
    {
        std::vector<std::jthread> threads;
        for (int t = 0; t < 4; ++t)
            threads.emplace_back([t] {
                for (int i = 0; i < 2000; ++i) XLog_Write(2, Engine::Format("{0}:{1}\n", t, i).c_str());
            });
    }
    XLog_release();

    std::vector<int> next(4);
    auto lines = Engine::Split(Text(), "\n");
    for (const auto& line : lines) {
        int thread, number;
        if (std::sscanf(line.c_str(), "%*s %*s I %*d %d:%d", &thread, &number) == 2) {
            EXPECT_EQ(number, next.at(thread)++);
        }
    }
    EXPECT_EQ(next, std::vector(4, 2000));
    EXPECT_EQ(created, std::vector{file});
    EXPECT_EQ(folder.Read("log-20240229.xlog").find("1999"), std::string::npos);
    EXPECT_EQ(Text("another key 1234"), "");
}

TEST_F(NativeLogTest, HasALineInTheFileWithinASecondWithoutAnyFlush) {
    XLog_initialization(folder.Path().c_str(), "log", 1, 1);
    XLog_Write(4, "the last words");
    auto end = std::chrono::steady_clock::now() + 1s;
    while (Text().empty() && std::chrono::steady_clock::now() < end) std::this_thread::sleep_for(20ms);
    EXPECT_TRUE(Text().starts_with("2024-02-29 14:03:07.250 E ")) << Text();
    EXPECT_TRUE(Text().ends_with(" the last words\n"));
}

TEST_F(NativeLogTest, WritesAtOnceWhenAskedToAndDropsLowLevels) {
    XLog_Write(5, "before it opens");
    XLog_SetLevel(3);
    XLog_initialization_sync(folder.Path().c_str(), "log", 0, 0);
    XLog_Write(2, "low");
    EXPECT_EQ(Text(), "");
    XLog_Write(3, "high");
    EXPECT_TRUE(Text("").ends_with("high\n"));
    XLog_release();
    XLog_Write(5, "after it closed");
    EXPECT_EQ(Engine::Split(Text(""), "\n").size(), 2u);
}

TEST_F(NativeLogTest, TellsOnceWhyItCannotWriteAndGoesOnAfterwards) {
    folder.Write("logs", "a file where the folder should be");
    XLog_initialization_sync((folder / "logs").c_str(), "log", 1, 0);
    XLog_Write(2, "lost");
    XLog_Write(2, "lost too");
    EXPECT_EQ(troubles.size(), 1u);
    std::filesystem::remove(folder / "logs");
    XLog_Write(2, "kept");
    EXPECT_NE(NativeLog::ReadBlocks(folder.Read("logs/log-20240229.xlog"), "").text.find("kept"),
              std::string::npos);
}

TEST_F(NativeLogTest, RefusesToEncipherWithoutAUsableKey) {
    Engine::Settings::Set("log.key", "short");
    EXPECT_THROW(XLog_initialization(folder.Path().c_str(), "log", 1, 1), Engine::ArgumentError);
    Engine::Settings::Clear();
    EXPECT_THROW(XLog_initialization(folder.Path().c_str(), "log", 1, 1), Engine::Error);
}

TEST(LogBlocks, ATornOrDamagedBlockCostsOnlyItsOwnLines) {
    using enum NativeLog::Compress;
    std::string first = NativeLog::PackBlock("first\n", Yes, key),
                second = NativeLog::PackBlock("second\n", No, ""),
                third = NativeLog::PackBlock("third\n", Yes, "");
    std::string damaged = second;
    damaged.back() ^= 1;
    for (const auto& middle : {second.substr(0, second.size() - 3), second.substr(0, 10), damaged}) {
        auto log = NativeLog::ReadBlocks(first + middle + third, key);
        EXPECT_EQ(log.text, "first\nthird\n");
        EXPECT_EQ(log.damagedBytes, middle.size());
    }
}

}  // namespace
