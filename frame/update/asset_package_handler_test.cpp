/*
 * Drives the handler from package to installed files, with test folders for the device's storage
 * and local servers for the web. The fixture starts a routine, steps until it has ended and
 * returns the handler's result flag. Within a test the handler, the files and the settings live
 * on, so later steps build on earlier ones and can't be reordered freely.
 */
#include "frame/update/asset_package_handler.h"

#include <gmock/gmock.h>

#include "frame/update/coming_update.h"
#include "native/device/device_classes.h"
#include "tests/support/make_zip.h"
#include "tests/support/update_stage.h"

using namespace DAvevorizi;
using testing::Contains;
using testing::IsEmpty;
using testing::Pair;

namespace {

struct AssetPackageHandlerTest : testing::Test, UpdateStage {
    AssetPackageHandlerTest() {
        Java::RegisterDeviceClasses();
        // The build number comes back in the names below, as in "downloads/57" and
        // "main.57.com.brasko.r41.obb".
        Engine::Settings::Set("app.versionCode", 57);
    }

    bool Run(Engine::Routine routine) {
        auto running = runner.StartRoutine(std::move(routine));
        StepUntil([&] { return !running.Running(); });
        // Says something only of routines that pass through the handler's own Run. DropLeftovers
        // doesn't, so its test ignores the result.
        return packages.IsSucceed();
    }
    bool InstallMini() { return Run(packages.HandleMiniPackage()); }
    bool Install() {
        received.clear();
        return Run(packages.Handle([this](int come, int total) { received.emplace_back(come, total); },
                                   [this](float part) { unpacked = part; }));
    }
    std::string Zip(const std::string& name, const std::string& content) const {
        // Install makes this update.ini the list in use once the package is unpacked.
        return MakeZip(package / name, {{"lua", content}, {"update.ini", Ini("1.1.0", 4)}});
    }

    Engine::Component& runner = Engine::SceneObject::Create("runner").Add<UpdaterHelper>();
    AssetPackageHandler packages;
    std::vector<std::pair<int, int>> received;
    // Lies below the range of 0 to 1, so that a single report is enough to show.
    float unpacked = -1;
};

}  // namespace

TEST_F(AssetPackageHandlerTest, InstallsWhatTheAppPackageHolds) {
    std::filesystem::create_directories(package / "assets");
    // There is no small package yet. That is a failure, but not to be mistaken for a full disk.
    EXPECT_FALSE(InstallMini());
    EXPECT_FALSE(packages.NoRoom());
    EXPECT_THAT(log.Texts(Engine::LogKind::Error),
                Contains(testing::StartsWith("Decompress mini package failed. ")));
    MakeZip(package / "assets/r41mini.zip", {{"launch", "panel"}});
    WriteOwn("abs", "a file in the folder's place");
    EXPECT_TRUE(InstallMini());
    EXPECT_EQ(Installed("launch"), "panel");

    Zip("assets/r41.zip", "scripts");
    // Stands in neither package, so the full installation has to remove it.
    WriteOwn("abs/dropped", "by the newer game");
    EXPECT_TRUE(Install());
    // "launch" comes from the small package and must outlive the clearing of older files.
    // "dropped" adds nothing to the text, because it is gone.
    EXPECT_EQ(Installed("launch") + Installed("lua") + Installed("dropped"), "panelscripts");
    EXPECT_EQ(ReadOwn("update.ini"), Ini("1.1.0", 4));
    EXPECT_GE(unpacked, 0);
    EXPECT_THAT(server.Calls(), IsEmpty());

    package.Write("assets/r41.zip", "damaged");
    EXPECT_FALSE(Install());
    // The unpacking throws before anything older is dropped, so the earlier file is still there.
    EXPECT_EQ(Installed("lua"), "scripts");
}

TEST_F(AssetPackageHandlerTest, FreesWhatOlderAppsLeft) {
    for (const char* file :
         {"Temp/r41.zip", "Temp/r41.zip.new", "downloads/56/package", "downloads/57/package"})
        WriteOwn(file, "large");
    Run(AssetPackageHandler::DropLeftovers());
    EXPECT_EQ(ReadOwn("downloads/57/package"), "large") << "repairs take it";
    for (const char* left : {"Temp", "downloads/56"})
        EXPECT_FALSE(exists(Engine::Application::PersistentFolder() / left)) << left;
}

TEST_F(AssetPackageHandlerTest, LetsAnUpdateMendWhatAKilledInstallationMixed) {
    WriteOwn("update.ini", Ini("1.0.0", 7, "\n[MD5]\nlua=of the seventh patch"));
    // There is no "coming.ini" beside it, so this update isn't on its way to its place yet and may
    // be given up.
    WriteOwn("coming/lua", "half of the eighth patch");
    MakeZip(package / "assets/r41mini.zip", {{"launch", "older than the patch"}});
    EXPECT_TRUE(InstallMini());
    EXPECT_FALSE(exists(ComingUpdate::PlaceOf("lua")));
    // The patch level went from 7 to 0 and the digest is gone, so nothing in the list vouches for
    // the mixed files.
    EXPECT_EQ(ReadOwn("update.ini"), Ini("1.0.0", 0));
}

TEST_F(AssetPackageHandlerTest, TakesTheExpansionFileOrDownloadsIt) {
    const std::string name = "main.57.com.brasko.r41.obb";
    Engine::Settings::Set("device.network", "none");
    EXPECT_FALSE(Install());
    // Being without a network is no error, so the log stays empty.
    EXPECT_THAT(log.Texts(Engine::LogKind::Error), IsEmpty());

    Engine::Settings::Set("device.network", "local");
    // There is a network now, but no server has an update file yet.
    EXPECT_FALSE(Install());
    EXPECT_THAT(log.Texts(), Contains(testing::StartsWith("Download remote ini error: ")));

    std::string bytes = package.Read(std::filesystem::path(Zip("full.zip", "downloaded")).filename());
    server.Answer("/update.ini", Ini("1.0.0", 3,
                                     "ObbUrl=http://packs.example/obb\nObbMd5=" +
                                         Engine::Md5::HexOf(bytes, Engine::HexCase::Upper)));
    // The update file arrives and names the package's address, but the package itself can't be had
    // there.
    EXPECT_FALSE(Install());
    EXPECT_THAT(log.Texts(), Contains(testing::StartsWith("downloader.Error !")));

    Tools::HttpServer byNumber;
    byNumber.Answer("/obb/" + name, bytes);
    Lead("10.0.0.7:80", byNumber);
    // Nothing is led to the first number, so the download has to get past it to the second.
    SetFallback("brandDownload", 3, {"10.0.0.8", "10.0.0.7"});
    EXPECT_TRUE(Install());
    EXPECT_EQ(Installed("lua"), "downloaded");
    // The first report comes before a byte has arrived and before the size is known.
    EXPECT_THAT(received, Contains(Pair(0, 0)));
    byNumber.Answer("/obb/" + name, bytes + "changed on the way");
    // The digest announced is that of the shorter bytes, so what arrives now is refused.
    EXPECT_FALSE(Install());

    Zip("expansion", "expanded");
    std::filesystem::create_directories(storage / "Android/obb/com.brasko.r41");
    std::filesystem::copy(package / "expansion", storage / ("Android/obb/com.brasko.r41/" + name));
    // Without a network only the expansion file can be the source.
    Engine::Settings::Set("device.network", "none");
    EXPECT_TRUE(Install());
    EXPECT_EQ(Installed("lua"), "expanded");
}

TEST_F(AssetPackageHandlerTest, GoesOnWhereTheLineBroke) {
    const std::string bytes = package.Read(Engine::Path(Zip("full.zip", "downloaded")).filename());
    server.Answer("/update.ini", Ini("1.0.0", 3,
                                     "ObbUrl=http://packs.example/obb\nObbMd5=" +
                                         Engine::Md5::HexOf(bytes, Engine::HexCase::Upper)));
    Lead("packs.example:80", server);
    // Just over a third, so that two parts fall short and the third reaches the end: 300 bytes
    // come as 101, 101 and 98.
    const std::size_t part = bytes.size() / 3 + 1;
    const Tools::HttpAnswer cut{
        .body = bytes, .headers = {{"Last-Modified", "Sun, 06 Nov 1994 08:49:37 GMT"}}, .cutAt = part};
    const std::string path = "/obb/main.57.com.brasko.r41.obb";
    // The first round brings one part and the second nothing, which ends the attempt.
    server.Answer(path, {cut, {.status = 503}});
    EXPECT_FALSE(Install());
    EXPECT_EQ(ReadOwn("downloads/57/main.57.com.brasko.r41.obb").size(), part);
    server.Answer(path, {cut});
    EXPECT_TRUE(Install());
    EXPECT_EQ(Installed("lua"), "downloaded");
    // The last request starts after two parts, one from the failed installation and one from this
    // one, so nothing was fetched twice.
    EXPECT_EQ(server.Calls().back().Header("range"), "bytes=" + std::to_string(2 * part) + '-');

    server.Answer(path, bytes + "changed on the way");
    // Without this the record and the bytes of the earlier download would still be there to go on
    // from.
    std::filesystem::remove_all(Engine::Application::PersistentFolder() / "downloads");
    const auto before = server.Calls().size();
    EXPECT_FALSE(Install());
    EXPECT_EQ(server.Calls().size(), before + 2) << "the update file, and once what came whole";
}
