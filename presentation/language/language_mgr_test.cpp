/*
 * Checks the language manager against small packs written in memory: the choice of language, the
 * lookup of texts, the refresh of items in a scene, assets named by a table, and texts from the
 * server. The manager keeps its state in static members, so the fixture builds the app's resources
 * before each test and makes the manager forget everything after it. Content goes in by a fixed
 * order: bundles, then the manifest, then InitManifest, and LoadABLanguage where the test wants
 * the content's table on top.
 */
#include "presentation/language/language_mgr.h"

#include <gmock/gmock.h>

#include "engine/device/preferences.h"
#include "engine/scene/world.h"
#include "frame/base/game_constant.h"
#include "frame/packs/resource_loader.h"
#include "presentation/language/language_items.h"
#include "tests/support/framework_log.h"
#include "tests/support/installed_bundles.h"
#include "tests/support/log_capture.h"
#include "tests/support/set_up.h"
#include "tests/support/test_app.h"

using namespace DAvevorizi;
using Engine::Preferences;
using testing::Contains;

namespace {

// An app with texts in two languages, before its content is installed.
class LanguageMgrTest : public testing::Test {
protected:
    LanguageMgrTest() {
        Engine::Settings::Set("packs", Engine::Json::Object{{"key", "a key"}, {"fill", "#"}});
        GameConstant::RegisterAsset();
        OpenResources("0");
    }
    // Static state outlives the fixture, so both resets are needed before the next test. The
    // members are destroyed only after this body, so app, world and log still exist here.
    ~LanguageMgrTest() override {
        LanguageMgr::Forget();
        Engine::Resources::Open(nullptr);
    }

    // Can be called again within a test. The GameConstant of the last pack is unloaded first, so
    // that the new payChannel is read. That argument is pasted into JSON as it stands and must be
    // a valid JSON value, such as 2.
    static void OpenResources(const std::string& payChannel) {
        if (auto last = GameConstant::Instance()) last->Unload();
        Engine::Resources::Open(nullptr);
        Engine::BundleWriter writer("resources");
        // "lines" is escaped twice. JSON turns a\\nb\\\\c into a\nb\\c, still with backslashes,
        // and the manager then makes a real line break and one backslash of it.
        writer.Add("TextAsset", "MultiLanguage/english",
                   R"({"ok": "OK", "lines": "a\\nb\\\\c", "cat": "cat"})");
        // "count" is a number on purpose: GetValue has to give it as the text "5".
        writer.Add("TextAsset", "MultiLanguage/zh-CN", R"({"ok": "确定", "count": 5})");
        writer.Add("GameConstant", "GameConstant", "{\"payChannel\": " + payChannel + "}");
        Engine::Resources::Open(Engine::Bundle::FromMemory(writer.Write()));
    }
    // "ok" is in the app's table too, "new" only here, and "pic" names the asset hello in the
    // bundle Texts. The manager's own LoadABLanguage is left to the tests.
    void InstallContent() {
        InstallBundle("MultiLanguage",
                      {{"TextAsset", "english", R"({"ok": "Fine", "new": "New", "pic": "Texts@hello"})"}});
        InstallBundle("Texts", {{"TextAsset", "hello", "purr"}});
        InstallManifest({});
        ResourceMgr::Instance()->InitManifest();
    }

    TestApp app;
    Engine::World world;
    FrameworkLog frameworkLog;
    LogCapture log;
};

}  // namespace

// A saved code beats the device, so "ja" stays "ja" on an English phone. "fr" isn't a known code,
// and the device decides instead. A Japanese device gets English, although "ja" can be saved. With
// payChannel 2 the result is zh-CN, whatever was saved.
TEST_F(LanguageMgrTest, ChoosesTheLanguageOnce) {
    struct Case {
        const char *payChannel, *saved, *device, *chosen;
    };
    for (auto [payChannel, saved, device, chosen] : {Case{"0", "", "ChineseSimplified", "zh-CN"},
                                                     {"0", "", "ChineseTraditional", "zh-TW"},
                                                     {"0", "", "Japanese", "english"},
                                                     {"0", "ja", "English", "ja"},
                                                     {"0", "fr", "English", "english"},
                                                     {"2", "english", "English", "zh-CN"}}) {
        OpenResources(payChannel);
        Preferences::SetText(LanguageMgr::LANGUAGE_SAVE_CODE, saved);
        Engine::Settings::Set("device.language", device);
        EXPECT_EQ(LanguageMgr::CurrentLanguage(), chosen) << payChannel << saved << device;
        // The choice is kept after the first question, so without this the second case would still
        // see zh-CN.
        LanguageMgr::Forget();
    }
}

TEST_F(LanguageMgrTest, ReadsTextsFromTheAppAndThenFromTheContent) {
    Engine::Settings::Set("device.language", "English");
    EXPECT_EQ(LanguageMgr::GetValue("lines"), "a\nb\\c");
    EXPECT_EQ(LanguageMgr::GetValue("new"), "new") << "it comes with the content";
    EXPECT_THAT(log.Texts(Engine::LogKind::Error), Contains("language key = new not find value !"));

    InstallContent();
    EXPECT_EQ(LanguageMgr::GetValue("new"), "New");
    // A key missing from the app's table is already found in the content, but a key in both keeps
    // the app's text until LoadABLanguage.
    EXPECT_EQ(LanguageMgr::GetValue("ok"), "OK") << "the app's own texts count at first";
    LanguageMgr::LoadABLanguage();
    EXPECT_EQ(LanguageMgr::GetValue("ok"), "Fine");

    EXPECT_EQ(LanguageMgr::GetObject<Engine::TextAsset>("pic")->Text(), "purr");
    EXPECT_EQ(LanguageMgr::GetObject("pic", Engine::WantedClass::Of<Engine::TextAsset>()),
              LanguageMgr::GetObject<Engine::TextAsset>("pic"));
    // The value "cat" has no "@", so it is sought as a sprite in the app's resources, where there
    // is none.
    EXPECT_FALSE(LanguageMgr::GetSprite("cat"));
}

// No text is read before LoadABLanguage here. "lines" stands only in the app's table, so it is
// lost if the content's table is laid down without the app's beneath it.
TEST_F(LanguageMgrTest, KnowsTheAppsTextsThoughNobodyAskedBeforeTheContentCame) {
    Engine::Settings::Set("device.language", "English");
    InstallContent();
    LanguageMgr::LoadABLanguage();
    EXPECT_EQ(LanguageMgr::GetValue("lines"), "a\nb\\c");
}

TEST_F(LanguageMgrTest, ShowsEverythingAnewInAnotherLanguage) {
    Engine::Settings::Set("device.language", "English");
    auto& sign = Engine::SceneObject::Create("Sign");
    auto& label = sign.Add<Engine::Label>();
    sign.Add<LanguageTextItem>().SetKey("ok");
    EXPECT_EQ(label.Text(), "OK");

    LanguageMgr::SetCurrentLanguage("zh-CN");
    EXPECT_EQ(label.Text(), "确定");
    EXPECT_EQ(LanguageMgr::GetValue("count"), "5");
    EXPECT_EQ(LanguageMgr::GetPubCurrentLanguage(), "zh_CN");
    EXPECT_EQ(Preferences::GetText(LanguageMgr::LANGUAGE_SAVE_CODE), "zh-CN");

    // An unknown code must change neither the label nor the preference, and leaves only an error
    // in the log.
    LanguageMgr::SetCurrentLanguage("fr");
    EXPECT_EQ(label.Text(), "确定");
    EXPECT_EQ(Preferences::GetText(LanguageMgr::LANGUAGE_SAVE_CODE), "zh-CN");
    EXPECT_THAT(log.Texts(Engine::LogKind::Error), Contains("there is no language fr"));

    // The item goes before the last switch, which must therefore cope with a sign that no longer
    // exists.
    sign.DestroyNow();
    LanguageMgr::SetCurrentLanguage("english");
}

TEST_F(LanguageMgrTest, ShowsPicturesAndObjectsOfTheLanguage) {
    Engine::Settings::Set("device.language", "English");
    SetUp::engine_draw();
    // The width of 3 is checked further down, to show that the sprite really comes from this
    // picture.
    const std::string png = Engine::Asset::Make<Engine::Texture>(3, 2)->EncodePng();
    InstallBundle("MultiLanguage",
                  {{"TextAsset", "english", R"({"flag": "Flags@uk", "sign": "Flags@Sign"})"}});
    InstallBundle("Flags", {{"Texture", "uk", png},
                            {"Sprite", "uk", R"({"texture": "uk"})"},
                            {"Template", "Sign", R"({"name": "Sign", "position": [1, 2, 3]})"}});
    InstallManifest({});
    ResourceMgr::Instance()->InitManifest();
    LanguageMgr::LoadABLanguage();

    auto& image = Engine::SceneObject::Create("Image").Add<Engine::Image>();
    // "a@b@c" has one "@" too many for a bundle and an asset, so it must give no picture. Clearing
    // the sprite on each turn keeps an earlier success from hiding a failure.
    for (const char* launch : {"a@b@c", "flag", "flag"}) {  // The first picture comes from the bundle itself.
        image.SetSprite(nullptr);
        image.Owner().Add<LanguageLaunchImageItem>().SetKey(launch);
        EXPECT_EQ(static_cast<bool>(image.Sprite()), std::string_view(launch) == "flag");
        ResourceLoader::Unload();
    }
    image.SetSprite(nullptr);
    image.Owner().Add<LanguageImageItem>().SetKey("flag");
    ASSERT_TRUE(image.Sprite());
    EXPECT_EQ(image.Sprite()->area.width, 3);

    auto& post = Engine::SceneObject::Create("Post");
    auto& item = post.Add<LanguageGameObjectItem>();
    EXPECT_FALSE(item.GetCurLanguageGO());
    item.SetKey("sign");
    auto first = item.GetCurLanguageGO();
    ASSERT_TRUE(first);
    EXPECT_EQ(first->Parent(), &post);
    // The template stands at 1, 2, 3, but the object made from it has to sit at the origin of its
    // post.
    EXPECT_EQ(first->transform.localPosition, Engine::Vector3());
    // Setting the key again replaces the object, even with the same key. The old one is gone after
    // the next step, which empties the reference to it.
    item.SetKey("sign");
    world.Step(0.1f);
    EXPECT_FALSE(first);
    EXPECT_TRUE(item.GetCurLanguageGO());
}

TEST_F(LanguageMgrTest, TranslatesWhatTheServerSends) {
    Engine::Settings::Set("device.language", "English");
    InstallContent();
    InstallBundle("MultiLanguage_Server",
                  {{"TextAsset", "s_english_script1", R"({"$name来过": "$name was here", "汤姆": "Tom"})"}});
    // The sentence and its arguments are both translated: "$name来过" becomes "$name was here", "汤姆"
    // becomes "Tom", and Tom then takes the place of $name.
    EXPECT_EQ(LanguageMgr::GetServerValue(R"(["$name来过", {"name": "汤姆"}])"), "Tom was here");
    EXPECT_EQ(LanguageMgr::GetServerValue(""), "");
    LanguageMgr::SetCurrentLanguage("zh-CN");
    EXPECT_EQ(LanguageMgr::GetServerValue("汤姆"), "汤姆");
}
