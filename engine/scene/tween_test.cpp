/*
 * Tests tweens and sequences by stepping a world with chosen frame lengths and comparing the
 * values and notes that they leave. A tween's first frame passes no time and shows its beginning,
 * so after n equal steps it stands at n - 1 of them. Many tests repeat one sequence with short and
 * very long frames, since its callbacks must come in the same order and number either way. Others
 * stop it, play it again or remove its owner from within a callback, where the order of the steps
 * in Tween::Advance and Seek matters most.
 */
#include "engine/scene/tween.h"

#include <gmock/gmock.h>

#include "engine/scene/world.h"
#include "tests/support/log_capture.h"

using namespace Engine;
using testing::ElementsAre;
using testing::FloatNear;

namespace {

struct TweenTest : testing::Test {
    // The value after each of so many steps.
    std::vector<float> Steps(int count, float seconds = 0.25f) {
        std::vector<float> values;
        for (int i = 0; i < count; ++i) {
            world.Step(seconds);
            values.push_back(value);
        }
        return values;
    }
    // Linear, so that the expected values can be told by heart. It starts from what value is when
    // the tween begins, not from 0.
    std::shared_ptr<Tween> To(float target, float seconds) {
        auto tween =
            Tween::To<float>([this] { return value; }, [this](float v) { value = v; }, target, seconds);
        tween->ease = Ease::Linear;
        return tween;
    }
    // The text is copied into the function, which outlives this call.
    auto Note(std::string text) {
        return [this, text] { notes.push_back(text); };
    }

    World world;
    float value = 0;
    std::vector<std::string> notes;
};

}  // namespace

TEST_F(TweenTest, ShowsItsBeginningFirstAndItsExactEndLast) {
    auto tween = To(4, 1);
    tween->completed.Add(Note("done"));
    tween->Play();
    EXPECT_THAT(Steps(4), ElementsAre(0, 1, 2, 3));
    EXPECT_TRUE(notes.empty());
    // The time goes from 0.75 to 1.05, but the end shows exactly 4 and not 4.2. The second step
    // changes nothing more.
    EXPECT_THAT(Steps(2, 0.3f), ElementsAre(4, 4));
    EXPECT_THAT(notes, ElementsAre("done"));
    EXPECT_FALSE(tween->Running());
}

TEST_F(TweenTest, RepeatsFromTheStartOrBackAndForthAfterItsDelay) {
    auto tween = To(4, 1);
    tween->delay = 0.5f;
    tween->loops = 2;
    tween->Play();
    // The delay lasts until 0.5. At 1.5 the first round ends and the second begins, which shows 0
    // and not 4; only the very last round shows its end.
    EXPECT_THAT(Steps(12), ElementsAre(0, 0, 0, 1, 2, 3, 0, 1, 2, 3, 4, 4));
    EXPECT_THROW(tween->Play(), Error) << "it has let go of what it moved";
    // The new tween reads its beginning from here, and the one before left 4.
    value = 0;
    tween = To(4, 1);
    tween->loops = -1;
    tween->loopKind = LoopKind::BackAndForth;
    tween->Play();
    // Odd rounds run backwards: at 1.25 the second round is a quarter done and shows 1 - 0.25 of
    // the way, which is 3.
    EXPECT_THAT(Steps(10), ElementsAre(0, 1, 2, 3, 4, 3, 2, 1, 0, 1));
    tween->Stop();
    EXPECT_THAT(Steps(1), ElementsAre(1));
}

TEST_F(TweenTest, StillMovesAfterAMonth) {
    auto tween = To(4, 1);
    tween->loops = -1;
    tween->Play();
    Steps(2, 30 * 24 * 60 * 60);
    // Around 2,592,000 seconds neighbouring floats lie 0.25 apart, so a float would swallow steps
    // of 1/60. Thirty of them must make half a round, which is 2 of 4.
    Steps(30, 1 / 60.0f);
    EXPECT_THAT(value, FloatNear(2, 0.01f));
}

TEST_F(TweenTest, EndsWithItsOwnerWithoutCompleting) {
    SceneObject& owner = SceneObject::Create("owner");
    auto tween = To(4, 1);
    tween->completed.Add(Note("done"));
    tween->Play(owner);
    Steps(2);
    // Destroy waits for the end of the frame, so the tween moves once more, from 1 to 2. In the
    // next frame it finds its owner gone and ends.
    owner.Destroy();
    EXPECT_THAT(Steps(4), ElementsAre(2, 2, 2, 2));
    EXPECT_TRUE(notes.empty());
    EXPECT_FALSE(tween->Running());
}

TEST_F(TweenTest, RunsASequenceStepByStep) {
    auto make = [this] {
        auto sequence = std::make_shared<Sequence>();
        sequence->Append(To(4, 1));
        sequence->AppendCallback([this] { value = 10; });
        sequence->AppendInterval(0.5f);
        sequence->AppendCallback(Note("fade"));
        sequence->Append(To(6, 0.5f));
        // Shares the start of the move to 6, at 1.5, but ends sooner, at 1.75. From then on it is
        // over and no longer sets the value, so the longer one has the last word with 6.
        auto joined = To(0, 0.25f);
        joined->completed.Add(Note("joined"));
        sequence->Join(joined);
        sequence->completed.Add(Note("done"));
        return sequence;
    };
    make()->Play();
    // At 1 the first move reaches 4 and the callback after it sets 10 in the same frame, so 4 is
    // never seen.
    EXPECT_THAT(Steps(6), ElementsAre(0, 1, 2, 3, 10, 10));
    EXPECT_TRUE(notes.empty());
    Steps(2);
    EXPECT_THAT(notes, ElementsAre("fade", "joined"));
    EXPECT_THAT(Steps(1), ElementsAre(6));
    EXPECT_THAT(notes, ElementsAre("fade", "joined", "done"));

    // A single long frame misses no step, and a second round repeats them.
    notes.clear();
    auto sequence = make();
    sequence->loops = 2;
    sequence->Play();
    // Stands at 2, the end of the first round, whose steps are all made up for before the second
    // begins.
    Steps(2, 2);
    Steps(1, 5);
    EXPECT_THAT(notes, ElementsAre("fade", "joined", "fade", "joined", "done"));
}

TEST_F(TweenTest, CallsBackOnceARoundWhateverItsFramesAre) {
    // One round takes 0.3 s. A frame of 1/60 cuts it into many pieces, while one of 9 s passes
    // over all seven rounds at once.
    for (float frame : {0.1f, 0.3f, 1 / 60.0f, 0.07f, 0.5f, 9.0f}) {
        auto inner = std::make_shared<Sequence>();
        inner->AppendInterval(0.1f);
        inner->AppendCallback(Note("inner"));
        inner->loops = 2;
        auto sequence = std::make_shared<Sequence>();
        sequence->AppendCallback(Note("first"));
        sequence->Append(inner);
        sequence->AppendInterval(0.1f);
        sequence->AppendCallback(Note("last"));
        sequence->completed.Add(Note("done"));
        sequence->loops = 7;
        // Sequence hides the field, so it takes the base class to reach it. Begin sets it back to
        // Restart, as callbacks can't be played backwards.
        static_cast<Tween&>(*sequence).loopKind = LoopKind::BackAndForth;  // Scripts may. It changes nothing.
        notes.clear();
        sequence->Play();
        while (sequence->Running()) Steps(1, frame);
        std::vector<std::string> expected;
        for (int round = 0; round < 7; ++round)
            expected.insert(expected.end(), {"first", "inner", "inner", "last"});
        expected.push_back("done");
        EXPECT_EQ(notes, expected) << frame;
    }
}

TEST_F(TweenTest, CallsNothingMoreOnceACallbackStopsIt) {
    auto sequence = std::make_shared<Sequence>();
    sequence->AppendInterval(0.1f);
    sequence->AppendCallback([&] {
        notes.push_back("gift");
        // The fifth note is the third gift. Stop marks all steps as over, so the thanks of that
        // round are left out, and so are the rounds that the long frame still owes.
        if (notes.size() == 5) sequence->Stop();
    });
    sequence->AppendCallback(Note("thanks"));
    sequence->loops = -1;
    sequence->Play();
    Steps(3, 2);
    EXPECT_THAT(notes, ElementsAre("gift", "thanks", "gift", "thanks", "gift"));
    notes.clear();
    // Stop keeps the callbacks, unlike a real end, so it may play again from its beginning.
    sequence->Play();
    Steps(2, 0.1f);
    EXPECT_THAT(notes, ElementsAre("gift", "thanks"));
    sequence->Stop();
}

// With a frame of 9 s the callback stops the sequence in the very frame that reaches its end. Stop
// sets the time back to 0, so Advance doesn't take it for ended, and the second Play doesn't
// throw.
TEST_F(TweenTest, CanPlayAgainAfterAStopWhateverItsFramesAre) {
    for (float frame : {0.1f, 9.0f}) {
        auto sequence = std::make_shared<Sequence>();
        sequence->AppendInterval(0.1f);
        sequence->AppendCallback([&] {
            notes.push_back("wait");
            if (notes.size() == 1) sequence->Stop();
        });
        sequence->AppendInterval(0.1f);
        sequence->completed.Add(Note("done"));
        notes.clear();
        sequence->Play();
        Steps(3, frame);
        EXPECT_THAT(notes, ElementsAre("wait"));
        sequence->Play();
        Steps(4, frame);
        EXPECT_THAT(notes, ElementsAre("wait", "wait", "done"));
    }
}

TEST_F(TweenTest, MakesUpForNoRoundsOnceACallbackPlaysItAgainOrRemovesItsOwner) {
    Ref<SceneObject> cat(&SceneObject::Create("cat"));
    auto sequence = std::make_shared<Sequence>();
    sequence->AppendInterval(0.1f);
    sequence->AppendCallback([&] {
        notes.push_back(cat ? "meow" : "nobody");
        // The first call plays it from its beginning, the second removes the owner. At 0.35 three
        // rounds are due, but each of these cuts the making up short after one.
        notes.size() == 1 ? sequence->Play(cat) : cat->DestroyNow();
    });
    sequence->loops = -1;
    sequence->Play(cat);
    Steps(2, 0.35f);
    EXPECT_THAT(notes, ElementsAre("meow"));
    Steps(2, 0.35f);
    EXPECT_THAT(notes, ElementsAre("meow", "meow"));
    EXPECT_FALSE(sequence->Running());
}

TEST_F(TweenTest, CanPlayAgainAfterAStopDuringItsDelay) {
    auto tween = To(4, 0.3f);
    tween->delay = 1;
    tween->Play();
    Steps(6, 0.1f);
    tween->Stop();
    // Without the delay the tween is only 0.3 s long, less than the 0.5 s it has waited. Had Stop
    // kept that time, the next frame would end the tween and Play would throw.
    tween->delay = 0;
    Steps(1, 0.1f);
    tween->Play();
    Steps(4, 0.1f);
    EXPECT_EQ(value, 4);
}

// Play marks the rest of the round as over, so "go" is called only in the third run, which nothing
// interrupts. The tween stays listed meanwhile and isn't added a second time.
TEST_F(TweenTest, LeavesTheRestOutOnceACallbackPlaysItAgain) {
    for (float frame : {0.1f, 9.0f}) {
        auto sequence = std::make_shared<Sequence>();
        sequence->AppendInterval(0.1f);
        sequence->AppendCallback([&] {
            notes.push_back("wait");
            if (notes.size() < 3) sequence->Play();
        });
        sequence->AppendCallback(Note("go"));
        sequence->completed.Add(Note("done"));
        notes.clear();
        sequence->Play();
        while (sequence->Running()) Steps(1, frame);
        EXPECT_THAT(notes, ElementsAre("wait", "wait", "wait", "go", "done")) << frame;
    }
}

TEST_F(TweenTest, MakesUpForNoWholeNight) {
    auto sequence = std::make_shared<Sequence>();
    sequence->AppendInterval(0.1f);
    sequence->AppendCallback(Note("blink"));
    sequence->loops = -1;
    sequence->Play();
    Steps(1, 8 * 3600);
    // Seek makes up for at most 100 rounds in a frame, and the one under way may add its own.
    EXPECT_LE(notes.size(), 101u);
    notes.clear();
    Steps(10, 0.1f);
    // One more or less, as rounding may put a round's end on either side of a frame.
    EXPECT_THAT(notes.size(), testing::AllOf(testing::Ge(9u), testing::Le(11u)));
    sequence->Stop();
}

TEST_F(TweenTest, TakesMoreWhileItPlays) {
    auto sequence = std::make_shared<Sequence>();
    sequence->AppendCallback([&] {
        // These start at 1, the length so far, while Show is still walking the steps. Nine of them
        // are likely to make the vector move its storage, so Show goes by index and copies each
        // step.
        for (int i = 0; i < 9; ++i) sequence->AppendCallback(Note("more"));
    });
    sequence->AppendCallback(Note("second"));
    sequence->AppendInterval(1);
    sequence->Play();
    Steps(3, 1);
    // "second" in the first frame, then the nine at the end.
    EXPECT_EQ(notes.size(), 10u);
}

TEST_F(TweenTest, GoesOnAfterAnErrorInACallback) {
    LogCapture log;
    auto failing = Tween::FromTo<float>(0, 1, [](float) { throw Error("no picture"); }, 0.5f);
    failing->Play();
    // Nobody here holds this tween; the list of what is playing keeps it alive.
    To(4, 1)->Play();
    EXPECT_THAT(Steps(5), ElementsAre(0, 1, 2, 3, 4));
    // One for each frame at 0, 0.25 and 0.5. Advance settles that it has ended before it calls the
    // setter, so the error at the end doesn't come again.
    EXPECT_EQ(log.Texts(LogKind::Exception).size(), 3u);
}

TEST(Ease, StartsAndEndsExactlyAndMirrorsItsWays) {
    // Goes up to InOutBack, so a kind placed after it would not be tested.
    for (int i = 0; i <= static_cast<int>(Ease::InOutBack); ++i) {
        EXPECT_THAT(Eased(static_cast<Ease>(i), 0), FloatNear(0, 1e-6f)) << i;
        EXPECT_THAT(Eased(static_cast<Ease>(i), 1), FloatNear(1, 1e-6f)) << i;
    }
    EXPECT_FLOAT_EQ(Eased(Ease::InQuad, 0.5f), 0.25f);
    EXPECT_FLOAT_EQ(Eased(Ease::OutQuad, 0.5f), 0.75f);
    // The first half is InQuad at half size: 0.5 * 0.5 * 0.5.
    EXPECT_FLOAT_EQ(Eased(Ease::InOutQuad, 0.25f), 0.125f);
    EXPECT_GT(Eased(Ease::OutBack, 0.8f), 1);
}
