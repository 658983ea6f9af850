/*
 * Runs the manager, ResourceLoader and ResourcePool against small bundles written to a temporary
 * folder. The tests load, free and recycle, then judge by whether a Ref still holds, by
 * GetResourcesCount and by the captured log. Frames pass only where a test calls world.Step, so
 * checks before it show what a call does at once. Many log checks compare the whole list, so one
 * message more or fewer fails them.
 */
#include "frame/packs/resource_mgr.h"

#include <gmock/gmock.h>

#include <thread>

#include "engine/device/application.h"
#include "engine/scene/world.h"
#include "frame/base/log.h"
#include "frame/packs/aes_fast.h"
#include "frame/packs/resource_loader.h"
#include "frame/packs/resource_pool.h"
#include "native/device/device_classes.h"
#include "tests/support/installed_bundles.h"
#include "tests/support/log_capture.h"
#include "tests/support/set_up.h"
#include "tests/support/temp_folder.h"

using namespace DAvevorizi;
using Engine::Ref;
using Engine::SceneObject;
using Engine::TextAsset;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// A device with a few bundles. "UI" needs "Common"; "Ping" and "Pong" need each other.
class Resources : public testing::Test {
protected:
    // The members exist before this body runs, so SetUp gets a folder that is there. InitManifest
    // comes last because it reads what InstallManifest wrote.
    Resources() {
        Engine::Settings::Set("packs", Engine::Json::Object{{"key", "a key"}, {"fill", "#"}});
        Engine::Settings::Set("log.key", "0123456789abcdef");
        Engine::Application::SetUp(storage.Path(), "");
        Log::SetLogHelper(std::make_shared<DefaultLogHelper>());
        resources = ResourceMgr::Instance();
        InstallBundle("Common", {{"TextAsset", "words", "purr"}, {"TextAsset", "more", "meow"}});
        InstallBundle("UI", {{"Template", "Panel", R"({"name": "Panel"})"}});
        InstallBundle("Ping", {{"TextAsset", "a", "ping"}});
        InstallBundle("Pong", {{"TextAsset", "a", "pong"}});
        InstallManifest({{"UI", "Common"}, {"Ping", "Pong"}, {"Pong", "Ping"}});
        resources->InitManifest();
    }
    // ResourceLoader keeps its bundles outside this fixture, so they must be dropped here or the
    // next test would find them still loaded.
    ~Resources() override {
        ResourceLoader::Unload();
        Log::SetLogHelper(nullptr);
        Engine::Settings::Clear();
    }

    // The file stays in place but holds no bundle. That differs from a missing file: the first
    // load throws instead of giving nothing.
    void Damage(const std::string& bundle) {
        Engine::ReplaceFile(FileOfBundle(bundle), std::string(2000, 'x'));
    }

    TempFolder storage;
    Engine::World world;
    LogCapture log;
    std::shared_ptr<ResourceMgr> resources;
};

}  // namespace

// Two loads are two uses, so it takes two FreeObj calls before Recycle may unload the text. A
// third call finds no use left and is refused, though Recycle hasn't run yet.
TEST_F(Resources, ShareAnAssetUntilItsLastUseEnds) {
    auto words = resources->LoadTextAsset("common", "words");
    EXPECT_EQ(resources->LoadTextAsset("COMMON", "words"), words);
    EXPECT_TRUE(resources->FreeObj(words, false));
    resources->Recycle();
    EXPECT_EQ(words->Text(), "purr");
    EXPECT_TRUE(resources->FreeObj(words, false));
    EXPECT_FALSE(resources->FreeObj(words, false));
    EXPECT_THAT(log.Texts(), ElementsAre("FreeObj not resourceMgr create"));
    resources->Recycle();
    EXPECT_FALSE(words);
    // The count is the size of _resources alone; bundles in _waitUnloadResources aren't in it.
    EXPECT_EQ(resources->GetResourcesCount(), 0);
}

// The first load's use is never freed, yet one FreeObj is enough after the second load. A use of
// the unloaded text must not carry over to the new one.
TEST_F(Resources, LoadAgainWhatAScriptUnloaded) {
    resources->LoadTextAsset("Common", "words")->Unload();
    auto words = resources->LoadTextAsset("Common", "words");
    ASSERT_TRUE(words);
    resources->Recycle();
    EXPECT_TRUE(words) << "it is in use";
    resources->FreeObj(words, false);
    resources->Recycle();
    EXPECT_FALSE(words);
    EXPECT_THAT(log.Texts(), IsEmpty());
}

TEST_F(Resources, AreUnloadedAtOnceWhenAsked) {
    auto words = resources->LoadTextAsset("Common", "words"),
         more = resources->LoadTextAsset("Common", "more");
    resources->FreeObj(words, true);
    EXPECT_EQ(resources->GetResourcesCount(), 1);
    resources->FreeObj(more, true);
    EXPECT_EQ(resources->GetResourcesCount(), 0);
    EXPECT_FALSE(more);
    EXPECT_THAT(log.Texts(), IsEmpty());
}

TEST_F(Resources, KeepAnAssetThatIsWantedAgainBeforeTheRecycling) {
    auto words = resources->LoadTextAsset("Common", "words"),
         more = resources->LoadTextAsset("Common", "more");
    resources->FreeObj(words, true);
    auto again = resources->LoadTextAsset("Common", "words");
    resources->Recycle();
    EXPECT_EQ(again->Text(), "purr");
}

// Both ways an object ends must give back its template's use: FreeObj for one, destruction behind
// the manager's back for the other. If Recycle missed either, UI would stay beside Common and the
// count would be 2.
TEST_F(Resources, MakeNewObjectsOfTemplates) {
    Ref<SceneObject> parent = SceneObject::Create("parent");
    auto one = resources->LoadPrefab("UI", "Panel", parent),
         two = resources->LoadPrefab("UI", "Panel", {1, 2, 3}, {});
    EXPECT_EQ(one->Parent(), parent.Get());
    EXPECT_EQ(two->transform.Position(), (Engine::Vector3{1, 2, 3}));
    resources->FreeObj(one, false);
    world.Step(0.02f);
    EXPECT_FALSE(one);
    two->DestroyNow();  // As a change of the scene does.
    resources->Recycle();
    EXPECT_EQ(resources->GetResourcesCount(), 1);  // Common waited for the bundle that needs it.
}

TEST_F(Resources, StayLoadedForOneRecyclingMore) {
    auto panel = resources->LoadPrefab("UI", "Panel");
    auto record = resources->GetOrCreateResource(HashedBundleName("UI"));
    resources->FreeObj(panel, false);
    resources->Recycle();
    EXPECT_EQ(record->LoadStatus(), EResourceLoadStatus::Done);
    EXPECT_EQ(resources->GetOrCreateResource(HashedBundleName("UI")), record);
    // Two rounds, since the lookup above may take the bundle off the waiting list: one finds it
    // unused, the next finds it so again and unloads it.
    resources->Recycle();
    resources->Recycle();
    EXPECT_EQ(record->LoadStatus(), EResourceLoadStatus::None);
    EXPECT_TRUE(resources->LoadPrefab("UI", "Panel"));
}

TEST_F(Resources, ArriveInALaterFrame) {
    std::vector<std::string> heard;
    auto hear = [&](const Ref<TextAsset>& text) { heard.push_back(text->Text()); };
    resources->LoadTextAssetAsync("Common", "words", hear);
    resources->LoadTextAssetAsync("Common", "words", hear);
    resources->LoadTextAssetAsync("Common", "missing", hear);
    EXPECT_THAT(heard, IsEmpty());
    auto record = resources->LoadAssetBundle("Common", false)->GetOrCreateAsset("words");
    // Both requests share one record and are counted when made, not on arrival, so the text is in
    // use while it is still on its way.
    EXPECT_EQ(record->RefCount(), 2);
    world.Step(0.02f);
    EXPECT_THAT(heard, ElementsAre("purr", "purr"));
    EXPECT_EQ(record->RefCount(), 2);
    EXPECT_THAT(log.Texts(),
                ElementsAre("LoadAsync Asset(missing) Failed!", "the bundle Common gives no missing"));

    resources->LoadTextAssetAsync("Common", "words", hear);  // Ready by now.
    EXPECT_EQ(heard.size(), 3u);
    resources->LoadTextAssetAsync("Common", "more", hear);
    resources->LoadTextAsset("Common", "more");  // Overtakes the request.
    // The load that doesn't wait also serves the request under way, inside the call. The step
    // below must not serve it again, so the number stays at 4.
    EXPECT_EQ(heard.back(), "meow");
    world.Step(0.02f);
    EXPECT_EQ(heard.size(), 4u);
}

TEST_F(Resources, MayBeOfSeveralClassesUnderOneName) {
    SetUp::engine_draw();
    auto picture = Engine::Asset::Make<Engine::Texture>(2, 2);
    InstallBundle("Pictures",
                  {{"Texture", "cat", picture->EncodePng()}, {"Sprite", "cat", R"({"texture": "cat"})"}});
    Ref<Engine::Texture> texture;
    Ref<Engine::Sprite> sprite;
    resources->LoadTextureAsync("Pictures", "cat", [&](auto& loaded) { texture = loaded; });
    resources->LoadSpriteAsync("Pictures", "cat", [&](auto& loaded) { sprite = loaded; });
    for (int frame = 0; frame < 1000 && !(texture && sprite); ++frame) {
        world.Step(0.02f);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));  // A worker unpacks the picture.
    }
    ASSERT_TRUE(texture && sprite);
    EXPECT_EQ(resources->LoadTexture("Pictures", "cat"), texture);
    EXPECT_EQ(resources->LoadSprite("Pictures", "cat"), sprite);
    EXPECT_EQ(sprite->texture, texture);
    EXPECT_EQ(resources->LoadObject("Pictures", "cat", nullptr), texture);
    EXPECT_FALSE(resources->LoadPrefab("Pictures", "cat"));
    EXPECT_FALSE(resources->LoadAudio("Pictures", "dog"));

    // One FreeObj for each load that gave something: LoadTextureAsync, LoadTexture and LoadObject
    // gave the texture, 3 uses; LoadSpriteAsync and LoadSprite gave the sprite, 2. The loads that
    // gave nothing must not have added a use.
    for (const Ref<Engine::Object>& used :
         {Ref<Engine::Object>(texture), {texture}, {texture}, {sprite}, {sprite}})
        EXPECT_TRUE(resources->FreeObj(used, false));
    resources->Recycle();
    EXPECT_EQ(resources->GetResourcesCount(), 0);
    EXPECT_THAT(log.Texts(),
                ElementsAre("the bundle Pictures gives no cat", "the bundle Pictures gives no dog"));
}

// Loading Ping leads to Pong and from there back to Ping, where it has to stop. The loop is
// reported once; loading from Pong afterwards adds no message.
TEST_F(Resources, MayNeedEachOther) {
    EXPECT_EQ(resources->LoadTextAsset("Ping", "a")->Text(), "ping");
    EXPECT_EQ(resources->LoadTextAsset("Pong", "a")->Text(), "pong");
    EXPECT_THAT(log.Texts(), ElementsAre("Load AB(" + HashedBundleName("Ping") + ") in loop"));
}

TEST_F(Resources, ReportWhatIsMissingOrDamaged) {
    EXPECT_FALSE(resources->LoadTextAsset("Nowhere", "a"));
    std::string path = FileOfBundle("Nowhere");
    EXPECT_THAT(log.Texts(), ElementsAre(HasSubstr(HashedBundleName("Nowhere")), "Load AB failed：" + path,
                                         "the bundle Nowhere gives no a"));
    resources->LoadTextAssetAsync("Nowhere", "b", [](auto&) { ADD_FAILURE(); });
    EXPECT_EQ(log.Texts().back(), "the bundle Nowhere gives no b");
    Damage("Common");
    EXPECT_THROW(resources->LoadTextAsset("Common", "words"), Engine::ArgumentError);
    // Only the first try throws; the next one finds nothing and returns.
    EXPECT_FALSE(resources->LoadTextAsset("Common", "words"));
    EXPECT_EQ(resources->LoadTextAsset("Ping", "a")->Text(), "ping");
}

// The manifest is a bundle itself, named assetbundles. When it is damaged InitManifest doesn't
// throw, but the next load does. An empty manifest is enough for Common, which needs no other
// bundle.
TEST_F(Resources, NeedTheirManifest) {
    Damage("assetbundles");
    resources->InitManifest();
    EXPECT_FALSE(resources->ManifestLoaded());
    EXPECT_TRUE(resources->ContainsManifest());
    EXPECT_THROW(resources->LoadTextAsset("Common", "words"), Engine::Error);
    InstallManifest({});
    resources->InitManifest();
    EXPECT_TRUE(resources->LoadTextAsset("Common", "words"));
}

TEST_F(Resources, AreThereForTheirUsersOnceTheyWereMended) {
    std::string file = FileOfBundle("Common");
    std::filesystem::rename(file, file + " lost");
    auto panel = resources->LoadPrefab("UI", "Panel");
    std::filesystem::rename(file + " lost", file);
    resources->InitManifest();
    auto words = resources->LoadTextAsset("Common", "words");
    EXPECT_EQ(words->Text(), "purr");

    resources->FreeObj(words, false);
    resources->FreeObj(panel, false);
    // Common can go only after UI, which needs it, and an unused bundle waits a round first, so
    // one Recycle isn't enough.
    for (int time = 0; time < 3; ++time) resources->Recycle();
    EXPECT_EQ(resources->GetResourcesCount(), 0);
}

TEST_F(Resources, ArePreloadedByBundle) {
    std::vector<std::string> heard;
    auto hear = [&](const std::string& bundle, bool success) {
        heard.push_back(bundle + (success ? " +" : " -"));
    };
    resources->Preload({"Common", "Nowhere", "Ping"}, hear);
    world.Step(0.02f);
    EXPECT_THAT(heard, ElementsAre("Common +", "Ping +"));
    resources->FreeObj(resources->LoadTextAsset("Common", "words"), true);
    auto more = resources->LoadTextAsset("Common", "more");
    heard.clear();
    resources->Preload({"Ping"}, hear);
    // Ping is loaded already, so the handler is called within Preload, without a step.
    EXPECT_THAT(heard, ElementsAre("Ping +"));
}

// The app package is set only here, after the fixture got its manager, so the manager has to look
// for it at each call. The package has no mini archive, so no file may result.
TEST_F(Resources, ComeFirstFromTheAppPackage) {
    Java::RegisterDeviceClasses();
    TempFolder package;
    package.Write("assets/r41.zip", "all");
    Engine::Application::SetUp(storage.Path(), package.Path());
    EXPECT_TRUE(resources->HasAssetPackageInternal());
    std::string path = resources->MoveAssetsOut();
    EXPECT_EQ(path, resources->PackageTempPath() + "/r41.zip");
    EXPECT_EQ(Engine::ReadFile(path), "all");
    EXPECT_FALSE(std::filesystem::exists(resources->MoveMiniAssetOut()));
}

TEST_F(Resources, AreLoadedForTheFirstScreensWithoutRecords) {
    auto panel = ResourceLoader::Load<Engine::Template>("ui", "panel");
    EXPECT_TRUE(panel);
    Damage("UI");  // As an update replaces it.
    // Names match without regard to case, and the template comes from the bundle in memory:
    // reading the damaged file would throw, as it does after Unload.
    EXPECT_EQ(ResourceLoader::Load<Engine::Template>("UI", "Panel"), panel);
    EXPECT_TRUE(ResourceLoader::CheckLoaded());
    ResourceLoader::Unload();
    EXPECT_TRUE(panel);
    EXPECT_THROW(ResourceLoader::Load<Engine::Template>("UI", "Panel"), Engine::ArgumentError);
    EXPECT_THROW(ResourceLoader::Load<Engine::Template>("Nowhere", "Panel"), Engine::Error);
}

TEST_F(Resources, AreLoadedStepByStepFromPlainBundles) {
    // Writes the bundle under its plain name and without enciphering, as the pool reads it. The
    // manifest goes through InstallBundle because the manager reads that.
    auto store = [&](const std::string& name, std::string_view className, std::string_view bytes) {
        Engine::BundleWriter writer(name);
        writer.Add(className, "one", bytes);
        Engine::ReplaceFile(resources->AssetsPath() + '/' + name, writer.Write());
    };
    store("texts", "TextAsset", "purr");
    store("panels", "Template", R"({"name": "Panel"})");
    Engine::BundleManifest manifest;
    // The loop between panels and texts and the lack of nowhere must not keep panels from being
    // served.
    manifest.bundles = {{"panels", {"texts", "nowhere"}}, {"texts", {"panels"}}};
    InstallBundle("assetbundles", {{"BundleManifest", Engine::BundleManifest::assetName,
                                    Engine::WriteValue(manifest).Write()}});
    resources->InitManifest();

    ResourcePool pool;
    std::vector<Ref<Engine::Object>> heard;
    auto ask = [&](const char* bundle, AssetType type, const char* name) {
        auto asset = std::make_shared<AssetWrapper>(type, name);
        asset->Add({.callback = [&](const auto& object) { heard.push_back(object); },
                    .place = AssetDel::Place{{1, 2, 3}, {}}});
        pool.Create(bundle, asset);
    };
    ask("Panels", AssetType::PREFAB, "one");
    ask("panels", AssetType::PREFAB, "ONE");
    ask("panels", AssetType::TEXT, "missing");
    // Eight Updates do if each request is done after one step: 1 opens the bundles, 2 moves texts
    // to the loaded ones, 3 drops nowhere, 4 asks for the panel and 5 serves it, 6 and 7 ask for
    // the missing text and give it up, 8 moves panels.
    for (int frame = 0; frame < 12; ++frame) {
        pool.Update();
        world.Step(0.02f);
    }
    ASSERT_EQ(heard.size(), 2u);
    EXPECT_NE(heard[0], heard[1]);
    EXPECT_EQ(heard[0].As<SceneObject>()->transform.Position(), (Engine::Vector3{1, 2, 3}));
    EXPECT_THAT(log.Texts(), testing::IsSupersetOf({"Bundle-nowhere load failed",
                                                    "Dependence-nowhere of panels load failed",
                                                    "Asset-missing in bundle-panels load failed."}));

    auto text = pool.LoadAssetSync("texts", AssetType::TEXT, "one");
    EXPECT_TRUE(text);
    ask("texts", AssetType::TEXT, "one");
    // The text is listed as loaded, so Create serves it inside the call.
    EXPECT_EQ(heard.back(), text);
    pool.RecycleAll();
    EXPECT_FALSE(text);
}
