/*
 * Packs a small content folder in a temporary place and checks what BuildContent, MakePatch and
 * ChangesOutsidePatches make of it. Each test starts from the fixture's content, changes some
 * files and builds again, often several times into folders such as "app", "last" and "new", which
 * stand for what the stores, the players and the studio have. Errors come back as texts, where an
 * empty one means success, so a test can check the exact mistake. Outputs are opened with the
 * engine's own classes or compared byte by byte with a build from nothing.
 */
#include <gmock/gmock.h>
#include <zip.h>

#include <functional>
#include <future>

#include "engine/assets/bundle.h"
#include "engine/assets/bundle_manifest.h"
#include "engine/assets/text_asset.h"
#include "engine/scene/template.h"
#include "frame/packs/aes_fast.h"
#include "frame/packs/bundle_name.h"
#include "kit/foundation/files/ini_file.h"
#include "tests/support/log_capture.h"
#include "tests/support/temp_folder.h"
#include "tools/pack/build_content.h"
#include "tools/pack/make_patch.h"

using namespace Engine;
using DAvevorizi::HashedBundleName;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::UnorderedElementsAre;

namespace {

// The content has one file for nearly every way into the package: bundles, Lua, resources, a kit
// package, a plain packaged file and linked levels. Many tests rely on these names and bytes, so a
// new file here can change the counts that they expect.
class Pack : public testing::Test {
protected:
    Pack() {
        Settings::Set("packs.key", "abcdefghijklmnopqrstuvwxy");
        Settings::Set("packs.fill", "#");
        folder.Write("content/version.ini", "[Setting]\nAppVersion=1.0.0\nPatchVersion=1\n");
        // Launch goes into the small archive r41mini.zip, together with what it depends on.
        folder.Write("content/mini.txt", "Launch\n");
        // The tag names the sprite cat of the bundle Common, which makes Launch depend on that
        // bundle.
        folder.Write("content/bundles/Launch/Panel.Template.json",
                     R"({"name": "Panel", "tag": "common@cat"})");
        folder.Write("content/bundles/Common/cat.png", ReadFile("content/resources/Art/cat.png").value());
        folder.Write("content/bundles/Common/cat.png.json", R"({"border": [1, 2, 3, 4]})");
        folder.Write("content/bundles/Editor/Level/first.txt", "a level");
        folder.Write("content/bundles/lua/Logic/Main.lua", "return 1");
        folder.Write("content/resources/Tip/Tip.Template.json", R"({"name": "Tip"})");
        folder.Write("content/kit/com.brasko.baseui/words.txt", "purr");
        folder.Write("content/packaged/copy_res/ini/tg.id", "77");
        // Lies in the folder for the level editor, which isn't packed.
        folder.Write("content/levels/Assets/Editor/level_1.json", "for the level editor");
        folder.Write("game/Level/level_1.lua",
                     "return {id=1}");  // Linked, as a studio may keep it elsewhere.
        // The link needs its parent folders, and nothing was written into them before.
        std::filesystem::create_directories(folder / "content/levels/Assets/Lua/Config");
        std::filesystem::create_directory_symlink(folder / "game",
                                                  folder / "content/levels/Assets/Lua/Config/Match");
    }
    // The settings aren't part of the fixture, so they would stay for the next test.
    ~Pack() override { Settings::Clear(); }

    // Goes the way of a device: finds the file by its hashed name, deciphers it and opens the
    // bundle from memory. Upper and lower case in the name make no difference, so "editor/level"
    // opens what was packed from Editor/Level.
    std::shared_ptr<Bundle> Open(const std::string& out, const std::string& bundle) {
        std::string stored = folder.Read(out + "/abs/" + HashedBundleName(bundle));
        return Bundle::FromMemory(DAvevorizi::AesFast::Decrypt(stored, DAvevorizi::BundleKey()));
    }
    std::vector<std::string> NamesIn(const std::string& archive) {
        std::vector<std::string> names;
        zip_t* zip = zip_open((folder / archive).c_str(), ZIP_RDONLY, nullptr);
        for (zip_int64_t i = 0; i < zip_get_num_entries(zip, 0); ++i)
            names.push_back(zip_get_name(zip, static_cast<zip_uint64_t>(i), 0));
        // Closes the archive without writing to it.
        zip_discard(zip);
        return names;
    }

    // What was wrong, or nothing.
    std::string Build(const std::string& out) {
        return ErrorOf([&] { BuildContent(folder / "content", folder / out); });
    }
    // Always packs the present content into "new" first, so a test only has to change the content
    // before. Where no other folder is named, the players' newest content is that of the app
    // itself, as with the first patch after a release.
    std::string Patch(const std::string& last = "app") {
        EXPECT_EQ(Build("new"), "");
        return ErrorOf([&] { MakePatch(folder / "app", folder / last, folder / "new", folder / "patch"); });
    }
    // Every file of it but the packer's own notes.
    std::map<std::string, std::string> FilesIn(const std::string& out) const {
        std::map<std::string, std::string> files;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder / out))
            if (entry.is_regular_file())
                files[entry.path().lexically_relative(folder / out)] = ReadFile(entry.path()).value();
        // The digests in last_build.txt cover paths, inodes and change times, so they differ even
        // between two folders with the same packed files.
        for (const char* note : {"last_build.txt", "decoded.txt"}) files.erase(note);
        return files;
    }
    // Catches nothing but Error, so any other exception still fails the test.
    static std::string ErrorOf(auto work) {
        try {
            work();
        } catch (const Error& error) {
            return error.what();
        }
        return "";
    }

    TempFolder folder;
};

}  // namespace

TEST_F(Pack, MakesOfEachFileWhatItsNameTells) {
    folder.Write(R"(content/bundles/Odd;"\/a;b"c\d.txt)", "an odd name");
    // The folder's name, Nap, must turn up in the generated list features.lua.
    folder.Write("content/features/Nap/bundles/lua/nap.lua", "return {}");
    BuildContent(folder / "content/", folder / "out/");  // As shells complete them.
    EXPECT_EQ(Open("out", "lua")->Load<TextAsset>("features.lua.bytes")->Text(), "return {\"Nap\", }\n");
    EXPECT_EQ(Open("out", R"(Odd;"\)")->Load<TextAsset>(R"(a;b"c\d)")->Text(), "an odd name");
    EXPECT_EQ(Open("out", "lua")->Load<TextAsset>("logic_main.lua.bytes")->Text(), "return 1");
    // The name is the path below levels/Assets/Lua in lower case, with underscores for slashes:
    // Config/Match/Level/level_1.lua. Match is the link, so this also shows that links are
    // followed.
    EXPECT_EQ(Open("out", "lua")->Load<TextAsset>("config_match_level_level_1.lua.bytes")->Text(),
              "return {id=1}");
    EXPECT_EQ(Open("out", "editor/level")->Load<TextAsset>("first")->Text(), "a level");
    EXPECT_EQ(Open("out", "Launch")->Load<Template>("panel")->name, "Panel");
    EXPECT_THAT(folder.Read("out/package/assets/resources"), HasSubstr(R"("name":"Tip/Tip")"));
    auto kit = Bundle::FromFile((folder / "out/package/assets/PubUI/com.brasko.baseui").string());
    EXPECT_EQ(kit->Load<TextAsset>("words")->Text(), "purr");
    EXPECT_EQ(folder.Read("out/package/assets/copy_res/ini/tg.id"), "77");

    std::string common = DAvevorizi::AesFast::Decrypt(folder.Read("out/abs/" + HashedBundleName("common")),
                                                      DAvevorizi::BundleKey());
    // The border comes from cat.png.json beside the picture, not from the picture.
    EXPECT_THAT(common, HasSubstr(R"({"texture":"cat","border":[1,2,3,4]})"));
}

TEST_F(Pack, WritesTheManifestAndTheFirstPackages) {
    BuildContent(folder / "content", folder / "out");
    auto manifest = Open("out", "assetbundles")->Load<BundleManifest>(BundleManifest::assetName);
    EXPECT_THAT(manifest->DirectDependencies(HashedBundleName("Launch")),
                ElementsAre(HashedBundleName("Common")));
    // Only Launch is named in mini.txt. Common comes along as its dependency, and so does the
    // manifest; lua and Editor/Level stay out.
    EXPECT_THAT(NamesIn("out/package/assets/r41mini.zip"),
                UnorderedElementsAre(HashedBundleName("assetbundles"), HashedBundleName("Launch"),
                                     HashedBundleName("Common")));
    EXPECT_EQ(NamesIn("out/package/assets/r41.zip").size(), 6u);
    BKPublic::IniFile update;
    update.Load(folder / "out/package/assets/update.ini");
    // Digest and size are those of the enciphered file, as a device stores it, and the digest has
    // upper case letters.
    std::string hashed = HashedBundleName("lua"), stored = folder.Read("out/abs/" + hashed);
    EXPECT_EQ(update["MD5"][hashed].GetString(), Md5::HexOf(stored, HexCase::Upper));
    EXPECT_EQ(update["SIZE"][hashed].ToInt(), static_cast<int>(stored.size()));
}

// Whatever happened since, packing again gives what packing from nothing gives.
TEST_F(Pack, LeavesNothingOfTheBuildBefore) {
    const std::string lua = "abs/" + HashedBundleName("lua"), main = "content/bundles/lua/Logic/Main.lua";
    const auto inContent = [&](const char* name) { return folder / ("content/" + std::string(name)); };
    // The changes add up: each finds the content as those before it left it, so their order
    // matters. For example, "a feature that went" removes what "texts of a feature" wrote, and "a
    // file in a folder's place" needs the folder of the change before.
    const std::vector<std::pair<const char*, std::function<void()>>> changes{
        {"nothing", [] {}},
        {"an older file of the same length",
         [&] {
             // "return 2" is as long as "return 1", and its date is a day older than that of the
             // file it replaces. A packer that looks only for newer dates or other sizes would
             // miss it.
             const auto date = last_write_time(folder / main);
             folder.Write("older", "return 2");
             last_write_time(folder / "older", date - std::chrono::hours(24));
             std::filesystem::rename(folder / "older", folder / main);
         }},
        {"changed in place, with its date kept",
         [&] {
             // Size and modification time are the same as before, so what surely tells is the
             // change time, which last_write_time can't set back.
             const auto date = last_write_time(folder / main);
             folder.Write(main, "return 3");
             last_write_time(folder / main, date);
         }},
        {"a linked level", [&] { folder.Write("game/Level/level_1.lua", "return {id=2}"); }},
        {"a sprite's borders",
         [&] { folder.Write("content/bundles/Common/cat.png.json", R"({"border": [4, 3, 2, 1]})"); }},
        {"a file's name",
         [&] {
             // The bytes stay the same here and only the asset's name changes, so the names have
             // to count among the sources of a bundle.
             rename(inContent("bundles/Editor/Level/first.txt"), inContent("bundles/Editor/Level/1.txt"));
         }},
        {"a bundle's name", [&] { rename(inContent("bundles/Editor"), inContent("bundles/Designer")); }},
        {"texts of a feature",
         [&] {
             // Both files are called words.json and belong to the bundle Launch, one in the
             // content itself and one in a feature. When the feature goes in the next change, its
             // text has to go, too.
             folder.Write("content/bundles/Launch/words.json", R"({"cat": "Cat"})");
             folder.Write("content/features/nap/bundles/Launch/words.json", R"({"nap": "Nap"})");
         }},
        {"a feature that went", [&] { remove_all(inContent("features")); }},
        {"a folder in a file's place",
         [&] {
             // The output has a file tg.id from the build before, where a folder of that name is
             // needed now. The next change is the reverse: copy_res was a folder and becomes a
             // file.
             std::filesystem::remove(inContent("packaged/copy_res/ini/tg.id"));
             folder.Write("content/packaged/copy_res/ini/tg.id/main", "78");
         }},
        {"a file in a folder's place",
         [&] {
             remove_all(inContent("packaged/copy_res"));
             folder.Write("content/packaged/copy_res", "79");
         }},
        {"the key", [] { Settings::Set("packs.key", "another key of the project"); }},
        {"a damaged bundle",
         [&] { folder.Write("out/" + lua, folder.Read("out/" + lua).replace(0, 1, "x")); }},
        {"a killed build",
         [&] {
             // Imitates what a build leaves when it ends halfway: an empty bundle, a half-written
             // file beside it and no update.ini. A source changed as well, so the old bundle
             // wouldn't do either.
             folder.Write(main, "return 4");
             folder.Write("out/" + lua, "");
             folder.Write("out/" + lua + ".new77-1", "half");
             std::filesystem::remove(folder / "out/package/assets/update.ini");
         }},
        {"the packer's own notes, cut short",
         [&] {
             folder.Write("content/packaged/copy_res", "80");  // The notes still know all bundles.
             // Takes the last line break and the 16 characters before it, so the list ends in the
             // middle of a line, which must not be taken for a whole one.
             resize_file(folder / "out/last_build.txt", file_size(folder / "out/last_build.txt") - 17);
             resize_file(folder / "out/decoded.txt", 32);
         }},
    };
    for (const auto& [name, change] : changes) {
        change();
        // Two at once, as two terminals do it.
        auto other = std::async(std::launch::async, [&] { return Build("out"); });
        EXPECT_EQ(Build("out"), "") << name;
        EXPECT_EQ(other.get(), "") << name;
        // The build to compare with has to start without any outputs or notes.
        remove_all(folder / "fresh");
        EXPECT_EQ(Build("fresh"), "") << name;
        auto files = FilesIn("out"), fresh = FilesIn("fresh");
        // A plain EXPECT_TRUE, so that a failure prints the file's name and not its bytes. The
        // index adds a missing file as an empty one, which then differs from the fresh bytes.
        for (const auto& [file, bytes] : fresh) EXPECT_TRUE(files[file] == bytes) << name << ": " << file;
        // Finds what the comparison above can't: files left in "out" that a fresh build doesn't
        // have.
        EXPECT_EQ(files.size(), fresh.size()) << name;
    }
}

// A phone may come from any older content.
TEST_F(Pack, MakesAPatchWithAllBundles) {
    auto setVersion = [&](const std::string& patch) {
        folder.Write("content/version.ini",
                     "[Setting]\nAppVersion=1.0.0\nPatchInfoUrl=http://cats/\nPatchVersion=" + patch + "\n");
    };
    // This content has no PatchInfoUrl yet, so the first address, set below, counts as a new one
    // and is announced as it stands.
    BuildContent(folder / "content", folder / "app");
    folder.Write("content/bundles/lua/Logic/Main.lua", "return 2");
    // The Lua file changed but PatchVersion is still 1, as in the app.
    EXPECT_THAT(Patch(), HasSubstr("a higher PatchVersion"));
    setVersion("2");
    EXPECT_EQ(Patch(), "");
    EXPECT_THAT(folder.Read("patch/update.ini"), HasSubstr("http://cats/\n")) << "the studio's own new place";

    // Version 2 is now what the players have, and the next build of "new" starts from nothing.
    std::filesystem::rename(folder / "new", folder / "last");
    folder.Write("content/bundles/Editor/Level/first.txt", "another level");
    folder.Write("content/bundles/New/news.txt", "a bundle that nobody has");
    EXPECT_THAT(Patch("last"), HasSubstr("a higher PatchVersion"));
    setVersion("3");
    EXPECT_EQ(Patch("last"), "");
    BKPublic::IniFile patch, update;
    patch.Load(folder / "patch/patch.txt");
    update.Load(folder / "patch/update.ini");
    // The manifest and the bundles Launch, Common, Editor/Level, lua and New. Those that are the
    // same as in the last content are there, too.
    EXPECT_EQ(patch["MD5"].Count(), 6u);
    for (const auto& [name, digest] : patch["MD5"]) {
        std::string bytes = folder.Read("patch/" + name);
        EXPECT_EQ(digest.GetString(), Md5::HexOf(bytes, HexCase::Upper));
        EXPECT_EQ(patch["SIZE"][name].ToInt(), std::ssize(bytes));
    }
    EXPECT_EQ(patch["Setting"]["PatchVersion"].ToInt(), 3);
    EXPECT_EQ(update["Setting"]["PatchVersion"].ToInt(), 3);
    EXPECT_EQ(update["Setting"]["PatchInfoUrl"].GetString(), "http://cats/3");
    EXPECT_FALSE(update.Contains("MD5"));
}

// Devices keep the resources and packages of their app.
TEST_F(Pack, PatchesNothingThatNeedsANewApp) {
    BuildContent(folder / "content", folder / "app");
    folder.Write("content/version.ini", "[Setting]\nAppVersion=1.0.1\nPatchVersion=2\n");
    folder.Write("content/kit/com.brasko.baseui/words.txt", "hiss");
    folder.Write("content/resources/Art/Fish.txt", "a fish");
    // The child Tail is new here; the app's Tip has none. The second half of the test relies on
    // that.
    folder.Write("content/resources/Tip/Tip.Template.json",
                 R"({"name": "Tip", "children": [{"name": "Tail"}]})");
    folder.Write("content/resources/Theme.Theme.json", R"({"colors": {"ink": "#000000"}})");
    std::filesystem::remove(folder / "content/packaged/copy_res/ini/tg.id");
    // The version is higher, but only things outside the bundles changed, so there is nothing to
    // patch. "new" was packed all the same, and the next check reads it.
    EXPECT_THAT(Patch(), HasSubstr("no bundle changed"));
    EXPECT_THAT(ChangesOutsidePatches(folder / "app", folder / "new"),
                ElementsAre("AppVersion 1.0.1: nobody can play until the stores have that app",
                            "kit/com.brasko.baseui/words", "resources/Art/Fish", "resources/Theme",
                            "resources/Tip/Tip", "packaged/copy_res/ini/tg.id (removed)"));

    // The last content has the new resources now, while "app" is still without them. The patch
    // must be refused nevertheless, because needs are checked against the app.
    std::filesystem::rename(folder / "new", folder / "last");
    folder.Write("content/version.ini", "[Setting]\nAppVersion=1.0.1\nPatchVersion=3\n");
    folder.Write("content/bundles/lua/Logic/Main.lua", "return Engine.Resources.Load('Art/fish')");
    folder.Write("content/bundles/Launch/Panel.Template.json",
                 R"({"include": "Tip/Tip", "tag": "$ink", "set": {"Tail": {"active": false}}})");
    std::string refused = Patch("last");
    EXPECT_THAT(refused, HasSubstr("the bundle lua needs Art/fish"));
    EXPECT_THAT(refused, HasSubstr("the bundle Launch needs $ink"));
    EXPECT_THAT(refused, HasSubstr("the bundle Launch needs Tip/Tip:Tail"));
    // Each need starts a line of its own, so three line breaks mean three needs and no others.
    EXPECT_EQ(std::ranges::count(refused, '\n'), 3) << refused;
    // All checks come before the first write, so a refused patch leaves not even a folder.
    EXPECT_FALSE(std::filesystem::exists(folder / "patch"));
}

TEST_F(Pack, LeavesOutLevelsThatOnlyTheEditorCanMend) {
    LogCapture log;
    EXPECT_EQ(Build("app"), "");
    folder.Write("content/version.ini", "[Setting]\nAppVersion=1.0.0\nPatchVersion=2\n");
    // The leftover must not get into a bundle. If it did, the bundle lua would differ and the next
    // check would not find "no bundle changed".
    folder.Write("game/Level/level_1.lua.new77-1", "return {i");  // A killed save left it.
    EXPECT_THAT(Patch(), HasSubstr("no bundle changed"));
    folder.Write("game/Level/level_2.lua", "return {id=2}");
    EXPECT_EQ(Patch(), "");
    folder.Write("game/Level/level_1.lua", "return {\n<<<<<<< HEAD\nid=1}");
    // The builds before have warned of the leftover already; only those of the next one count.
    log.Clear();
    EXPECT_THAT(Patch(), HasSubstr("level_1.lua:2: ")) << "players get no update without the level";
    EXPECT_THAT(log.Texts(LogKind::Warning),
                UnorderedElementsAre(HasSubstr("level_1.lua:2: "), HasSubstr("level_1.lua.new77-1")));
    EXPECT_FALSE(Open("new", "lua")->Load<TextAsset>("config_match_level_level_1.lua.bytes"));
}

TEST_F(Pack, NamesEveryFileThatIsWrong) {
    // Removes the file again after the build, so each mistake is seen alone.
    auto fails = [&](const std::string& file, const std::string& bytes) -> std::string {
        folder.Write("content/" + file, bytes);
        std::string what = Build("out");
        std::filesystem::remove(folder / "content" / file);
        return what;
    };
    EXPECT_THAT(fails("bundles/Launch/x.Template.json", "{"), HasSubstr("bundles/Launch/x.Template.json: "));
    EXPECT_THAT(fails("bundles/Launch/x.psd", ""), HasSubstr("x.psd: there is no class of assets"));
    EXPECT_THAT(fails("bundles/stray.txt", ""), HasSubstr("stray.txt: a file must lie"));
    // LAUNCH and Launch differ only in case, which bundle names ignore.
    EXPECT_THAT(fails("bundles/LAUNCH/x.txt", ""), HasSubstr("two bundles are called"));
    // Both paths would become the asset logic_main.lua.bytes.
    EXPECT_THAT(fails("bundles/lua/logic/main.lua", ""), HasSubstr("Logic/Main.lua, too"));
    // Cat.jpg and cat.png would both be the texture cat; the ending isn't part of an asset's name.
    EXPECT_THAT(fails("bundles/Common/Cat.jpg", ""), HasSubstr("Common has two of the class Texture"));
    // This replaces the fixture's own mini.txt and then removes it, so the content has none from
    // here on.
    EXPECT_THAT(fails("mini.txt", "Lunch"), HasSubstr("there is no bundle Lunch"));

    struct Case {
        std::string file, bytes, mistake;
    };
    const std::string film = ReadFile("tests/data/film.mp4").value(),
                      picture = ReadFile("content/resources/Art/cat.png").value(),
                      song = ReadFile("content/features/stage/bundles/Stage_Sounds/evening.ogg").value();
    const std::vector<Case> cases{
        {"bundles/lua/Broken.lua", "local a = 1\nprint(a\n", ":3: ')' expected"},
        {"bundles/Launch/words.json", "{\n\"a\": }", ": no valid JSON in line 2"},
        {"bundles/Launch/half.png", picture.substr(0, picture.size() / 2), ": the picture"},
        {"bundles/Launch/half.mp4", film.substr(0, film.size() / 2), ": it is no film"},
        {"bundles/Launch/purr.ogg", "OggS", ": it is a damaged sound"},
        {"bundles/Launch/song.ogg", song.substr(0, song.size() / 2), ": the sound was cut short"},
        {"bundles/Launch/A.Template.json", "{\n\"name\": \"Cta\",\n\"include\": \"Cta\"}",
         ":3: there is no \"Cta\""},
        {"bundles/Launch/B.Template.json", R"({"Image": {"sprite": "Common@cta"}})",
         ":1: there is no Common@cta"},
        {"bundles/Launch/C.Template.json", R"({"Image": {"color": "$ikn"}})", ":1: the theme has no \"ikn\""},
        {"bundles/Launch/D.Template.json", R"({"include": "Tip/Tip", "set": {"Tial": {}}})",
         ":1: there is no object \"Tial\" in Tip/Tip"},
        {"features/nap/kit/com.nap/M.Material.json", R"({"shader": "R41/Nap"})",
         ":1: there is no \"Shaders/R41/Nap\""},
        {"kit/com.brasko.baseui/Tips/words.txt", "purr", ": a package of the kit has no folders"},
    };
    for (const auto& [file, bytes, mistake] : cases) folder.Write("content/" + file, bytes);
    std::string told = Build("out");
    for (const auto& [file, bytes, mistake] : cases) EXPECT_THAT(told, HasSubstr(file + mistake));
    // Each mistake starts with a line break, so the count shows that none is told twice and none
    // brings others with it.
    EXPECT_EQ(std::ranges::count(told, '\n'), std::ssize(cases)) << told;
}

TEST_F(Pack, TellsWhatAFeatureForgot) {
    LogCapture log;
    folder.Write("content/bundles/MultiLanguage/english.json", R"({"nap": "A nap"})");
    folder.Write("content/bundles/MultiLanguage/ja.json", "{}");
    folder.Write("content/features/nap/bundles/MultiLanguage/ja.json", R"({"purr": "…"})");
    EXPECT_EQ(Build("out"), "");
    // The feature's ja.json is added to that of the content, so ja has "purr" but not "nap", and
    // english the reverse. Both are warnings, and the build succeeds.
    EXPECT_THAT(log.Texts(LogKind::Warning), ElementsAre(HasSubstr("english.json lacks the text \"purr\""),
                                                         HasSubstr("ja.json lacks the text \"nap\"")));

    for (const char* hidden : {"nap/.git/config", "nap/bundles/.vscode/tasks.json", ".idea/kit/nap.xml",
                               "nap/bundles/lua/nap.lua~", "nap/bundles/lua/#nap.lua#"})
        folder.Write("content/features/" + std::string(hidden), "of a clone or an editor");
    // The link's target doesn't exist, so the packer has to pass over it by its name, without
    // opening it.
    std::filesystem::create_symlink("me@here.77", folder / "content/features/nap/bundles/.#nap.lua");
    EXPECT_EQ(Build("out"), "");

    // The misspelled folder is refused by name; otherwise its files would be missing from the
    // package without a word.
    folder.Write("content/features/nap/bundels/Nap/words.txt", "purr");
    EXPECT_THAT(Build("out"), HasSubstr("features/nap/bundels: nothing is packed"));
}
