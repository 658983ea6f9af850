/*
 * Plays clips on an object through ClipPlayer and Animator and checks the values, events and
 * states that result. Picture is the component the clips move; it records the events it hears and
 * the changes it is told of. Most expectations follow from counting steps: the first step after a
 * start shows time 0, so Steps(3) at a quarter of a second ends at 0.5 seconds, not 0.75.
 */
#include <gmock/gmock.h>

#include "engine/scene/animator.h"
#include "engine/scene/clip_player.h"
#include "engine/scene/world.h"
#include "tests/support/log_capture.h"

using namespace Engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Something to see on an object, that hears the clips' events.
class Picture : public Component {
public:
    Color color;
    Vector2 size;
    float alpha = 1;
    int changes = 0;
    std::vector<std::string> notices;
    void Fields(auto& io) {
        io("color", color);
        io("size", size);
        io("alpha", alpha);
    }
    // The names by which clip events reach these methods.
    static void Operations(auto& list) {
        list("Notice", &Picture::Notice);
        list("Restart", &Picture::Restart);
    }
    void Notice(const std::string& text) { notices.push_back(text); }
    // The explicit start of 0 matters: without it, a state that is already running would just go
    // on.
    void Restart() { Owner().Get<Animator>()->CrossFade("open", 0, 0); }
    void OnAnimated() override { ++changes; }
};

struct AnimationTest : testing::Test {
    static Ref<AnimationClip> Clip(const char* name, ClipCurve curve, bool loop = false) {
        auto clip = Asset::Make<AnimationClip>();
        clip->name = name;
        clip->curves = {std::move(curve)};
        clip->loop = loop;
        return clip;
    }
    // Two states that move the alpha: "open" rises to 4 within a second, "close" stays at 10.
    Ref<AnimatorController> Controller() {
        auto controller = Asset::Make<AnimatorController>();
        controller->states = {{"open", Clip("Open", {"", "Picture", "alpha", Curve::Line(0, 4, 1)})},
                              {"close", Clip("Close", {"", "Picture", "alpha", Curve::Line(10, 10, 1)})}};
        return controller;
    }
    void Steps(int count, float seconds = 0.25f) {
        for (int i = 0; i < count; ++i) world.Step(seconds);
    }
    ~AnimationTest() override { Asset::ReleaseUnreferenced(); }

    World world;
    // Create is given no world, so the fixture's world has to be declared, and thus built, before
    // this.
    SceneObject& object = SceneObject::Create("toast");
    Picture& picture = object.Add<Picture>();
};

}  // namespace

TEST_F(AnimationTest, PlaysTwoClipsTogetherOverChildrenFieldsAndPlaces) {
    SceneObject& child = SceneObject::Create("Text", &object);
    Picture& text = child.Add<Picture>();
    auto& player = object.Add<ClipPlayer>();
    auto fade = Clip("fade", {"Text", "Picture", "color.a", Curve::Line(0, 1, 0.5f)});
    fade->curves.push_back({"", "Transform", "rotation.z", Curve::Line(0, 90, 0.5f)});
    player.AddClip("fadeInClip", fade);
    player.AddClip("moveClip", Clip("move", {"", "Transform", "position.y", Curve::Line(8, 0, 1)}));
    player.Play("fadeInClip");
    player.Play("moveClip");
    // Time 0: the fade shows its first value, and the component is told once.
    Steps(1);
    EXPECT_EQ(text.color.a, 0);
    EXPECT_EQ(text.changes, 1);
    // At 0.25 seconds the half-second clips are halfway, 0.5 and 45 degrees, and the one-second
    // fall from 8 has come to 6.
    Steps(1);
    EXPECT_EQ(text.color.a, 0.5f);
    EXPECT_EQ(object.transform.localPosition.y, 6);
    EXPECT_NEAR(object.transform.LocalAngles().z, 45, 1e-3);
    Steps(1);
    EXPECT_EQ(text.color.a, 1);
    EXPECT_FALSE(player.IsPlaying("fadeInClip"));
    EXPECT_TRUE(player.IsPlaying("moveClip"));

    // A new clip under the old name takes its place.
    player.AddClip("moveClip", Clip("move", {"", "Transform", "position.y", Curve::Line(4, 5, 0.25f)}));
    player.Play("moveClip");
    // Times 0, 0.25 and 0.5: the new clip ends at 0.25 and its last value 5 stays.
    Steps(3);
    EXPECT_EQ(object.transform.localPosition.y, 5);
}

TEST_F(AnimationTest, CallsEachEventOnceAndInOrderHoweverLongTheFrame) {
    auto clip = Clip("c", {"", "Picture", "alpha", Curve::Line(0, 1, 1)});
    // Added out of order on purpose; the clip sorts them.
    clip->AddEvent({1, "Notice", "end"});
    clip->AddEvent({0, "Notice", "start"});
    clip->AddEvent({0.5f, "Notice", "middle"});
    auto& player = object.Add<ClipPlayer>();
    player.AddClip("c", clip);
    player.Play("c");
    Steps(1);
    EXPECT_THAT(picture.notices, ElementsAre("start"));
    // The first of these long frames passes both remaining events, and the second must not repeat
    // any.
    Steps(2, 5);
    EXPECT_THAT(picture.notices, ElementsAre("start", "middle", "end"));

    picture.notices.clear();
    clip->loop = true;
    player.Play("c");
    Steps(1);
    // Two seconds from time 0 pass the middle and end of two rounds, and the start of the second
    // and third. The first "start" came with the step before.
    Steps(1, 2);
    EXPECT_THAT(picture.notices, ElementsAre("start", "middle", "end", "start", "middle", "end", "start"));
}

TEST_F(AnimationTest, KeepsARunningStateAndRestartsItOnlyWhenTold) {
    auto& animator = object.Add<Animator>();
    // Without a controller this has no effect, and the state's hash stays 0.
    animator.Play("open");
    EXPECT_EQ(animator.CurrentState().hash, 0);
    animator.SetController(Controller());
    Steps(3);
    EXPECT_EQ(picture.alpha, 2);
    EXPECT_EQ(animator.CurrentState().hash, Animator::Hash("open"));
    EXPECT_EQ(animator.CurrentState().normalizedTime, 0.5f);
    // Already running, so it goes on from 0.5 to 0.75 and the alpha from 2 to 3.
    animator.Play("open");
    Steps(1);
    EXPECT_EQ(picture.alpha, 3);
    animator.CrossFade("open", 0, 0);
    // The animator is long registered and gets the full 0.25 here, so the new playback itself has
    // to show its beginning first.
    Steps(1);
    EXPECT_EQ(picture.alpha, 0);
    animator.speed = 0;
    Steps(3);
    EXPECT_EQ(picture.alpha, 0);
    animator.speed = 2;
    // Twice the speed makes 0.5 seconds of 0.25, and the alpha 4 * 0.5 = 2.
    Steps(1);
    EXPECT_EQ(picture.alpha, 2);
    animator.SetEnabled(false);
    Steps(3);
    animator.SetEnabled(true);
    // Switching on registers the animator anew, and its first step is 0, so the alpha is still 2.
    Steps(1);
    EXPECT_EQ(picture.alpha, 2);
    Steps(3);
    // 0.5 + 3 * 0.25 * 2 = 2: normalized time counts on past the end even when the clip doesn't
    // loop.
    EXPECT_EQ(animator.CurrentState().normalizedTime, 2);
    LogCapture log;
    animator.Play("none");
    EXPECT_THAT(log.Texts(), ElementsAre(HasSubstr("none")));
}

TEST_F(AnimationTest, FadesFromOneStateToTheNext) {
    auto& animator = object.Add<Animator>();
    animator.SetController(Controller());
    Steps(5);
    EXPECT_EQ(picture.alpha, 4);
    animator.CrossFade("close", 1);
    Steps(1, 0.5f);
    // Half of the fade is over: 4 + (10 - 4) * 0.5 = 7. Until the fade ends, the old state is the
    // current one.
    EXPECT_EQ(picture.alpha, 7);
    EXPECT_EQ(animator.CurrentState().name, "open");
    EXPECT_EQ(animator.NextState().name, "close");
    Steps(1, 0.5f);
    EXPECT_EQ(picture.alpha, 10);
    EXPECT_EQ(animator.CurrentState().name, "close");
    EXPECT_EQ(animator.NextState().hash, 0);
}

TEST_F(AnimationTest, FollowsTransitionsWhenAParameterOrTheEndOfAClipAllows) {
    auto controller = Controller();
    controller->parameters = {{"play", 0}};
    // The first waits for "play" to be 1, the default value. The second names no parameter and so
    // waits for the end of the clip.
    controller->transitions = {{"open", "close", "play"}, {"close", "open"}};
    auto& animator = object.Add<Animator>();
    animator.SetController(controller);
    // 1.75 seconds, well past the end of "open", which alone must not lead on.
    Steps(8);
    EXPECT_EQ(animator.CurrentState().name, "open");
    EXPECT_TRUE(animator.HasParameter(Animator::Hash("play")));
    animator.SetParameter("play", true);
    Steps(1);
    EXPECT_EQ(animator.CurrentState().name, "close");
    // Otherwise "open" would lead to "close" again as soon as it is back.
    animator.SetParameter("play", false);
    // "close" was shown at 0 already. Four steps bring it to its end, the fifth finds it there and
    // switches.
    Steps(6);
    EXPECT_EQ(animator.CurrentState().name, "open");
}

TEST_F(AnimationTest, GivesAnObjectClipsOfItsOwn) {
    auto shared = Controller();
    auto own = shared->CopyWithClips();
    own->Clips()[0]->AddEvent({0, "Notice", "Open@start"});
    own->Clips()[0]->AddEvent({1, "Restart", ""});
    auto& animator = object.Add<Animator>();
    animator.SetController(own);
    // The fifth step reaches time 1, where the clip restarts itself; the new run is first shown in
    // the next step.
    Steps(5);
    EXPECT_THAT(picture.notices, ElementsAre("Open@start"));
    Steps(2);
    EXPECT_EQ(picture.alpha, 1);
    EXPECT_THAT(picture.notices, ElementsAre("Open@start", "Open@start"));
    EXPECT_TRUE(shared->Clips()[0]->Events().empty());
}

TEST_F(AnimationTest, ReadsClipsAndControllersFromTheirFiles) {
    auto clip = AnimationClip::Read(R"({"loop": true, "curves": [{"component": "Picture", "field": "size.x",
                                        "keys": [[0, 1], [2, 3]]}], "events": [{"time": 1, "operation": "Notice"}]})",
                                    "spin");
    EXPECT_EQ(clip->Length(), 2);
    EXPECT_EQ(clip->curves[0].keys.At(0.5f), 1.5f);
    auto find = [&](const std::string& name, std::string_view, auto) {
        return name == "spin" ? clip : nullptr;
    };
    auto controller = AnimatorController::Read(R"({"states": [{"name": "loading", "clip": "spin"}]})",
                                               "wheel", AssetFinder(find));
    EXPECT_EQ(controller->Clips()[0], clip);

    auto errorOf = [&](const char* text) -> std::string {
        try {
            AnimatorController::Read(text, "wheel", AssetFinder(find));
        } catch (const ArgumentError& error) {
            return error.what();
        }
        return "no error";
    };
    // The message leads to the place: the asset's name, then the path of the field.
    EXPECT_EQ(errorOf(R"({"states": [{"clip": "none"}]})"),
              "wheel: states[0].clip: there is no AnimationClip \"none\"");
    // An unknown field is refused, so a misspelled one can't pass unnoticed.
    EXPECT_THAT(errorOf(R"({"stats": []})"), HasSubstr("wheel: stats"));
}
