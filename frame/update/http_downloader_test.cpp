/*
 * Downloads from a local HTTP server into the test's storage and checks the error text, the byte
 * counts, the file on disk and the requests that reached the server. Run() polls a downloader as
 * an owner would and copies its counts, because it is gone afterwards. `info` outlives each run,
 * so the next one starts from the time and the file left before.
 */
#include "frame/update/http_downloader.h"

#include <gmock/gmock.h>

#include <thread>

#include "engine/base/crypto.h"
#include "engine/base/text.h"
#include "tests/support/test_app.h"
#include "tools/http_server/http_server.h"

using namespace DAvevorizi;

namespace {

struct HttpDownloaderTest : testing::Test, TestApp {
    // Each number tells its own offset, "0 2 4 6 8 10 13 ...", so a part joined at the wrong place
    // would show.
    HttpDownloaderTest() {
        while (body.size() < 900'000) body += std::to_string(body.size()) + ' ';
        Answer({});
    }
    void Answer(Tools::HttpAnswer answer) {
        answer.headers["Last-Modified"] = modified;
        if (answer.body.empty()) answer.body = body;
        server.Answer("/r41.zip", {answer});
    }
    // The error it ends with.
    std::string Run() {
        HttpDownloader downloader(info);
        downloader.Start();
        while (!downloader.Complete()) std::this_thread::yield();
        come = downloader.CurByteNum();
        total = downloader.TotalSize();
        return downloader.Error();
    }

    std::string body, modified = "Sun, 06 Nov 1994 08:49:37 GMT";
    Tools::HttpServer server;
    std::string path = storage / "r41.zip";
    std::shared_ptr<PackageInfo> info =
        std::make_shared<PackageInfo>("r41.zip", server.Url("/r41.zip"), path, "");
    std::int64_t come = 0, total = 0;
};

}  // namespace

TEST_F(HttpDownloaderTest, SavesAndChecksAFile) {
    info->md5 = Engine::Md5::HexOf(body, Engine::HexCase::Upper);
    EXPECT_EQ(Run(), "");
    EXPECT_TRUE(storage.Read("r41.zip") == body);
    EXPECT_EQ(come, body.size());
    EXPECT_EQ(total, body.size());
    auto kept = PackageInfo::Load(storage / "PackageInfo.txt");
    EXPECT_EQ(kept->lastModified, info->lastModified);
    EXPECT_TRUE(storage.Read("PackageInfo.txt").starts_with(R"({"name":"r41.zip","address":"http://127)"));

    // The file's digest is written in upper case, so this one can't match; without a time the file
    // is fetched anew rather than continued.
    info->md5 = Engine::ToLower(info->md5);
    info->lastModified = "";
    EXPECT_EQ(Run(), "Downloaded file not match source file in server.");
}

TEST_F(HttpDownloaderTest, GoesOnWithWhatAnEarlierRunLeft) {
    Answer({.cutAt = 500'000});
    EXPECT_NE(Run(), "");
    EXPECT_EQ(storage.Read("r41.zip").size(), 500'000);
    info = PackageInfo::Load(storage / "PackageInfo.txt");

    Answer({});
    EXPECT_EQ(Run(), "");
    EXPECT_TRUE(storage.Read("r41.zip") == body);
    EXPECT_EQ(total, body.size());
    EXPECT_EQ(server.Calls().back().Header("range"), "bytes=500000-");
    auto calls = server.Calls().size();
    EXPECT_EQ(Run(), "");  // It is whole now.
    // Only the probe went out, since without an MD5 the matching length is enough.
    EXPECT_EQ(server.Calls().size(), calls + 1);

    storage.Write("r41.zip", "part");
    // The range is ignored and everything comes, so the four bytes on disk must go.
    Answer({.acceptRanges = false});
    EXPECT_EQ(Run(), "");
    EXPECT_TRUE(storage.Read("r41.zip") == body);

    storage.Write("r41.zip", "part");
    // Another time on the server means another file, so no range is asked for.
    modified = "Mon, 07 Nov 1994 08:49:37 GMT";
    Answer({.announceLength = false});
    EXPECT_EQ(Run(), "");
    EXPECT_TRUE(storage.Read("r41.zip") == body);
    EXPECT_EQ(server.Calls().back().Header("range"), "");
    EXPECT_EQ(total, -1);
}

TEST_F(HttpDownloaderTest, TellsWhatWentWrong) {
    Answer({.status = 404});
    EXPECT_EQ(Run(), "the server answered 404");
    info->path = storage.Write("file", "") / "not a folder";
    Answer({});
    EXPECT_NE(Run(), "");
    info->address = "";
    EXPECT_EQ(Run(), "PackageInfo Error: address reference null or empty.");
    // The address is still empty, so this also shows that the name is checked first.
    info->name = "";
    EXPECT_EQ(Run(), "PackageInfo Error: package name reference null or empty.");
}

TEST_F(HttpDownloaderTest, IsGivenUpWithoutWaiting) {
    // The wait for a call below makes sure that a request is open when Dispose() cuts in.
    Answer({.pause = std::chrono::seconds(20)});
    HttpDownloader downloader(info);
    downloader.Start();
    while (server.Calls().empty()) std::this_thread::yield();
    downloader.Dispose();
    while (!downloader.Complete()) std::this_thread::yield();
}
