/*
 * Damages installed bundles in three ways, sees which of them each kind of check finds, and then
 * has them replaced from a packaged zip. The stage supplies the folders and both update lists, and
 * the mending routine runs on a scene object while the stage is stepped. Files that weren't named
 * for mending must stay as they are, and the local list must be left so that the next update takes
 * up the mended ones.
 */
#include "frame/update/content_check.h"

#include <gmock/gmock.h>

#include "engine/assets/bundle_writer.h"
#include "frame/packs/aes_fast.h"
#include "frame/packs/bundle_name.h"
#include "frame/update/asset_package_handler.h"
#include "native/device/device_classes.h"
#include "tests/support/make_zip.h"
#include "tests/support/update_stage.h"

using namespace DAvevorizi;
using testing::ElementsAre;
using testing::IsEmpty;

// Only the damaged files come anew from the app's package.
TEST(ContentCheck, FindsDamagedFilesAndMendsThem) {
    UpdateStage stage;
    Java::RegisterDeviceClasses();
    Engine::Settings::Set("packs", Engine::Json::Object{{"key", "a key for this test"}, {"fill", "#"}});
    Engine::BundleWriter writer("cats");
    writer.Add("TextAsset", "names", std::string(5000, 'm'));
    const std::string bundle = AesFast::Encrypt(writer.Write(), BundleKey()), movie = "not a bundle";
    const std::vector<std::pair<std::string, std::string>> files{
        {"cut", bundle}, {"missing", bundle}, {"movie", movie}, {"turned", bundle}, {"whole", bundle}};
    std::string digests = "\n[MD5]\n";
    // Both lists carry these same digests, so each file counts as one that the package brings.
    for (const auto& [name, bytes] : files) digests += name + '=' + Engine::Md5::HexOf(bytes) + '\n';
    stage.WritePackaged("update.ini", stage.Ini("1.0.0", 2, digests));
    stage.WriteOwn("update.ini", stage.Ini("1.0.0", 3, digests));
    MakeZip(stage.package / "assets/r41.zip", files);

    for (const auto& [name, bytes] : files) stage.WriteOwn("abs/" + name, bytes);
    EXPECT_THAT(InstalledFiles().Damaged(ContentCheck::Bytes), IsEmpty());
    std::string turned = bundle;
    // One flipped bit keeps the length, so only a comparison of the bytes can find it.
    turned[3000] ^= 1;
    stage.WriteOwn("abs/cut", bundle.substr(0, 4000));
    stage.WriteOwn("abs/turned", turned);
    std::filesystem::remove(Engine::Application::PersistentFolder() / "abs/missing");
    // `turned` still has its last byte and passes here, and so does `movie`, which is no bundle at
    // all.
    EXPECT_THAT(InstalledFiles().Damaged(ContentCheck::Ends), ElementsAre("cut", "missing"));
    auto damaged = InstalledFiles().Damaged(ContentCheck::Bytes);
    EXPECT_THAT(damaged, ElementsAre("cut", "missing", "turned"));

    // This no longer fits its digest, but it isn't among the names to mend, so it has to survive.
    stage.WriteOwn("abs/whole", "newer");
    AssetPackageHandler packages;
    auto running = Engine::SceneObject::Create("runner").Add<UpdaterHelper>().StartRoutine(
        packages.Mend(damaged, AssetPackageHandler::FromWeb::No, nullptr, nullptr));
    stage.StepUntil([&] { return !running.Running(); });
    EXPECT_TRUE(packages.IsSucceed());
    for (const auto& name : damaged) EXPECT_EQ(stage.Installed(name), bundle) << name;
    EXPECT_EQ(stage.Installed("whole"), "newer");
    EXPECT_EQ(stage.Local().GetResVersion(), 2) << "the next update looks for their patches";
    EXPECT_EQ(stage.Local().GetFileMD5("cut"), "");
    EXPECT_NE(stage.Local().GetFileMD5("whole"), "");
}
