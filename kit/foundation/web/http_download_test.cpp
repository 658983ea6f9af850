#include "kit/foundation/web/http_download.h"

#include <gmock/gmock.h>

#include <thread>

#include "engine/scene/world.h"
#include "tests/support/log_capture.h"
#include "tests/support/temp_folder.h"
#include "tools/http_server/http_server.h"

using namespace BKPublic::WebUtil;
using testing::ElementsAre;

namespace {

struct PubHttpDownloadTest : testing::Test {
    void Queue(std::vector<std::string> paths, const std::string& caller, const std::string& type = "",
               const std::vector<std::string>& names = {}) {
        for (std::string& path : paths) path = server.Url(path);
        PubHttpDownload::DownLoadByQueue(
            paths, [this](std::string name) { notes.push_back(name); },
            [this, caller] { notes.push_back(caller + " done"); },
            [this](std::string name, std::string error) { notes.push_back(name + ": " + error); },
            folder.Path().string(), type, names);
    }
    void AwaitNotes(std::size_t count) {
        while (notes.size() < count) {
            world.Step(0.01f);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        for (int i = 0; i < 3; ++i) world.Step(0.01f);
    }

    Engine::World world;
    Tools::HttpServer server;
    TempFolder folder;
    std::vector<std::string> notes;
    LogCapture log;
};

}  // namespace

TEST_F(PubHttpDownloadTest, ServesAllCallersOneAfterAnother) {
    server.Answer("/", {{.body = "slow", .delay = std::chrono::milliseconds(50)}, {.body = "fast"}});
    Queue({"/a.ini", "/b"}, "first");
    Queue({"/c", "/d"}, "second", "txt", {"named", ""});
    AwaitNotes(5);
    EXPECT_THAT(notes, ElementsAre("a.ini", "b", "named.txt", "d.txt", "second done"));
    EXPECT_THAT(server.Paths(), ElementsAre("/a.ini", "/b", "/c", "/d"));
    EXPECT_EQ(folder.Read("a.ini"), "slow");
    EXPECT_EQ(folder.Read("named.txt"), "fast");
}

TEST_F(PubHttpDownloadTest, KeepsTheOldFileUntilTheNewOneIsWhole) {
    folder.Write("lines.ini", "old");
    server.Answer("/lines.ini",
                  {{.body = "new and cut", .cutAt = 3}, {.status = 500, .body = "sorry"}, {.body = "new"}});
    for (const char* content : {"old", "old", "new"}) {
        notes.clear();
        Queue({"/lines.ini"}, "caller");
        AwaitNotes(2);
        EXPECT_EQ(folder.Read("lines.ini"), content) << notes[0];
        EXPECT_EQ(notes[0] == "lines.ini", content == std::string("new"));
        EXPECT_EQ(notes[1], "caller done");
    }
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder.Path()), {}), 1);
    auto lines = log.Texts();
    EXPECT_THAT(std::vector(lines.end() - 6, lines.end()),
                ElementsAre("开始文件下载", "生成文件路径", folder.Path() / "lines.ini", "检测到重名文件",
                            "下载成功，删除重名文件", "下载成功"));
}

TEST_F(PubHttpDownloadTest, GoesOnAfterACallerFailed) {
    server.Answer("/", "body");
    PubHttpDownload::DownLoadByQueue(
        {server.Url("/a")}, [](std::string) { throw Engine::Error("bad caller"); }, {}, {},
        folder.Path().string());
    Queue({"/b"}, "next");
    AwaitNotes(2);
    EXPECT_THAT(notes, ElementsAre("b", "next done"));
}
