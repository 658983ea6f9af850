/*
 * Checks in which order routines run within the frames of a world. The routines, and locals in
 * them that are destroyed, write notes into the runner, which adds "late" in its own late-frame
 * call. Each test steps the world and compares the notes; reading them empties the list, so a
 * comparison covers only what came since the last one.
 */
#include <gmock/gmock.h>

#include "engine/base/main_thread.h"
#include "engine/scene/world.h"
#include "tests/support/log_capture.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

class Runner : public Component {
public:
    std::vector<std::string> notes;
    void OnLateFrame(float) override { notes.push_back("late"); }
};

// As a local of a routine it shows when the frame is destroyed, be it at the routine's end or by a
// stop.
struct Farewell {
    std::vector<std::string>& notes;
    ~Farewell() { notes.push_back("released"); }
};

struct RoutineTest : testing::Test {
    std::vector<std::string> Notes() { return std::exchange(runner.notes, {}); }
    World world;
    SceneObject& object = SceneObject::Create("o");
    Runner& runner = object.Add<Runner>();
};

Routine Nested(Runner& runner, bool fail) {
    runner.notes.push_back("in");
    co_await NextFrame();
    if (fail) throw Error("nested failed");
    runner.notes.push_back("out");
}

Routine Outer(Runner& runner) {
    co_await Nested(runner, false);
    try {
        co_await Nested(runner, true);
    } catch (const Error& error) {
        runner.notes.push_back(error.what());
    }
}

Routine Phases(Runner& runner) {
    co_await EndOfFrame();
    runner.notes.push_back("end of frame");
    co_await FixedStep();
    runner.notes.push_back("fixed");
    co_await NextFrame();
    runner.notes.push_back("frame");
}

Routine Sleeper(Runner& runner) {
    Farewell farewell{runner.notes};
    co_await Seconds(1);
    runner.notes.push_back("awake");
}

}  // namespace

TEST_F(RoutineTest, RunsAtOnceUpToItsFirstWaitAndThroughNestedOnes) {
    RoutineHandle handle;
    // Posted work runs within the Step, so the routine starts in the middle of a frame.
    MainThread::Post([&] { handle = runner.StartRoutine(Outer(runner)); });
    world.Step(0.01f);
    EXPECT_THAT(Notes(), ElementsAre("in", "late"));  // Its next frame is not the one that started it.
    world.Step(0.01f);
    // A single resume goes through all this: the first nested routine ends, the outer one goes on
    // and enters the second.
    EXPECT_THAT(Notes(), ElementsAre("out", "in", "late"));
    world.Step(0.01f);
    EXPECT_THAT(Notes(), ElementsAre("nested failed", "late"));
    EXPECT_FALSE(handle.Running());
}

TEST_F(RoutineTest, WaitsForTheOtherPhasesOfAFrame) {
    runner.StartRoutine(Phases(runner));
    world.Step(0.02f);
    EXPECT_THAT(Notes(), ElementsAre("late", "end of frame"));
    world.Step(0.02f);
    // A change of phase made at the end of a frame, or in a fixed step, counts from the next frame
    // on, so each note falls into a step of its own.
    EXPECT_THAT(Notes(), ElementsAre("fixed", "late"));
    world.Step(0.02f);
    EXPECT_THAT(Notes(), ElementsAre("frame", "late"));
}

TEST_F(RoutineTest, EndsWithItsObjectAndReleasesWhatItHolds) {
    runner.StartRoutine(Sleeper(runner));
    object.SetActive(false);
    // No step lies between, so deactivating must destroy the waiting routine at once.
    EXPECT_THAT(Notes(), ElementsAre("released"));
    EXPECT_THROW(runner.StartRoutine(Sleeper(runner)), Error);
    object.SetActive(true);
    RoutineHandle handle = runner.StartRoutine(Sleeper(runner));
    handle.Stop();
    EXPECT_THAT(Notes(), ElementsAre("released"));
}

TEST_F(RoutineTest, CountsScaledSecondsAndMayStopItself) {
    world.time.scale = 0.5f;
    runner.StartRoutine(Sleeper(runner));
    // The runner is a parameter and no capture, because the lambda is gone while its routine still
    // runs.
    runner.StartRoutine([](Runner& runner) -> Routine {
        Farewell farewell{runner.notes};
        co_await RealSeconds(1);
        runner.StopAllRoutines();
        co_await NextFrame();
        runner.notes.push_back("never");
    }(runner));
    world.Step(0.5f);
    world.Step(0.5f);
    // Two steps make a full second of real time but only half a second of game time, so the
    // sleeper still waits. Stopping all releases it at once, and the caller at its next co_await.
    EXPECT_THAT(Notes(), ElementsAre("late", "released", "released", "late"));
    int calls = 0;
    RoutineHandle repeat = runner.Repeat(0, 1, [&] { ++calls; });
    // At half scale these are 2.5 seconds of game time: room for calls at 0, 1 and 2, but not at
    // 3.
    for (int i = 0; i < 5; ++i) world.Step(1);
    EXPECT_EQ(calls, 3);
}

TEST_F(RoutineTest, LogsAnErrorThatNobodyCaught) {
    LogCapture log;
    runner.StartRoutine(Nested(runner, true));
    // This error comes out of the wait's test and not out of the routine, so it takes another way
    // to the log than the one above.
    runner.StartRoutine([]() -> Routine { co_await Until([]() -> bool { throw Error("bad test"); }); }());
    for (int i = 0; i < 3; ++i) world.Step(0.01f);
    EXPECT_THAT(log.Texts(LogKind::Exception), ElementsAre("nested failed", "bad test"));
}
