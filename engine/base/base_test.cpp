/*
 * Tests the base layer: references, delegates and events, type names, the log, the main thread's
 * tasks and quaternions. Lamp serves as the engine object whose destruction references and
 * delegates must notice, and its counter shows how often a handler ran. The log tests read back
 * through a LogCapture what was written while it existed.
 */
#include <gmock/gmock.h>

#include "engine/base/delegate.h"
#include "engine/base/log.h"
#include "engine/base/main_thread.h"
#include "engine/base/type_name.h"
#include "engine/base/vector.h"
#include "tests/support/log_capture.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

// It derives from Object so that Ref and the method entries of a Delegate can tell when it is
// gone.
struct Lamp : Object {
    int switched = 0;
    void Switch(int times) { switched += times; }
};

using Numbers = Delegate<int(int), struct NumbersName>;

}  // namespace

TEST(Reference, ReadsAsEmptyOnceItsObjectIsGone) {
    auto lamp = std::make_unique<Lamp>();
    Ref<Lamp> held = *lamp;
    Ref<Object> base = held;
    // Two references, held and base, count even though their types differ.
    EXPECT_EQ(lamp->ReferenceCount(), 2u);
    EXPECT_EQ(held, base);
    EXPECT_EQ(base.As<Lamp>(), held);
    lamp.reset();
    EXPECT_FALSE(held);
    EXPECT_EQ(held, nullptr);
    EXPECT_EQ(held, Ref<Lamp>());
    EXPECT_THROW(held->Switch(1), NullReferenceError);
}

TEST(Delegate, ComparesByTargetAndMethodAndRemovesTheLastOccurrence) {
    Lamp lamp, other;
    Event<int> event;
    Event<int>::Handler handler(&lamp, &Lamp::Switch);
    EXPECT_EQ(handler, (Event<int>::Handler(&lamp, &Lamp::Switch)));
    EXPECT_NE(handler, (Event<int>::Handler(&other, &Lamp::Switch)));
    event.Add(handler);
    event.Add(handler);
    // A handler built anew equals the stored ones by target and method, so one of the two goes and
    // the call below adds 3 once, not 6.
    event.Remove({&lamp, &Lamp::Switch});
    event(3);
    EXPECT_EQ(lamp.switched, 3);
    event.Remove(handler);
    EXPECT_TRUE(event.Empty());
    event(3);
    EXPECT_EQ(lamp.switched, 3);
}

TEST(Delegate, RunsTheListThatItHadWhenTheCallBegan) {
    Event<> event;
    std::vector<int> order;
    event.Add([&] {
        order.push_back(1);
        // The running call keeps the list it began with, so 3 must not show up in the order.
        event.Add([&] { order.push_back(3); });
    });
    event.Add([&] { order.push_back(2); });
    event();
    EXPECT_THAT(order, ElementsAre(1, 2));
}

TEST(Delegate, GivesTheLastResultAndThrowsWhenEmpty) {
    Numbers numbers = [](int n) { return n + 1; };
    numbers += [](int n) { return n * 10; };
    // Both functions get 4. The first one's 5 is dropped and the last one's 4 * 10 is the result.
    EXPECT_EQ(numbers(4), 40);
    EXPECT_THROW(Numbers()(1), NullReferenceError);
}

TEST(Delegate, SkipsMethodsOfDestroyedObjects) {
    auto lamp = std::make_unique<Lamp>();
    Event<int> event;
    event.Add({lamp.get(), &Lamp::Switch});
    lamp.reset();
    // The entry is still in the event but no longer alive, so the call must pass it over instead
    // of reaching the destroyed lamp.
    event(1);
}

TEST(TypeName, LeavesOutNamespaces) {
    EXPECT_EQ(TypeName<Lamp>(), "Lamp");
    EXPECT_EQ(FullTypeName<Vector2>(), "Engine::Vector2");
}

TEST(Log, LetsAListenerLogWithoutGoingRoundInCircles) {
    LogCapture log;
    // The listener logs from within a log call, and that inner line must not reach the listeners
    // again.
    LogListener echo = [](const LogLine& line) { Log::Info("again: " + line.text); };
    Log::AddListener(echo);
    Log::Warning("hello");
    Log::RemoveListener(echo);
    EXPECT_THAT(log.Texts(), ElementsAre("hello"));
}

TEST(MainThread, RunsWhatWasPostedInOrderAndSurvivesErrors) {
    LogCapture log;
    std::vector<int> order;
    MainThread::Post([] { throw Error("broken task"); });
    MainThread::Post([&] {
        order.push_back(1);
        // A task posted while others run waits for the next RunPosted, which is why the order
        // holds only 1 after the first.
        MainThread::Post([&] { order.push_back(2); });
    });
    MainThread::RunPosted();
    EXPECT_THAT(order, ElementsAre(1));
    MainThread::RunPosted();
    EXPECT_THAT(order, ElementsAre(1, 2));
    EXPECT_THAT(log.Texts(LogKind::Exception), ElementsAre("broken task"));
}

TEST(Quaternion, TurnsAndReadsBackItsAngles) {
    Vector3 turned = Quaternion::Euler({0, 90, 0}) * Vector3{0, 0, 1};
    EXPECT_NEAR(turned.x, 1, 1e-5);
    // Angles come back between 0 and 360: 350 must not turn into -10, nor 270 into -90.
    for (Vector3 angles : {Vector3{10, 20, 30}, Vector3{350, 100, 5}, Vector3{0, 0, 270}}) {
        Vector3 back = Quaternion::Euler(angles).ToEuler();
        EXPECT_NEAR(back.x, angles.x, 1e-2);
        EXPECT_NEAR(back.y, angles.y, 1e-2);
        EXPECT_NEAR(back.z, angles.z, 1e-2);
    }
}
