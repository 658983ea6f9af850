#include <gmock/gmock.h>
#include <zip.h>

#include "engine/assets/bundle.h"
#include "engine/assets/bundle_manifest.h"
#include "engine/assets/text_asset.h"
#include "engine/scene/template.h"
#include "frame/packs/aes_fast.h"
#include "frame/packs/bundle_name.h"
#include "kit/foundation/files/ini_file.h"
#include "tests/support/temp_folder.h"
#include "tools/pack/build_content.h"
#include "tools/pack/make_patch.h"

using namespace Engine;
using DAvevorizi::HashedBundleName;
using testing::ElementsAre;
using testing::UnorderedElementsAre;

namespace {

class Pack : public testing::Test {
protected:
    Pack() {
        Settings::Set("packs.key", "abcdefghijklmnopqrstuvwxy");
        Settings::Set("packs.fill", "#");
        folder.Write("content/version.ini", "[Setting]\nAppVersion=1.0.0\nPatchVersion=1\n");
        folder.Write("content/mini.txt", "Launch\n");
        folder.Write("content/bundles/Launch/Panel.Template.json",
                     R"({"name": "Panel", "tag": "common@cat"})");
        folder.Write("content/bundles/Common/cat.png", "a picture");
        folder.Write("content/bundles/Common/cat.png.json", R"({"border": [1, 2, 3, 4]})");
        folder.Write("content/bundles/Editor/Level/first.txt", "a level");
        folder.Write("content/bundles/lua/Logic/Main.lua", "return 1");
        folder.Write("content/resources/Tip/Tip.Template.json", R"({"name": "Tip"})");
        folder.Write("content/kit/com.brasko.baseui/words.txt", "purr");
        folder.Write("content/packaged/copy_res/ini/tg.id", "77");
    }
    ~Pack() override { Settings::Clear(); }

    std::shared_ptr<Bundle> Open(const std::string& out, const std::string& bundle) {
        std::string stored = folder.Read(out + "/abs/" + HashedBundleName(bundle));
        return Bundle::FromMemory(DAvevorizi::AesFast::Decrypt(stored, DAvevorizi::BundleKey()));
    }
    std::vector<std::string> NamesIn(const std::string& archive) {
        std::vector<std::string> names;
        zip_t* zip = zip_open((folder / archive).c_str(), ZIP_RDONLY, nullptr);
        for (zip_int64_t i = 0; i < zip_get_num_entries(zip, 0); ++i)
            names.push_back(zip_get_name(zip, static_cast<zip_uint64_t>(i), 0));
        zip_discard(zip);
        return names;
    }

    TempFolder folder;
};

}  // namespace

TEST_F(Pack, MakesOfEachFileWhatItsNameTells) {
    BuildContent(folder / "content", folder / "out");
    EXPECT_EQ(Open("out", "lua")->Load<TextAsset>("logic_main.lua.bytes")->Text(), "return 1");
    EXPECT_EQ(Open("out", "editor/level")->Load<TextAsset>("first")->Text(), "a level");
    EXPECT_EQ(Open("out", "Launch")->Load<Template>("panel")->name, "Panel");
    EXPECT_THAT(folder.Read("out/package/assets/resources"), testing::HasSubstr(R"("name":"Tip/Tip")"));
    auto kit = Bundle::FromFile((folder / "out/package/assets/PubUI/com.brasko.baseui").string());
    EXPECT_EQ(kit->Load<TextAsset>("words")->Text(), "purr");
    EXPECT_EQ(folder.Read("out/package/assets/copy_res/ini/tg.id"), "77");

    std::string common = DAvevorizi::AesFast::Decrypt(folder.Read("out/abs/" + HashedBundleName("common")),
                                                      DAvevorizi::BundleKey());
    EXPECT_THAT(common, testing::HasSubstr(R"({"texture":"cat","border":[1,2,3,4]})"));
}

TEST_F(Pack, WritesTheManifestAndTheFirstPackages) {
    BuildContent(folder / "content", folder / "out");
    auto manifest = Open("out", "assetbundles")->Load<BundleManifest>(BundleManifest::assetName);
    EXPECT_THAT(manifest->DirectDependencies(HashedBundleName("Launch")),
                ElementsAre(HashedBundleName("Common")));
    EXPECT_THAT(NamesIn("out/package/assets/r41mini.zip"),
                UnorderedElementsAre(HashedBundleName("assetbundles"), HashedBundleName("Launch"),
                                     HashedBundleName("Common")));
    EXPECT_EQ(NamesIn("out/package/assets/r41.zip").size(), 6u);
    BKPublic::IniFile update;
    update.Load(folder / "out/package/assets/update.ini");
    std::string hashed = HashedBundleName("lua"), stored = folder.Read("out/abs/" + hashed);
    EXPECT_EQ(update["MD5"][hashed].GetString(), Md5::HexOf(stored, HexCase::Upper));
    EXPECT_EQ(update["SIZE"][hashed].ToInt(), static_cast<int>(stored.size()));
}

TEST_F(Pack, MakesAPatchOfWhatChanged) {
    BuildContent(folder / "content", folder / "old");
    folder.Write("content/bundles/lua/Logic/Main.lua", "return 2");
    EXPECT_THROW((BuildContent(folder / "content", folder / "new"),
                  MakePatch(folder / "old", folder / "new", folder / "patch")),
                 Error);
    folder.Write("content/version.ini", "[Setting]\nAppVersion=1.0.0\nPatchVersion=2\n");
    BuildContent(folder / "content", folder / "new");
    MakePatch(folder / "old", folder / "new", folder / "patch");

    BKPublic::IniFile patch, update;
    patch.Load(folder / "patch/patch.txt");
    update.Load(folder / "patch/update.ini");
    std::string lua = HashedBundleName("lua");
    EXPECT_EQ(patch["MD5"].Count(), 1u);
    EXPECT_EQ(patch["MD5"][lua].GetString(), Md5::HexOf(folder.Read("patch/" + lua), HexCase::Upper));
    EXPECT_EQ(update["Setting"]["PatchVersion"].ToInt(), 2);
    EXPECT_FALSE(update.Contains("MD5"));
}

TEST_F(Pack, NamesTheFileThatIsWrong) {
    auto fails = [&](const std::string& file, const std::string& bytes) -> std::string {
        folder.Write("content/" + file, bytes);
        std::string what;
        try {
            BuildContent(folder / "content", folder / "out");
        } catch (const std::exception& error) {
            what = error.what();
        }
        std::filesystem::remove(folder / "content" / file);
        return what;
    };
    using testing::HasSubstr;
    EXPECT_THAT(fails("bundles/Launch/x.Template.json", "{"), HasSubstr("bundles/Launch/x.Template.json: "));
    EXPECT_THAT(fails("bundles/Launch/x.psd", ""), HasSubstr("x.psd: there is no class of assets"));
    EXPECT_THAT(fails("bundles/stray.txt", ""), HasSubstr("stray.txt: a file must lie"));
    EXPECT_THAT(fails("bundles/LAUNCH/x.txt", ""), HasSubstr("two bundles are called"));
    EXPECT_THAT(fails("bundles/lua/logic/main.lua", ""), HasSubstr("Logic/Main.lua, too"));
    EXPECT_THAT(fails("bundles/Common/Cat.jpg", ""), HasSubstr("Common has two of the class Texture"));
    EXPECT_THAT(fails("mini.txt", "Lunch"), HasSubstr("there is no bundle Lunch"));
}
