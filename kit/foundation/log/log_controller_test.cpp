#include "kit/foundation/log/log_controller.h"

#include <gtest/gtest.h>

#include <cmath>

#include "engine/device/application.h"
#include "tests/support/temp_folder.h"

using BKPublic::LogController;
using Engine::Clock;
using namespace std::chrono_literals;

namespace {

struct LogFolders : testing::Test {
    TempFolder storage;
    std::shared_ptr<LogController> logs;

    void SetUp() override {
        Engine::Application::SetUp(storage.Path(), {});
        logs = LogController::Instance();
    }

    static void Write(const std::string& folder, const std::string& name, double daysOld) {
        std::filesystem::create_directories(folder);
        auto file = folder + '/' + name;
        std::ofstream(file) << name;
        std::filesystem::last_write_time(file, std::filesystem::file_time_type::clock::now() -
                                                   std::chrono::seconds(std::lround(daysOld * 86400)));
    }
};

TEST_F(LogFolders, SelectsFilesByKindAndAge) {
    Write(logs->KTXPath, "old", 5);
    Write(logs->KTXPath, "new", 1);
    Write(logs->PubLogPath + "/deeper", "hidden", 1);
    using Names = std::vector<std::string>;
    EXPECT_EQ(logs->GetLogPath(2),
              (LogController::Selection{{"KTXPath", {logs->KTXPath + "/new"}}, {"PubLogPath", {}}}));
    EXPECT_EQ(logs->GetAllLogPath(LogController::PubLog | LogController::BKCall),
              (LogController::Selection{{"PubLogPath", {}}}));
    EXPECT_EQ(LogController::OrderFile(logs->KTXPath),
              (Names{logs->KTXPath + "/old", logs->KTXPath + "/new"}));
    EXPECT_EQ(LogController::GetLogLength(LogController::OrderFile(logs->KTXPath)), 6);

    auto changed = Clock::Time(1'700'000'000s);
    std::filesystem::last_write_time(logs->KTXPath + "/old", std::chrono::file_clock::from_sys(changed));
    EXPECT_EQ(logs->GetLogPath(changed - 1s, changed).at("KTXPath").size(), 1u);
    EXPECT_EQ(logs->GetLogPath(changed + 1ms, changed + 1s).at("KTXPath").size(), 0u);
}

TEST_F(LogFolders, CleansOldFilesFirstAndThenTheOldestOfTooMany) {
    for (int i = 0; i < 10; ++i) Write(logs->PubLogPath, std::to_string(i), i < 2 ? 8 + i : 7 - i * 0.5);
    logs->CleanLog(7, 3);
    EXPECT_EQ(
        LogController::OrderFile(logs->PubLogPath),
        (LogController::Files{logs->PubLogPath + "/7", logs->PubLogPath + "/8", logs->PubLogPath + "/9"}));
    logs->CleanLog(7, 0);
    EXPECT_TRUE(LogController::OrderFile(logs->PubLogPath).empty());
}

}  // namespace
