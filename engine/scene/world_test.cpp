#include "engine/scene/world.h"

#include <gmock/gmock.h>

#include "engine/scene/known.h"
#include "engine/scene/theme.h"
#include "tests/support/log_capture.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

std::vector<std::string> diary;

// Notes every callback that it gets.
class Diarist : public Component {
public:
    std::string name = "d";
    Ref<Diarist> friendOfMine;
    void Fields(auto& io) {
        io("name", name);
        io("friend", friendOfMine);
    }
    static void Operations(auto& list) { list("Rename", &Diarist::Rename); }
    void Rename(const std::string& to) { name = to; }

    void OnCreated() override { Note("created"); }
    void OnEnabled() override { Note("enabled"); }
    void OnStart() override { Note("start"); }
    void OnFrame(float) override { Note("frame"); }
    void OnLateFrame(float) override { Note("late"); }
    void OnFixedStep(float) override { Note("fixed"); }
    void OnPause(bool paused) override { Note(paused ? "paused" : "resumed"); }
    void OnDisabled() override { Note("disabled"); }
    void OnDestroyed() override { Note("destroyed"); }

private:
    void Note(const char* what) { diary.push_back(name + " " + what); }
};

class EarlyDiarist : public Diarist {
public:
    static constexpr int order = -5;
    EarlyDiarist() { name = "early"; }
};

class Plain : public Component {};

class Thrower : public Component {
public:
    void OnFrame(float) override { throw Error("frame failed"); }
};

// Takes its next sibling along.
class Jealous : public Diarist {
public:
    void OnDestroyed() override {
        Diarist::OnDestroyed();
        auto next = Owner().SiblingIndex() + 1;
        if (next < Owner().Parent()->ChildCount()) Owner().Parent()->Child(next).DestroyNow();
    }
};

struct WorldTest : testing::Test {
    WorldTest() { diary.clear(); }
    std::vector<std::string> Diary() { return std::exchange(diary, {}); }
    World world;
};

}  // namespace

TEST_F(WorldTest, RunsTheCallbacksOfAComponentInOrder) {
    SceneObject& object = SceneObject::Create("o");
    Diarist& diarist = object.Add<Diarist>();
    EXPECT_THAT(Diary(), ElementsAre("d created", "d enabled"));
    world.Step(0.021f);
    EXPECT_THAT(Diary(), ElementsAre("d start", "d fixed", "d frame", "d late"));
    diarist.SetEnabled(false);
    world.Step(0.001f);
    EXPECT_THAT(Diary(), ElementsAre("d disabled"));
    diarist.SetEnabled(true);
    object.Destroy();
    EXPECT_EQ(SceneObject::Find("o"), Ref(object));
    world.Step(0.001f);
    EXPECT_THAT(Diary(), ElementsAre("d enabled", "d frame", "d late", "d disabled", "d destroyed"));
    EXPECT_FALSE(SceneObject::Find("o"));
}

TEST_F(WorldTest, CreatesTheComponentsOfAnInactiveObjectWhenItIsFirstSwitchedOn) {
    SceneObject& parent = SceneObject::Create("parent");
    parent.SetActive(false);
    SceneObject& child = SceneObject::Create("child", &parent);
    child.Add<Diarist>();
    child.Add<EarlyDiarist>();
    world.Step(0.001f);
    EXPECT_THAT(Diary(), ElementsAre());
    parent.SetActive(true);
    EXPECT_THAT(Diary(), ElementsAre("early created", "early enabled", "d created", "d enabled"));
    parent.SetActive(false);
    world.Step(0.001f);
    EXPECT_THAT(Diary(), ElementsAre("early disabled", "d disabled"));
}

TEST_F(WorldTest, GoesOnAfterAnErrorInACallback) {
    LogCapture log;
    SceneObject& object = SceneObject::Create("o");
    object.Add<Thrower>();
    object.Add<Diarist>();
    world.Step(0.001f);
    EXPECT_THAT(Diary(), ElementsAre("d created", "d enabled", "d start", "d frame", "d late"));
    EXPECT_THAT(log.Texts(LogKind::Exception), ElementsAre("frame failed"));
}

TEST_F(WorldTest, LosesNoRealTimeInALongFrame) {
    world.time.longestStep = 0.5f;
    world.time.scale = 2;
    world.Step(9);
    EXPECT_EQ(world.time.step, 1);
    EXPECT_EQ(world.time.sinceStart, 1);
    EXPECT_EQ(world.time.unscaledStep, 9);
    EXPECT_EQ(world.time.unscaledSinceStart, 9);
}

TEST_F(WorldTest, EmptiesReferencesWhenTheObjectGoesAndNotBefore) {
    SceneObject& object = SceneObject::Create("o");
    Ref<Plain> plain = object.Add<Plain>();
    Ref<SceneObject> child = SceneObject::Create("child", &object);
    object.Destroy();
    EXPECT_TRUE(plain);
    world.Step(0);
    EXPECT_FALSE(plain);
    EXPECT_FALSE(child);
    SceneObject& other = SceneObject::Create("o");
    plain = other.Add<Plain>();
    other.DestroyNow();
    EXPECT_FALSE(plain);
}

TEST_F(WorldTest, TellsEachOneOnceThatItGoesWhoeverElseGoesMeanwhile) {
    SceneObject& parent = SceneObject::Create("parent");
    for (const char* name : {"a", "b", "c", "d"})
        SceneObject::Create(name, &parent).Add<Jealous>().name = name;
    Diary();
    parent.DestroyNow();
    EXPECT_THAT(Diary(),
                testing::UnorderedElementsAre("a disabled", "a destroyed", "b disabled", "b destroyed",
                                              "c disabled", "c destroyed", "d disabled", "d destroyed"));
}

TEST_F(WorldTest, FindsActiveObjectsByPathAndInactiveChildren) {
    SceneObject& root = SceneObject::Create("Root");
    SceneObject& canvas = SceneObject::Create("Canvas", &root);
    SceneObject& tip = SceneObject::Create("Tip", &canvas);
    SceneObject& slashed = SceneObject::Create("prefab/Player");
    EXPECT_EQ(SceneObject::Find("Root/Canvas/Tip"), Ref(tip));
    EXPECT_EQ(SceneObject::Find("prefab/Player"), Ref(slashed));
    tip.SetActive(false);
    EXPECT_FALSE(SceneObject::Find("Root/Canvas/Tip"));
    SceneObject& nextTip = SceneObject::Create("Tip", &canvas);
    EXPECT_EQ(SceneObject::Find("Root/Canvas/Tip"), Ref(nextTip));
    canvas.SetActive(false);
    EXPECT_FALSE(SceneObject::Find("Root/Canvas/Tip"));
    EXPECT_EQ(root.Child("Canvas/Tip"), Ref(tip));
    EXPECT_THROW(root.Need<Plain>("Canvas/Tip"), NullReferenceError);
}

TEST_F(WorldTest, KeepsPlaceAndOrderWhenParentsChange) {
    SceneObject& a = SceneObject::Create("a");
    a.transform.localPosition = {10, 0, 0};
    a.transform.localScale = {2, 2, 2};
    a.transform.SetLocalAngles({0, 0, 90});
    SceneObject& b = SceneObject::Create("b");
    SceneObject& c = SceneObject::Create("c", &a);
    b.transform.localPosition = {10, 4, 0};
    b.SetParent(&a);
    EXPECT_NEAR(b.transform.localPosition.x, 2, 1e-5);
    EXPECT_NEAR(b.transform.Position().y, 4, 1e-5);
    b.SetSiblingIndex(0);
    EXPECT_EQ(&a.Child(0), &b);
    EXPECT_EQ(c.SiblingIndex(), 1u);
    EXPECT_THROW(a.SetParent(&b), ArgumentError);
}

TEST_F(WorldTest, KnowsAllOfAKindAfterEveryChangeOfTheTree) {
    SceneObject &first = SceneObject::Create("first"), &second = SceneObject::Create("second");
    SceneObject& third = SceneObject::Create("third");
    Plain& plain = first.Add<Plain>();
    world.openScene = [](const std::string& name) {
        return Template::Read(R"({"children": [{"name": "root", "Plain": {}}]})", name, {});
    };
    ComponentClass::Register<Plain>();
    const std::pair<const char*, std::function<void()>> changes[] = {
        {"a component comes", [&] { second.Add<Plain>(), third.Add<Plain>(); }},
        {"another order", [&] { first.SetSiblingIndex(1); }},
        {"another parent", [&] { second.SetParent(&third); }},
        {"a copy", [&] { third.Clone(); }},
        {"another scene", [&] { third.KeepAcrossScenes(); }},
        {"a component goes", [&] { plain.Destroy(), world.Step(0); }},
        {"an object goes", [&] { second.DestroyNow(); }},
        {"a new scene", [&] { world.LoadScene("next"), world.Step(0); }},
    };
    for (const auto& [what, change] : changes) {
        const auto before = Known<Plain>();
        change();
        EXPECT_NE(Known<Plain>(), before) << what;
        EXPECT_EQ(Known<Plain>(), world.FindAll<Plain>(Inactive::Include)) << what;
    }
}

TEST_F(WorldTest, ClonesATreeWithReferencesIntoTheCopy) {
    SceneObject& tree = SceneObject::Create("tree");
    Diarist& first = tree.Add<Diarist>();
    Diarist& second = SceneObject::Create("leaf", &tree).Add<Diarist>();
    first.name = "first";
    first.friendOfMine = second;
    second.friendOfMine = SceneObject::Create("outside").Add<Diarist>();
    second.SetEnabled(false);
    Diary();
    SceneObject& copy = tree.Clone();
    EXPECT_EQ(Diary().front(), "first created");
    EXPECT_NE(copy.Name(), "tree");
    EXPECT_EQ(copy.Get<Diarist>()->friendOfMine, copy.Child("leaf")->Get<Diarist>());
    EXPECT_EQ(copy.Need<Diarist>("leaf").friendOfMine, second.friendOfMine);
    EXPECT_FALSE(copy.Need<Diarist>("leaf").Enabled());
}

TEST_F(WorldTest, ReadsTemplatesAndNamesThePlaceOfAnError) {
    ComponentClass::Register<Diarist, Plain>();
    auto tree =
        Template::Read(R"({"name": "Tip", "Diarist": {"name": "x", "friend": "A/B"}, "Plain": [{}, {}],
        "children": [{"name": "A", "active": false, "children": [{"name": "B", "Diarist": {}}]}]})",
                       "tip.json", {});
    EXPECT_THAT(Diary(), ElementsAre());
    SceneObject& tip = tree->Root().Clone();
    EXPECT_EQ(tip.GetAll<Plain>().size(), 2u);
    EXPECT_EQ(tip.Get<Diarist>()->friendOfMine, tip.Child("A/B")->Get<Diarist>());

    struct Case {
        const char *text, *error;
    };
    for (auto [text, error] :
         {Case{R"({"Diarsit": {}})", "tip.json: Diarsit: there is no such component"},
          Case{R"({"children": [{}, {"Diarist": {"nmae": 1}}]})",
               "tip.json: children[1].Diarist.nmae: there is no such field"},
          Case{R"({"Diarist": {"friend": "A"}})", "tip.json: Diarist.friend: there is no object \"A\""},
          Case{R"({"position": [0, -1e39, 0]})", "tip.json: position[1]: expected a smaller number"},
          Case{R"({"size": 3})", "tip.json: size: there is no such field"}}) {
        try {
            Template::Read(text, "tip.json", {});
            ADD_FAILURE() << text;
        } catch (const ArgumentError& caught) {
            EXPECT_STREQ(caught.what(), error);
        }
    }
}

TEST_F(WorldTest, IncludesTemplatesAndSetsWhatDiffersInThem) {
    ComponentClass::Register<Diarist, Plain>();
    auto theme = Asset::Make<Theme>();
    theme->colors = {{"ink", "#5b3a29"}};
    theme->sizes = {{"place", Json::Array{1, 2, 3}}};
    Ref<Template> part;
    auto find = [&](const std::string& name, std::string_view, ReferenceSource::Fits) -> Ref<Asset> {
        if (name == Theme::assetName) return theme;
        return name == "Part" ? part : nullptr;
    };
    part = Template::Read(R"({"name": "Part", "position": "$place", "Diarist": {"name": "x", "friend": "A"},
                              "children": [{"name": "A", "tag": "$ink", "Diarist": {"name": "$$5"}}]})",
                          "Part", find);
    auto whole = Template::Read(R"({"children": [
            {"include": "Part", "name": "First", "Diarist": {"name": "first"},
             "set": {"A": {"Diarist": {"friend": "Second"}, "Plain": {}, "children": [{"name": "New"}]}}},
            {"include": "Part", "name": "Second"}]})",
                                "whole", find);
    SceneObject &first = *whole->Root().Child("First"), &second = *whole->Root().Child("Second");
    EXPECT_EQ(first.transform.localPosition, (Vector3{1, 2, 3}));
    ASSERT_EQ(first.GetAll<Diarist>().size(), 1u);
    EXPECT_EQ(first.Get<Diarist>()->name, "first");
    EXPECT_EQ(first.Get<Diarist>()->friendOfMine, first.Child("A")->Get<Diarist>());
    EXPECT_EQ(first.Need<Diarist>("A").friendOfMine, second.Get<Diarist>());
    EXPECT_TRUE(first.Child("A/New"));
    EXPECT_EQ(second.Get<Diarist>()->name, "x");
    EXPECT_EQ(second.Need<Diarist>("A").name, "$5");
    EXPECT_EQ(second.Child("A")->tag, "#5b3a29");
    EXPECT_FALSE(second.Child("A")->Get<Plain>());

    struct Case {
        const char *text, *error;
    };
    for (auto [text, error] :
         {Case{R"({"children": [{"include": "Prat"}]})",
               "children[0].include: there is no Template \"Prat\""},
          Case{R"({"include": "Part", "set": {"B": {}}})", "set.B: there is no such object"},
          Case{R"({"include": "Part", "set": {"A": {"Diarist": {"nmae": 1}}}})",
               "set.A.Diarist.nmae: there is no such field"},
          Case{R"({"children": [{"tag": "$inc"}]})", "children[0].tag: the theme has no \"inc\""}}) {
        try {
            Template::Read(text, "whole", find);
            ADD_FAILURE() << text;
        } catch (const ArgumentError& caught) {
            EXPECT_EQ(caught.what(), std::string("whole: ") + error);
        }
    }
}

TEST_F(WorldTest, ReplacesScenesBetweenFramesAndTellsBeforeAnyStart) {
    ComponentClass::Register<Diarist>();
    world.sceneList = {"splash", "Login"};
    world.openScene = [](const std::string& name) {
        return Template::Read(R"({"children": [{"name": "root", "Diarist": {"name": ")" + name + R"("}}]})",
                              name, {});
    };
    world.sceneLoaded.Add(
        [](const Scene& scene, LoadMode) { diary.push_back("loaded " + std::to_string(scene.buildIndex)); });
    SceneObject& kept = SceneObject::Create("kept");
    kept.KeepAcrossScenes();
    world.LoadScene("splash");
    EXPECT_THAT(Diary(), ElementsAre());
    world.Step(0.001f);
    EXPECT_THAT(Diary(), ElementsAre("splash created", "splash enabled", "loaded 0", "splash start",
                                     "splash frame", "splash late"));
    auto load = world.LoadScene("Login");
    world.Step(0.001f);
    EXPECT_TRUE(load->Done());
    EXPECT_THAT(Diary(), ElementsAre("splash disabled", "splash destroyed", "Login created", "Login enabled",
                                     "loaded 1", "Login start", "Login frame", "Login late"));
    EXPECT_TRUE(SceneObject::Find("kept"));
}

TEST_F(WorldTest, DeliversMessagesByNameInALaterFrame) {
    LogCapture log;
    Diarist& diarist = SceneObject::Create("Receiver").Add<Diarist>();
    World::PostMessage("Receiver", "Rename", "new");
    World::PostMessage("Nobody", "Rename", "new");
    World::PostMessage("Receiver", "Dance", "new");
    EXPECT_EQ(diarist.name, "d");
    world.Step(0);
    EXPECT_EQ(diarist.name, "new");
    EXPECT_THAT(log.Texts(), ElementsAre("no object \"Nobody\" for the message Rename",
                                         "Receiver has no operation Dance"));
}
