#include "kit/foundation/log/ql_push.h"

#include <gmock/gmock.h>

#include <thread>

#include "engine/base/json.h"
#include "engine/scene/world.h"
#include "kit/foundation/log/ql_upload.h"
#include "native/device/device_classes.h"
#include "tests/support/fake_game.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_app.h"
#include "tools/kit_service/kit_service.h"

using namespace BKPublic::QLPush;
using Engine::Json;
using Engine::Settings;
using testing::ElementsAre;

namespace {

struct LogService : testing::Test, TestApp {
    Tools::HttpServer server;
    Engine::World world;
    FakeGame game;
    LogCapture log;
    std::vector<std::string> results;  // "true 5"

    LogService() {
        Java::RegisterDeviceClasses();
        Settings::Set("logService", Json::Object{{"push", server.Url("")},
                                                 {"upload", Json::Array{server.Url("")}},
                                                 {"token", "outer token"},
                                                 {"innerToken", "inner token"}});
        Settings::Set("accountCentre.deviceKey", "8 bytes.");
        Settings::Set("net.hosts", Json::Object{{"127.0.0.1:38700", server.Address()}});
        Tools::ServeKit(server);
        QLUpload::Instance()->OnSendResult = [this](bool success, int mark) {
            results.push_back((success ? "true " : "false ") + std::to_string(mark));
        };
    }

    void Await(std::size_t count) {
        for (int i = 0; i < 5000 && results.size() < count; ++i) {
            world.Step(0.01f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    }
    void Upload(const std::vector<std::string>& paths, int mark, const CustomInfo& custom = {}) {
        QLUpload::Instance()->Send2QLFiles("pass", paths, "LogFile", 1, 15, "guid 1", custom, mark);
    }
    void UploadTo(const std::vector<std::string>& places) {
        Json::Array urls;
        for (const auto& place : places) urls.push_back(server.Url(place));
        Settings::Set("logService.upload", urls);
    }
};

TEST_F(LogService, LearnsOfAnErrorWithWhatTheGameTells) {
    Settings::Set("device", *Json::Parse(R"({"model": "B10", "name": "Mimi's"})"));
    auto push = [&](int pushID, const CustomInfo& custom) {
        QLPush::Instance()->Send2QL(
            "pass", "can't \"load\"", "desc", 4, 0, -1, pushID,
            [&](bool success, const std::string& text) {
                results.push_back((success ? "true " : "false ") + text);
            },
            custom);
        Await(results.size() + 1);
        return server.Calls().back();
    };
    auto call = push(-1, {{"code", "other gate"}, {"uname", "Tom"}, {"error_desc", "ignored"}});
    EXPECT_THAT(server.Paths(), ElementsAre("/GetOnLineList", "/api/game/logpush"));
    EXPECT_EQ(
        call.Field("json"),
        R"([{"error_level":"0","upload_platform":"2","upload_system":"Android:10.0.0","device":"B10;Mimi's",)"
        R"("operators":"未知运营商","net_type":"未知网络","upload_name":"r41 upload","error_desc":"desc",)"
        R"("error_type":"4","error_detail":"cant load","uid":"7","uname":"Tom","server_id":"3",)"
        R"("server_name":"First","app_version":"1.2.3","schema_version":"45"}])");
    EXPECT_EQ(call.form.size(), 3u);
    EXPECT_EQ(call.Field("code"), "other gate");

    server.Answer("/api/game/logpush", {{.status = 500}});
    EXPECT_EQ(push(9, {}).Field("push_id"), "9");
    EXPECT_EQ(results[0], R"(true {"code":1})");
    EXPECT_TRUE(results[1].starts_with("false "));
}

TEST_F(LogService, TakesTheBeginningOfWhatIsTooMuchForAPhone) {
    std::string some(3 << 19, 'x');
    for (std::string name : {"logs/c d.xlog", "logs/b.xlog", "logs/deep/a.xlog"}) storage.Write(name, some);
    QLUpload::Instance()->OpenLogControl = true;
    Upload({storage / "logs/deep", storage / "logs/c d.xlog", storage / "none", storage / "logs/b.xlog"}, 5,
           {{"server", "Second"}});
    Await(1);
    EXPECT_THAT(results, ElementsAre("true 5"));

    auto form = server.Calls().back().form;
    EXPECT_EQ(form[0].name + ' ' + form[0].fileName, "files a.xlog");
    EXPECT_EQ(form[1].name + ' ' + form[1].fileName, "files1 c d.xlog");
    EXPECT_EQ(form[0].value.size() + form[1].value.size(), 2u << 20);
    std::vector<std::string> fields;
    for (std::size_t i = 2; i < form.size(); ++i)
        if (form[i].name != "key" && form[i].name != "url")
            fields.push_back(form[i].name + '=' + form[i].value);
    EXPECT_THAT(fields, ElementsAre("code=r41", "passport=pass", "uid=7", "script_version=45",
                                    "engine_version=1.2.3", "platform=2", "server=Second", "net_segment=外网",
                                    "user_name=Mimi", "role_name=Mimi", "device_id=device 1",
                                    "descrip=LogFile", "push=1", "guid=guid 1"));

    // Only the file that went whole may be deleted.
    EXPECT_FALSE(exists(storage / "logs/deep/a.xlog"));
    EXPECT_TRUE(exists(storage / "logs/c d.xlog"));
    EXPECT_TRUE(exists(storage / "logs/b.xlog"));
}

TEST_F(LogService, IsTriedAtEachAddressUntilOneTakesTheFiles) {
    storage.Write("log.zip", "zip");
    server.Answer("/html/", "<html>");
    server.Answer("/refuses/", R"({"code": 0})");
    server.Answer("/takes/", R"({"code": "1"})");
    UploadTo({"/html", "/refuses", "/none", "/takes"});
    Upload({storage / "log.zip"}, 1);
    std::filesystem::remove(storage / "log.zip");
    Await(1);
    storage.Write("log.zip", "zip");
    UploadTo({"/html", "/none"});
    Upload({storage / "log.zip"}, 2);
    Await(2);
    EXPECT_THAT(results, ElementsAre("true 1", "false 2"));
    std::vector<std::string> paths = server.Paths();
    for (auto& path : paths) path = path.substr(0, path.find('/', 1));
    EXPECT_THAT(paths, ElementsAre("/html", "/refuses", "/none", "/takes", "/html", "/none"));
}

TEST_F(LogService, TakesTwoUploadsAtOnceWhereItsFirstAddressFails) {
    storage.Write("log.zip", "zip");
    server.Answer("/takes/", R"({"code": 1})");
    UploadTo({"/none", "/takes"});
    Upload({storage / "log.zip"}, 1);
    Upload({storage / "log.zip"}, 2);
    Await(2);
    EXPECT_THAT(results, testing::UnorderedElementsAre("true 1", "true 2"));
}

TEST_F(LogService, HearsNothingOfAFileThatCannotBeRead) {
    storage.Write("log.zip", "zip");
    server.Answer("/slow/", {{.body = R"({"code": 1})", .delay = std::chrono::milliseconds(50)}});
    UploadTo({"/slow"});
    Upload({storage / "log.zip"}, 1);
    std::filesystem::create_directory(storage / "logs");
    std::filesystem::create_symlink("/proc/self/mem", storage / "logs/log.zip");
    Upload({storage / "logs"}, 2);
    Await(2);
    EXPECT_THAT(results, ElementsAre("false 2", "true 1"));
}

}  // namespace
