#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <zip.h>

#include <map>
#include <thread>

#include "engine/scene/world.h"
#include "kit/foundation/log/ql_upload.h"
#include "native/device/device_classes.h"
#include "script/lua_utility.h"
#include "tests/support/fake_game.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_app.h"
#include "tools/kit_service/kit_service.h"

using DAvevorizi::LuaUtility;
using testing::ElementsAre;
using testing::Pair;

namespace {

struct LogFiles : testing::Test, TestApp {
    Tools::HttpServer server;
    Engine::World world;
    FakeGame game;
    LogCapture log;

    LogFiles() {
        Java::RegisterDeviceClasses();
        Engine::Settings::Load("settings/host");
        Engine::Settings::Set("logService.innerUpload", Engine::Json::Array{server.Url("")});
        Engine::Settings::Set("logFiles.innerCredential", "inner credential");
        Tools::ServeKit(server);
        game.inner = true;
        WriteLog("log-20260103-1.xlog", 0);
        WriteLog("log-20260103-2.xlog", 0);
        WriteLog("log-20260101-1.xlog", 2);
        WriteLog("log_20260101.xlog", 5);
        WriteOwn("logfile/old.zip", "old");
    }

    void WriteLog(const std::string& name, int daysOld, const std::string& lines = "lines") {
        auto file = WriteOwn("logfile/" + name, lines);
        last_write_time(file, std::filesystem::file_time_type::clock::now() - std::chrono::days(daysOld));
    }

    // The texts in the archive that arrived, by name.
    std::map<std::string, std::string> Send(const std::string& selector) {
        auto before = server.Calls().size();
        LuaUtility::SendLogFile(selector, true);
        for (int i = 0; i < 2000 && server.Calls().size() == before; ++i) {
            world.Step(0.01f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        auto call = server.Calls().back();
        EXPECT_EQ(call.Field("passport"), "inner credential");
        EXPECT_EQ(call.Field("push"), "1");
        std::map<std::string, std::string> logs;
        zip_t* archive = zip_open(storage.Write("sent.zip", call.form[0].value).c_str(), ZIP_RDONLY, nullptr);
        for (int i = 0; i < zip_get_num_entries(archive, 0); ++i) {
            zip_stat_t entry;
            zip_stat_index(archive, i, 0, &entry);
            std::string& text = logs[entry.name];
            text.resize(entry.size);
            zip_file_t* file = zip_fopen_index(archive, i, 0);
            EXPECT_EQ(zip_fread(file, text.data(), text.size()), text.size());
            zip_fclose(file);
        }
        zip_discard(archive);
        return logs;
    }
};

}  // namespace

TEST_F(LogFiles, AreSentByAgeOrDay) {
    EXPECT_EQ(Send("all").size(), 4u);
    EXPECT_THAT(Send("latest_1"),
                ElementsAre(Pair("log-20260103-1.xlog", "lines"), Pair("log-20260103-2.xlog", "lines")));
    EXPECT_EQ(Send("latest_2").size(), 3u);
    EXPECT_TRUE(Send("latest_0").empty());
    EXPECT_THAT(Send("20260101;20260102"), ElementsAre(Pair("log-20260101-1.xlog", "lines")));
    int archives = 0;
    for (const auto& entry :
         std::filesystem::directory_iterator(Engine::Application::PersistentFolder() / "logfile"))
        archives += entry.path().extension() == ".zip";
    EXPECT_EQ(archives, 0);
}

TEST_F(LogFiles, ArriveWithTheNewestLinesThatFit) {
    BKPublic::QLPush::QLUpload::Instance()->LogControlMaxSizeBymobile = 1;
    WriteLog("log-20260101-1.xlog", 2, std::string(1 << 20, 'o') + std::string(1 << 19, 'n'));
    WriteLog("log-20260103-1.xlog", 0, std::string(1 << 18, 'n'));
    auto logs = Send("all");
    EXPECT_EQ(logs.size(), 3u);  // The oldest file has no room.
    EXPECT_EQ(logs["log-20260103-1.xlog"].size(), 1 << 18);
    const std::string& cut = logs["log-20260101-1.xlog"];
    EXPECT_GT(cut.size(), 1 << 19);
    EXPECT_TRUE(cut.ends_with(std::string(1 << 19, 'n')));
}

TEST_F(LogFiles, StayWhenNothingIsAskedOrKnown) {
    LuaUtility::SendLogFile("", true);
    game.inner = false;
    LuaUtility::SendLogFile("all", true);
    EXPECT_EQ(ReadOwn("logfile/old.zip"), "old");
}
