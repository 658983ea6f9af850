#include "frame/update/update_ini.h"

#include <gmock/gmock.h>

#include "frame/update/app_version.h"
#include "tests/support/update_stage.h"

using namespace DAvevorizi;

namespace {

struct UpdateIniTest : testing::Test, UpdateStage {};

}  // namespace

TEST_F(UpdateIniTest, ChangesOneValueOfTheDevicesCopy) {
    std::string path = WriteOwn("abs/file", "abc");
    WriteOwn("update.ini", "[Setting]\nAppVersion = \"1.2\" \nShenheVersion= 1.2\n[MD5]\nother=ab\n");
    EXPECT_EQ(BKUpdateIni::UpdateFileMD5("file", path), "900150983CD24FB0D6963F7D28E17F72");
    BKUpdateIni::UpdateResVer(7);
    EXPECT_EQ(ReadOwn("update.ini"),
              "[Setting]\nAppVersion= \"1.2\" \nShenheVersion= 1.2\nPatchVersion=7\n\n"
              "[MD5]\nother=ab\nfile=900150983CD24FB0D6963F7D28E17F72\n\n");
    BKUpdateIni ini = BKUpdateIni::LocalUpdateIni();
    EXPECT_EQ(ini.GetBundleVersion(), "1.2");
    EXPECT_EQ(ini.GetReviewVersion(), " 1.2");
    EXPECT_EQ(ini.GetFileMD5("other"), "AB");
    EXPECT_EQ(ini.GetFileMD5("unknown"), "");
    EXPECT_THROW(BKUpdateIni::UpdateFileMD5("gone", path + "x"), Engine::Error);
}

// It is read while the author uploads it.
TEST_F(UpdateIniTest, TellsHalfOfAPatchList) {
    const std::string whole = PatchList({{"a", "cat"}, {"b", "dog"}, {"c", "mouse"}});
    for (std::size_t length = 0; length < whole.size(); ++length) {
        BKUpdateIni list;
        list.LoadText(whole.substr(0, length));
        EXPECT_EQ(list.IsWholePatchList(), length == whole.size() - 1) << length;
    }
}

TEST_F(UpdateIniTest, VersionsComeFromTheLastFileRead) {
    VersionManager versions;
    EXPECT_EQ(versions.AppVersion(), "0.0.1");
    WriteOwn("update.ini", Ini("1.0.5", 3, "[MD5]\nfile=ab"));
    WritePackaged("update.ini", Ini("1.0.6", 0, "CommonVersion=4"));
    versions.LoadLocalVersion();
    EXPECT_EQ(versions.AppVersion(), "1.0.5");
    EXPECT_EQ(versions.PatchVersion(), 3);
    auto& runner = Engine::SceneObject::Create("runner").Add<UpdaterHelper>();
    runner.StartRoutine(versions.LoadEngineVersion());
    EXPECT_EQ(versions.AppVersion(), "1.0.6");
    EXPECT_EQ(versions.PatchVersion(), 0);
    EXPECT_EQ(versions.CommonVersion(), 4);
    EXPECT_EQ(versions.Ini()->GetFileMD5("file"), "AB");
    EXPECT_FALSE(versions.IsReviewVersion());
    versions.SetReviewVersion("1.0.6");
    EXPECT_TRUE(versions.IsReviewVersion());

    runner.StartRoutine(versions.MoveEngineIniToLocal());
    EXPECT_EQ(ReadOwn("update.ini"), package.Read("assets/update.ini"));
    std::filesystem::remove(package / "assets/update.ini");
    runner.StartRoutine(versions.MoveEngineIniToLocal());
    EXPECT_EQ(Local().GetBundleVersion(), "1.0.6");
}

TEST_F(UpdateIniTest, OrdersAppVersionsByTheirNumbers) {
    const char* rising[] = {"1.0", "1.0.0", "1.0.0.5", "1.0.1", "1.2", "1.10.0"};
    for (std::size_t i = 1; i < std::size(rising); ++i) {
        EXPECT_TRUE(CompareAppVersions(rising[i - 1], rising[i]) < 0) << rising[i];
        EXPECT_TRUE(CompareAppVersions(rising[i], rising[i]) == 0);
    }
    for (const char* wrong : {"", "1", "1.x", "1.-2", "1.2.3.4.5"})
        EXPECT_TRUE(CompareAppVersions(wrong, "0.0") < 0) << wrong;
}
