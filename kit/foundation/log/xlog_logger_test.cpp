#include "kit/foundation/log/xlog_logger.h"

#include <gtest/gtest.h>

#include "engine/base/clock.h"
#include "engine/base/settings.h"
#include "engine/base/text.h"
#include "engine/device/application.h"
#include "engine/scene/world.h"
#include "native/log/log_blocks.h"
#include "tests/support/log_capture.h"
#include "tests/support/temp_folder.h"

using namespace BKPublic::XLog;
using namespace Engine;

namespace {

// The log opens once in a run, so that these tests share it.
struct XLogLogger : testing::Test {
    static inline std::unique_ptr<TempFolder> storage;
    static inline std::unique_ptr<World> world;
    static inline std::vector<std::string> created;

    static void SetUpTestSuite() {
        storage = std::make_unique<TempFolder>();
        world = std::make_unique<World>();
        Settings::Set("log.key", "0123456789abcdef");
        Application::SetUp(storage->Path(), {});
        Logger::Log(LogLevel::LevelError, "too early");
        Logger::Initialize(true, "log", std::nullopt, true,
                           [](const std::string& name) { created.push_back(name); });
        Logger::Initialize(false, "other", (*storage / "elsewhere").string(), false, nullptr);
    }
    static void TearDownTestSuite() {
        Logger::ListenVesselDebug(false);
        world.reset();
        storage.reset();
        Settings::Clear();
    }

    // "E text" for each line written since the last call.
    static std::vector<std::string> NewLines() {
        world->Pause(true);
        std::vector<std::string> lines;
        for (const auto& file :
             std::filesystem::directory_iterator(Application::PersistentFolder() / "logfile")) {
            for (const auto& line :
                 Split(NativeLog::ReadBlocks(*ReadFile(file.path()), "0123456789abcdef").text, "\n"))
                if (auto words = Split(line, " "); words.size() > 4)
                    lines.push_back(words[2] + ' ' + Join({words.begin() + 4, words.end()}, " "));
                else if (!line.empty())
                    lines.push_back(line);
            std::filesystem::remove(file);
        }
        return lines;
    }
};

TEST_F(XLogLogger, WritesTheEngineLogAndItsOwnLines) {
    LogCapture quiet;
    Log::Info("started");
    Log::Warning("[XLOG]marked");
    Log::Write({LogKind::Exception, "failed", "main.lua:7"});
    Logger::LogW("worn");
    Logger::Log(LogLevel::LevelFatal, std::nullopt);
    EXPECT_EQ(NewLines(), (std::vector<std::string>{"I started", "W [XLOG]marked", "E failed", "main.lua:7",
                                                    "W worn", "F Null"}));
    EXPECT_FALSE(std::filesystem::exists(*storage / "elsewhere"));
}

TEST_F(XLogLogger, ShowsItsOwnLinesInAnEditorsConsoleAndWritesThemOnce) {
    Settings::Set("device.platform", "WindowsEditor");
    LogCapture console;
    Logger::LogW("worn");
    EXPECT_EQ(console.Texts(LogKind::Warning), std::vector<std::string>{"[XLOG]worn"});
    EXPECT_EQ(NewLines(), std::vector<std::string>{"W worn"});
    Settings::Set("device.platform", "Android");
}

TEST_F(XLogLogger, TellsOfOneNewFileAFrame) {
    for (int i = 0; i < 5; ++i) world->Step(0.1f);
    created.clear();
    for (int day : {0, 1, 2}) {
        Clock::Set(Clock::Time(std::chrono::days(day) + std::chrono::hours(12)));
        Logger::LogW("worn");
        Logger::Flush();
    }
    Clock::Set({});
    world->Step(0.1f);
    EXPECT_EQ(created, std::vector<std::string>{"log-19700101.xlog"});
    world->Step(0.1f);
    world->Step(0.1f);
    EXPECT_EQ(created,
              (std::vector<std::string>{"log-19700101.xlog", "log-19700102.xlog", "log-19700103.xlog"}));
}

}  // namespace
