#include <gmock/gmock.h>

#include "kit/foundation/files/android_stream.h"
#include "kit/foundation/files/file_system_manager.h"
#include "kit/foundation/files/native_file_system.h"
#include "native/device/device_classes.h"
#include "tests/support/log_capture.h"
#include "tests/support/test_app.h"

using namespace BKPublic;
using enum ReadMode;
using testing::ElementsAre;

namespace {

struct FileSystemTest : testing::Test {
    TestApp app;
    std::shared_ptr<IFileSystem> files = FileSystemManager::Instance()->fileLoader;
};

}  // namespace

TEST_F(FileSystemTest, ReadsTheAppsOwnFilesBeforePackagedOnes) {
    app.WriteOwn("a/both", "own");
    app.WritePackaged("a/both", "packaged");
    app.WritePackaged("a/packaged", "\xEF\xBB\xBFtext");
    EXPECT_EQ(files->ReadAllText("a/both", CheckALL), "own");
    EXPECT_EQ(files->ReadAllText("/a/both", OnlyStreamingAssetsPath), "packaged");
    EXPECT_EQ(files->ReadAllText("a/packaged", CheckALL), "text");
    EXPECT_EQ(files->OpenRead("a/packaged", CheckALL)->Length(), 7);
    EXPECT_EQ(files->ReadAllBytes("a/packaged", OnlyPersistentDataPath), std::nullopt);
    EXPECT_THROW(files->ReadAllBytes("a/none", CheckALL), Engine::Error);
    EXPECT_FALSE(files->FileExists("", CheckALL));
    EXPECT_TRUE(files->DirectoryExists("", CheckALL));
    EXPECT_EQ(NativeFileSystem().ReadAllBytes("a/none", CheckALL), std::nullopt);
}

TEST_F(FileSystemTest, ChangesOnlyTheAppsOwnFiles) {
    app.WritePackaged("packaged", "1");
    files->WriteAllText("sub/a", "long text");
    files->CreateFile("sub/a");
    files->AppendFile("sub/a", "1");
    files->AppendFile("sub/a", "2");
    files->Copy("sub/a", "b");
    EXPECT_EQ(app.ReadOwn("b"), "1\n2\n");
    EXPECT_THROW(files->Copy("sub/a", "b"), std::exception);
    files->WriteFile("c", *files->OpenRead("b", CheckALL));
    EXPECT_EQ(app.ReadOwn("c"), "1\n2\n");
    files->DeleteFile("b");
    files->DeleteFile("packaged");
    EXPECT_FALSE(files->FileExists("b", CheckALL));
    EXPECT_TRUE(files->FileExists("packaged", CheckALL));
    EXPECT_THROW(files->DeleteDirectory("sub", false), std::exception);
    files->DeleteDirectory("sub", true);
    EXPECT_FALSE(files->DirectoryExists("sub", CheckALL));
    EXPECT_THROW(files->WriteAllText("../x", ""), Engine::ArgumentError);
}

TEST_F(FileSystemTest, ListsWhatLiesDirectlyInAFolder) {
    for (const char* name : {"d/b.ini", "d/a.ini2", "d/c.txt", "d/sub/x"}) app.WriteOwn(name, "");
    app.WritePackaged("d/packaged", "");
    app.WritePackaged("d/more/x", "");
    EXPECT_THAT(files->GetFiles("d", CheckALL), ElementsAre("d/a.ini2", "d/b.ini", "d/c.txt"));
    EXPECT_THAT(files->GetFiles("d", "*.ini", CheckALL), ElementsAre("d/a.ini2", "d/b.ini"));
    EXPECT_THAT(files->GetFiles("d", OnlyStreamingAssetsPath), ElementsAre("d/packaged"));
    EXPECT_THAT(files->GetFiles("none", OnlyPersistentDataPath), ElementsAre());
    EXPECT_THAT(files->GetDirectories("d", CheckALL), ElementsAre("d/sub"));
    EXPECT_THAT(files->GetDirectories("d", OnlyStreamingAssetsPath), ElementsAre());
    EXPECT_THROW(files->GetDirectories("none", CheckALL), std::exception);
    EXPECT_THAT(NativeFileSystem().GetDirectories("d", OnlyStreamingAssetsPath), ElementsAre("d/more"));
}

TEST_F(FileSystemTest, StreamsPackagedFiles) {
    Java::RegisterDeviceClasses();
    app.WritePackaged("video.mp4", "0123456789");
    AndroidStream stream(Engine::Application::PackagedLocation() + "/video.mp4");
    char bytes[4];
    stream.Seek(-3, Engine::SeekFrom::End);
    EXPECT_EQ(stream.Read(bytes), 3u);
    EXPECT_EQ(std::string_view(bytes, 3), "789");
    EXPECT_EQ(stream.Position(), stream.Length());
    stream.Close();
    stream.Close();

    LogCapture log;
    EXPECT_FALSE(AndroidStream::IsAssetExist("none"));
    EXPECT_THROW(AndroidStream("none"), Engine::Error);
    EXPECT_THAT(log.Texts(), ElementsAre("file not exist none"));
}
