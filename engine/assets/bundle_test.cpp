#include "engine/assets/bundle.h"

#include <gmock/gmock.h>

#include <atomic>
#include <thread>

#include "engine/assets/asset_kinds.h"
#include "engine/assets/bundle_manifest.h"
#include "engine/assets/bundle_writer.h"
#include "engine/assets/resources.h"
#include "engine/assets/scenes.h"
#include "engine/assets/text_asset.h"
#include "engine/scene/world.h"
#include "tests/support/log_capture.h"
#include "tests/support/temp_folder.h"

using namespace Engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

struct Card : Component {
    Ref<TextAsset> text;
    void Fields(auto& io) { io("text", text); }
};

std::string Pack(const std::string& name, std::initializer_list<std::array<std::string_view, 3>> assets) {
    BundleWriter writer(name);
    for (auto [className, assetName, bytes] : assets) writer.Add(className, assetName, bytes);
    return writer.Write();
}

std::string Tips() {
    return Pack("Tips", {{"TextAsset", "Rain", "cats hate rain"}, {"TextAsset", "main.lua", "return 1"}});
}

}  // namespace

TEST(Bundle, FindsAssetsByNameAndClass) {
    auto bundle = Bundle::FromMemory(Tips());
    Ref<TextAsset> rain = bundle->Load<TextAsset>("rAIN");
    EXPECT_EQ(rain->Text(), "cats hate rain");
    EXPECT_EQ(rain->name, "Rain");
    EXPECT_EQ(bundle->Load<Asset>("rain.txt"), rain);
    EXPECT_EQ(bundle->Load<TextAsset>("main.lua.bytes")->Bytes(), "return 1");
    EXPECT_FALSE(bundle->Load<Template>("rain"));
    EXPECT_FALSE(bundle->Load<TextAsset>("snow"));
}

TEST(Bundle, ReadsAnAssetOnlyWhenItIsAskedFor) {
    struct Counting : MemoryStream {
        using MemoryStream::MemoryStream;
        std::size_t Read(std::span<char> to) override {
            bytes += to.size();
            return MemoryStream::Read(to);
        }
        std::size_t bytes = 0;
    };
    auto stream = std::make_shared<Counting>(Pack("Big", {{"TextAsset", "a", std::string(100'000, 'a')}}));
    auto bundle = Bundle::FromStream(stream);
    EXPECT_LT(stream->bytes, 1000u);
    EXPECT_EQ(bundle->Load<TextAsset>("a")->Bytes().size(), 100'000u);
}

TEST(Bundle, OpensFilesAndPackagedFiles) {
    TempFolder folder;
    folder.Write("assets/PubUI/tips", "1234" + Tips());
    for (const std::string& address : {(folder / "assets/PubUI/tips").string(),
                                       "jar:file://" + folder.Path().string() + "!/assets/PubUI/tips"})
        EXPECT_TRUE(Bundle::FromFile(address, 4)->Load<TextAsset>("rain")) << address;

    LogCapture log;
    EXPECT_FALSE(Bundle::FromFile((folder / "missing").string()));
    EXPECT_FALSE(Bundle::FromFile(folder.Path().string()));
    EXPECT_THAT(log.Texts(), ElementsAre(HasSubstr("No such file"), HasSubstr("it is no file")));
}

TEST(Bundle, CanBeLoadedOnceAtATime) {
    LogCapture log;
    auto bundle = Bundle::FromMemory(Tips());
    EXPECT_FALSE(Bundle::FromMemory(Tips()));
    EXPECT_THAT(log.Texts(), ElementsAre("can't load a bundle: the bundle Tips is loaded already"));
    bundle->Unload(LoadedAssets::Keep);
    EXPECT_TRUE(Bundle::FromMemory(Tips()));
}

TEST(Bundle, TakesItsAssetsAlongWhenAsked) {
    auto bundle = Bundle::FromMemory(Tips());
    auto rain = bundle->Load<TextAsset>("rain");
    bundle->Unload(LoadedAssets::Keep);
    EXPECT_TRUE(rain);
    EXPECT_FALSE(bundle->Load<TextAsset>("rain"));

    bundle = Bundle::FromMemory(Tips());
    rain = bundle->Load<TextAsset>("rain");
    bundle->Unload(LoadedAssets::Unload);
    EXPECT_FALSE(rain);
}

TEST(Bundle, DoesNotKeepWhatNobodyElseHolds) {
    Asset::ReleaseUnreferenced();
    auto bundle = Bundle::FromMemory(Tips());
    auto rain = bundle->Load<TextAsset>("rain");
    bundle->Load<TextAsset>("main.lua");
    EXPECT_EQ(Asset::ReleaseUnreferenced(), 1u);
    EXPECT_EQ(bundle->Load<TextAsset>("rain"), rain);
    EXPECT_TRUE(bundle->Load<TextAsset>("main.lua"));
}

TEST(Bundle, AnswersRequestsInALaterFrame) {
    World world;
    auto bundle = Bundle::FromMemory(Tips());
    auto one = bundle->LoadAsync<TextAsset>("rain");
    auto all = bundle->LoadAllAsync();
    int told = 0;
    one->completed.Add([&] { ++told; });
    EXPECT_FALSE(one->Done());
    auto rain = bundle->Load<TextAsset>("rain");  // May overtake the request.
    world.Step(0.02f);
    EXPECT_EQ(told, 1);
    EXPECT_EQ(one->Result(), rain);
    EXPECT_EQ(all->All().size(), 2u);
}

TEST(Bundle, UnpacksOnAWorkerWhatARequestWillNeed) {
    static std::atomic<std::thread::id> worker;
    static int readAtOnce;
    readAtOnce = 0;
    AssetKinds::Register("Packed", [](std::string_view bytes, const std::string&, const AssetFinder&) {
        ++readAtOnce;
        if (bytes == "damaged") throw Error("it is damaged");
        return Ref<Asset>(Asset::Make<TextAsset>(bytes));
    });
    AssetKinds::RegisterUnpacking("Packed", [](std::string_view bytes) -> FinishAsset {
        worker = std::this_thread::get_id();
        if (bytes == "damaged") throw Error("it is damaged");
        return [text = std::string(bytes)] { return Ref<Asset>(Asset::Make<TextAsset>(text)); };
    });
    ComponentClass::Register<Card>();
    World world;
    LogCapture log;
    Resources::Open(Bundle::FromMemory(Pack("resources", {{"Packed", "purr", "purr"}})));
    auto cards = Bundle::FromMemory(Pack(
        "Cards", {{"Template", "card", R"({"Card": {"text": "purr"}})"}, {"Packed", "hiss", "damaged"}}));
    auto load = [&](const char* name) {
        auto request = cards->LoadAsync<Asset>(name);
        while (!request->Done()) world.Step(0.02f);
        return request->Result();
    };
    Ref<Asset> card = load("card");
    EXPECT_EQ(card.As<Template>()->Root().Get<Card>()->text->Text(), "purr");
    EXPECT_EQ(readAtOnce, 0);
    EXPECT_NE(worker.load(), std::this_thread::get_id());
    EXPECT_FALSE(load("hiss"));
    EXPECT_THAT(log.Texts(), ElementsAre(HasSubstr("can't load hiss from the bundle Cards: it is damaged")));

    auto given = cards->LoadAsync<Asset>("hiss");
    world.Step(0.02f);
    cards->Unload(LoadedAssets::Keep);  // While the worker has it.
    while (!given->Done()) world.Step(0.02f);
    EXPECT_FALSE(given->Result());
    Resources::Open(nullptr);
}

TEST(Bundle, FindsWhatATemplateRefersTo) {
    ComponentClass::Register<Card>();
    auto tips = Bundle::FromMemory(Tips());
    Resources::Open(Bundle::FromMemory(Pack("resources", {{"TextAsset", "Texts/Sun", "cats love sun"}})));
    auto cards =
        Bundle::FromMemory(Pack("Cards", {{"TextAsset", "own", "purr"},
                                          {"Template", "own card", R"({"Card": {"text": "own"}})"},
                                          {"Template", "far card", R"({"Card": {"text": "tips@rain"}})"},
                                          {"Template", "sun card", R"({"Card": {"text": "Texts/Sun"}})"},
                                          {"Template", "no card", R"({"Card": {"text": "snow"}})"}}));
    auto textOf = [&](const char* name) {
        return cards->Load<Template>(name)->Root().Get<Card>()->text->Text();
    };
    EXPECT_EQ(textOf("own card"), "purr");
    EXPECT_EQ(textOf("far card"), "cats hate rain");
    EXPECT_EQ(textOf("sun card"), "cats love sun");

    LogCapture log;
    EXPECT_FALSE(cards->Load<Template>("no card"));
    EXPECT_THAT(log.Texts(), ElementsAre(HasSubstr("no card: Card.text: there is no TextAsset \"snow\"")));
    Resources::Open(nullptr);
}

TEST(Resources, ServeTheScenes) {
    World world;
    Resources::Open(Bundle::FromMemory(
        Pack("resources", {{"TextAsset", "Scenes", "splash\r\nLogin\n"},
                           {"Template", "Scenes/Login", R"({"children": [{"name": "Root"}]})"}})));
    ServeScenes(world);
    world.LoadScene("Login");
    world.Step(0.02f);
    EXPECT_TRUE(SceneObject::Find("Root"));
    EXPECT_EQ(world.ActiveScene().buildIndex, 1);
    Resources::Open(nullptr);
}

TEST(Resources, OpenAnewWhileSomebodyStillHasTheOldOnes) {
    const std::string file = Pack("resources", {{"TextAsset", "tip", "cats love sun"}});
    Resources::Open(Bundle::FromMemory(file));
    auto old = Resources::Opened();
    Resources::Open(nullptr);
    EXPECT_TRUE(Bundle::FromMemory(file));
}

TEST(Bundle, RefusesAssetsThatReferInACircle) {
    AssetKinds::Register("Mirror", [](std::string_view bytes, const std::string&, const AssetFinder& others) {
        others(std::string(bytes), "Asset", [](Object&) { return true; });
        return Ref<Asset>();
    });
    LogCapture log;
    auto bundle = Bundle::FromMemory(Pack("Mirrors", {{"Mirror", "a", "b"}, {"Mirror", "b", "a"}}));
    EXPECT_FALSE(bundle->Load<Asset>("a"));
    EXPECT_THAT(log.Texts(), ElementsAre(HasSubstr("refers back to itself")));
}

TEST(Bundle, SurvivesDamage) {
    LogCapture log;
    const std::string whole = Tips();
    unsigned random = 1;
    auto next = [&] { return random = random * 1664525 + 1013904223, random >> 8; };
    for (int round = 0; round < 3000; ++round) {
        std::string damaged = whole;
        for (unsigned changes = next() % 3 + 1; changes > 0; --changes)
            damaged[next() % damaged.size()] = static_cast<char>(next());
        if (round % 4 == 0) damaged.resize(next() % damaged.size());
        if (auto bundle = Bundle::FromMemory(damaged)) bundle->LoadAll();
    }
    for (const char* places : {R"("start":-1,"length":2)", R"("start":1,"length":9223372036854775807)",
                               R"("start":9223372036854775807,"length":1)", R"("start":1,"length":-1)"}) {
        std::string index =
            std::string(R"({"name":"x","assets":[{"name":"a","class":"TextAsset",)") + places + "}]}";
        std::string file =
            "bundle 1" + std::string{static_cast<char>(index.size()), 0, 0, 0} + index + "data";
        EXPECT_FALSE(Bundle::FromMemory(file)->Load<TextAsset>("a")) << places;
    }
    EXPECT_TRUE(Bundle::FromMemory(whole)->Load<TextAsset>("rain"));
}

TEST(BundleManifest, NamesDirectAndAllDependencies) {
    auto bundle = Bundle::FromMemory(
        Pack("assetbundles", {{"BundleManifest", BundleManifest::assetName,
                               R"({"bundles": {"a": ["b", "c"], "b": ["c", "a"], "c": []}})"}}));
    auto manifest = bundle->Load<BundleManifest>(BundleManifest::assetName);
    EXPECT_THAT(manifest->DirectDependencies("a"), ElementsAre("b", "c"));
    EXPECT_THAT(manifest->AllDependencies("a"), ElementsAre("c", "b"));
    EXPECT_THAT(manifest->AllDependencies("unknown"), ElementsAre());
}
