/*
 * Runs the mender in a staged game with one real bundle, damages that bundle on disk, and waits
 * for what the player is told. The fixture installs the bundle and starts the mender; each test
 * then writes the update lists, and so chooses whether the package, the patch server or neither
 * can supply the file. The lists have to be in place before the damage is met, because the mender
 * reads them as soon as the stage steps on.
 */
#include "frame/update/content_mender.h"

#include <gmock/gmock.h>

#include "frame/update/ab_repairer.h"
#include "frame/update/content_check.h"
#include "native/device/device_classes.h"
#include "tests/support/installed_bundles.h"
#include "tests/support/make_zip.h"
#include "tests/support/update_stage.h"

using namespace DAvevorizi;

namespace {

struct ContentMenderTest : testing::Test, UpdateStage {
    ContentMenderTest() {
        Java::RegisterDeviceClasses();
        Engine::Settings::Set("packs", Engine::Json::Object{{"key", "a key for this test"}, {"fill", "#"}});
        InstallManifest({});
        InstallBundle("cats", {{"TextAsset", "names", std::string(5000, 'm')}});
        // The update lists and the `abs` folder know the bundle by this hashed name, while a load
        // asks for `cats`.
        file = HashedBundleName("cats");
        whole = Installed(file);
        packs->InitManifest();
        ContentMender::tellPlayer = [this](bool mended) { told = mended; };
        auto& object = Engine::SceneObject::Create("Repairs");
        object.Add<ABRepairer>();
        // Without Begin the doubts would only pile up, and `told` would stay empty.
        object.Add<ContentMender>().Begin();
        world.Step(0.02f);
    }
    // The delegate is static and its lambda points into this fixture, so it must not outlive it.
    ~ContentMenderTest() override { ContentMender::tellPlayer = nullptr; }

    // A list that claims the given bytes for the file. Made from `whole` it fits the sound bundle;
    // made from other text it stands for a different build of it.
    std::string Digests(const std::string& bytes) const {
        return "[MD5]\n" + file + "=" + Engine::Md5::HexOf(bytes);
    }
    bool Opens() const { return static_cast<bool>(packs->LoadTextAsset("cats", "names")); }
    // The failed load is what raises the doubt. `dogs` is doubted as well, but drops out when the
    // files are compared, so `told` depends on `cats` alone.
    void OpenDamaged() {
        WriteOwn("abs/" + file, whole.substr(0, 4000));
        EXPECT_FALSE(Opens());
        EXPECT_FALSE(packs->LoadTextAsset("dogs", "names")) << "which never was there, and is no damage";
        StepUntil([&] { return told.has_value(); });
    }

    std::shared_ptr<ResourceMgr> packs = ResourceMgr::Instance();
    std::string file, whole;
    std::optional<bool> told;
};

}  // namespace

TEST_F(ContentMenderTest, InstallsWhatThePackageBrings) {
    WritePackaged("update.ini", Ini("1.0.0", 2, Digests(whole)));
    WriteOwn("update.ini", Ini("1.0.0", 3, Digests(whole)));
    MakeZip(package / "assets/r41.zip", {{file, whole}});
    OpenDamaged();
    EXPECT_EQ(told, true);
    EXPECT_TRUE(Opens());
}

TEST_F(ContentMenderTest, FindsWrongBytesThatCanBeRead) {
    // `zoo` is listed and packaged but was never installed, so there are two files to mend, and
    // both must share one message.
    WritePackaged("update.ini", Ini("1.0.0", 2, Digests(whole) + "\nzoo=" + Engine::Md5::HexOf("zoo")));
    MakeZip(package / "assets/r41.zip", {{file, whole}, {"zoo", "zoo"}});
    std::string wrong = whole;
    // The length stays and the bundle still opens, so no load raises a doubt, and only CompareAll
    // can find the change.
    wrong[4000] = 'n';
    WriteOwn("abs/" + file, wrong);
    EXPECT_TRUE(Opens());
    ContentMender::Instance()->CompareAll();
    StepUntil([&] { return told.has_value(); });
    EXPECT_EQ(told, true);
    EXPECT_EQ(Installed(file), whole);
    EXPECT_THAT(log.Texts(), testing::Contains("damaged content is mended: " + file + " zoo"))
        << "each would open a dialog";
}

TEST_F(ContentMenderTest, FetchesWhatAPatchBrought) {
    // The package lists other bytes than the installed ones, so it can't help and the file has to
    // come from the patch.
    WritePackaged("update.ini", Ini("1.0.0", 2, Digests("older")));
    WriteOwn("update.ini", Ini("1.0.0", 3, Digests(whole)));
    AnswerPatch({{file, whole}});
    UpdaterHelper::rootPatchUrl = patchUrl;
    UpdaterHelper::patchIni = std::make_shared<BKUpdateIni>();
    UpdaterHelper::patchIni->LoadText(Digests(whole));
    OpenDamaged();
    EXPECT_EQ(told, true);
    EXPECT_TRUE(Opens());
}

TEST_F(ContentMenderTest, OpensWhatComesAfterThePlayerWasTold) {
    WritePackaged("update.ini", Ini("1.0.0", 2, Digests("older")));
    WriteOwn("update.ini", Ini("1.0.0", 3, Digests(whole)));
    // Five refusals keep the download from ending within the mender's patience, so the player is
    // first told false. The sixth answer brings the file later, and the mender must take it up
    // without a new doubt.
    std::vector<Tools::HttpAnswer> answers(5, {.status = 503});
    answers.push_back({.body = whole});
    server.Answer("/p/" + file, answers);
    UpdaterHelper::rootPatchUrl = patchUrl;
    UpdaterHelper::patchIni = std::make_shared<BKUpdateIni>();
    UpdaterHelper::patchIni->LoadText(PatchList({{file, whole}}));
    OpenDamaged();
    EXPECT_EQ(told, false);
    StepUntil([&] { return told == true; });
    EXPECT_TRUE(Opens());
    EXPECT_EQ(Local().GetFileMD5(file), UpdaterHelper::patchIni->GetFileMD5(file))
        << "or it would come again";
}

// The next start then finds the file without a digest, and gets it.
TEST_F(ContentMenderTest, LeavesTheRestToTheNextStart) {
    // The package has a different build and this test gives no patch list, so there is nothing to
    // wait for.
    WritePackaged("update.ini", Ini("1.0.0", 2, Digests("older")));
    WriteOwn("update.ini", Ini("1.0.0", 3, Digests(whole)));
    OpenDamaged();
    EXPECT_EQ(told, false);
    EXPECT_THAT(InstalledFiles().Damaged(ContentCheck::Ends), testing::ElementsAre(file));
    // The version went back from 3 to 2, so the next update looks at these files again.
    EXPECT_EQ(Local().GetResVersion(), 2);
}
