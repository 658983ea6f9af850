/*
 * Measures what the engine's scene costs beyond bare C++: a frame over 10,000 components against
 * direct virtual calls, and idle routines against bare coroutines. The last figure compares
 * destroying objects in a large world with doing so in a small one. Each part builds its own world
 * and steps it once before timing, so first-frame work stays out.
 */
#include "benchmarks/ratio.h"
#include "engine/scene/world.h"

using namespace Engine;

namespace {

constexpr int count = 10'000;

struct Spinner : Component {
    float angle = 0;
    void OnFrame(float step) override { angle += step; }
};

Routine Idle(long& turns) {
    for (;;) {
        ++turns;
        co_await NextFrame();
    }
}

// The least that a coroutine needs. It runs at once up to its first co_await, so it is already
// suspended when the caller gets the handle. The struct doesn't destroy the handle; whoever keeps
// it must.
struct BareRoutine {
    struct promise_type {
        BareRoutine get_return_object() { return {std::coroutine_handle<promise_type>::from_promise(*this)}; }
        std::suspend_never initial_suspend() { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() {}
    };
    std::coroutine_handle<promise_type> handle;
};

BareRoutine BareIdle(long& turns) {
    for (;;) {
        ++turns;
        co_await std::suspend_always();
    }
}

void FrameOverComponents() {
    World world;
    std::vector<Component*> spinners;
    for (int i = 0; i < count; ++i) spinners.push_back(&SceneObject::Create("spinner").Add<Spinner>());
    world.Step(0.001f);
    Bench::Ratio(
        "a frame over 10,000 active components", "a plain loop of virtual calls over them", 1.4,
        [&] {
            // 20 frames over 10,000 components make 200,000 calls, as many as the loop on the
            // other side.
            for (int i = 0; i < 20; ++i) world.Step(0.001f);
        },
        [&] {
            for (int i = 0; i < 20; ++i)
                for (Component* spinner : spinners) spinner->OnFrame(0.001f);
        });
}

void IdleRoutines() {
    World world;
    Spinner& owner = SceneObject::Create("owner").Add<Spinner>();
    long turns = 0;
    std::vector<BareRoutine> bare;
    for (int i = 0; i < count; ++i) {
        owner.StartRoutine(Idle(turns));
        bare.push_back(BareIdle(turns));
    }
    world.Step(0.001f);
    Bench::Ratio(
        "an idle routine", "a bare coroutine resume", 1.3,
        [&] {
            for (int i = 0; i < 20; ++i) world.Step(0.001f);
        },
        [&] {
            for (int i = 0; i < 20; ++i)
                for (const auto& routine : bare) routine.handle.resume();
        });
    // These routines never end by themselves, so their frames are freed while suspended.
    for (const auto& routine : bare) routine.handle.destroy();
}

// Returns the best time of 50 rounds for destroying 100 objects. Creating them lies outside the
// timed part, and the other objects stay alive throughout.
double SecondsToDestroyAmong(int others) {
    World world;
    for (int i = 0; i < others; ++i) SceneObject::Create("other").Add<Spinner>();
    world.Step(0.001f);
    // Also the upper limit of the result: a round slower than one second wouldn't count.
    double best = 1;
    for (int round = 0; round < 50; ++round) {
        std::vector<SceneObject*> objects;
        for (int i = 0; i < 100; ++i) objects.push_back(&SceneObject::Create("short lived"));
        best = std::min(best, Bench::SecondsOf([&] {
                            for (SceneObject* object : objects) object->DestroyNow();
                        }));
    }
    return best;
}

}  // namespace

int main() {
    FrameOverComponents();
    IdleRoutines();
    // A figure near 1 means that the cost doesn't grow with the number of objects. It is only
    // printed, with no limit to miss.
    std::printf("%6.2f times the same among 100: destroying an object among 100,000\n",
                SecondsToDestroyAmong(100'000) / SecondsToDestroyAmong(100));
}
