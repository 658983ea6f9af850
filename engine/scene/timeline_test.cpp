/*
 * Tests TimelineDirector by stepping a world by hand. The fixture reads a timeline of two tracks
 * from JSON: one holds an animation that begins at 0.5 s, the other two clips that write down each
 * of their callbacks in a shared list. The tests play, pause and step it, then compare a position
 * or that list. The first frame after a fresh Play passes no time, so the timeline stands one step
 * behind the world.
 */
#include <gmock/gmock.h>

#include "engine/scene/animator.h"
#include "engine/scene/asset_json.h"
#include "engine/scene/timeline_director.h"
#include "engine/scene/world.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

// Global, because the asset makes its behaviours without knowing the test. The fixture empties it
// for each one.
std::vector<std::string> told;

struct Teller : PlayableBehaviour {
    void OnGraphStart(const SharedPlayable&) override { told.emplace_back("start"); }
    void OnGraphStop(const SharedPlayable&) override { told.emplace_back("stop"); }
    void OnBehaviourPlay(const SharedPlayable& clip, const FrameInfo&) override { Tell("play", *clip); }
    void OnBehaviourPause(const SharedPlayable& clip, const FrameInfo&) override { Tell("pause", *clip); }
    void PrepareFrame(const SharedPlayable&, const FrameInfo&) override { told.emplace_back("frame"); }
    static void Tell(const char* what, const Playable& clip) {
        told.push_back(what + std::string(" ") + clip.name);
    }
};
struct TellerAsset : PlayableAsset {
    std::unique_ptr<PlayableBehaviour> CreatePlayable() const override { return std::make_unique<Teller>(); }
};

struct TimelineTest : testing::Test {
    TimelineTest() {
        // Answers the names in the JSON: "teller" gives a clip that takes notes, any other name a
        // walk that moves x from 0 to 10 in one second.
        auto find = [](const std::string& name, std::string_view, ReferenceSource::Fits) -> Ref<Asset> {
            if (name == "teller") return Asset::Make<TellerAsset>();
            return AnimationClip::Read(R"({"curves": [{"component": "Transform", "field": "position.x",
                "keys": [[0, 0], [1, 10]]}]})",
                                       "walk");
        };
        director.SetAsset(ReadAssetJson<TimelineAsset>(R"({"tracks": [
            {"name": "Cat", "clips": [{"animation": "walk", "start": 0.5}]},
            {"name": "Notes", "clips": [{"name": "A", "playable": "teller", "length": 0.5},
                                        {"name": "B", "playable": "teller", "start": 0.6, "length": 0.1}]}]})",
                                                       "timeline", find));
        told.clear();
    }
    ~TimelineTest() override { Asset::ReleaseUnreferenced(); }

    World world;
    // Has to come after world: members are made in this order, and the object needs a world to
    // live in.
    TimelineDirector& director = SceneObject::Create("director").Add<TimelineDirector>();
};

}  // namespace

TEST_F(TimelineTest, MovesWhatIsBoundToItsTracks) {
    auto& cat = SceneObject::Create("cat");
    director.SetBinding(0, cat.Add<Animator>());
    director.Play();
    world.Step(0.25f);
    world.Step(0.25f);
    EXPECT_EQ(cat.transform.localPosition.x, 0);
    world.Step(0.25f);
    // The frames so far stood at 0, 0.25 and 0.5. This one stands at 1, which is 0.5 s into the
    // clip, so x is half of 10.
    world.Step(0.5f);
    EXPECT_FLOAT_EQ(cat.transform.localPosition.x, 5);
    EXPECT_TRUE(director.IsPlaying());
    // Goes to 2, past the end at 1.5. The last key must still be shown before the director stops.
    world.Step(1);
    EXPECT_FLOAT_EQ(cat.transform.localPosition.x, 10);
    EXPECT_FALSE(director.IsPlaying());
}

TEST_F(TimelineTest, TellsTheClipsHowTheyGetOn) {
    director.Play();
    EXPECT_THAT(told, ElementsAre("start", "start"));
    told.clear();
    world.Step(0.1f);
    director.Pause();
    world.Step(10);
    director.Play();
    EXPECT_THAT(told, ElementsAre("play A", "frame", "pause A", "play A"));
    told.clear();
    world.Step(0.8f);  // Passes over all of B.
    EXPECT_THAT(told, ElementsAre("frame", "pause A", "play B", "frame", "pause B"));
    told.clear();
    // The first track lasts until 1.5, so the director still plays here and "stop" comes from its
    // removal.
    director.Owner().DestroyNow();
    EXPECT_THAT(told, ElementsAre("stop", "stop"));
}
