#include "kit/foundation/time/timer_manager.h"

#include <gtest/gtest.h>

#include "tests/support/log_capture.h"

using namespace BKPublic;

namespace {

struct TimerTest : testing::Test {
    Engine::World world;
    Engine::Ref<TimerManager> timers = TimerManager::Instance();
    int fired = 0;
    TimerEventHandler count = [this] { ++fired; };
};

}  // namespace

TEST_F(TimerTest, FiresOnceItsTimeIsExceeded) {
    auto timer = timers->AddTimer(1, false, count);
    world.Step(0.5f);
    world.Step(0.5f);
    EXPECT_EQ(fired, 0);
    world.time.scale = 0;
    int firedInRealTime = 0;
    timers->AddTimer(0.4f, false, [&] { ++firedInRealTime; }, Engine::Pace::Real);
    world.Step(0.5f);
    EXPECT_EQ(fired, 0);
    EXPECT_EQ(firedInRealTime, 1);
    world.time.scale = 1;
    world.Step(0.1f);
    world.Step(2);
    EXPECT_EQ(fired, 1);
    EXPECT_FALSE(timers->RemoveTimer(timer));
}

TEST_F(TimerTest, LoopsFromZeroAndKeepsItsTimeWhileStopped) {
    auto timer = timers->AddTimer(0.5f, true, count);
    world.Step(0.7f);
    EXPECT_EQ(timer->CurTime, 0);
    world.Step(0.4f);
    timer->Stop();
    world.Step(0.4f);
    timer->Continue();
    world.Step(0.2f);
    EXPECT_EQ(fired, 2);
    EXPECT_TRUE(timers->RemoveTimer(timer));
    world.Step(1);
    EXPECT_EQ(fired, 2);
}

TEST_F(TimerTest, HoldsBackTheOthersWhenAHandlerFails) {
    LogCapture log;
    auto failing = timers->AddTimer(0, false, [] { throw Engine::Error("tick failed"); });
    timers->AddTimer(0, false, [this] {
        ++fired;
        timers->AddTimer(0, false, count);
    });
    world.Step(1);
    EXPECT_EQ(fired, 0);
    EXPECT_EQ(log.Texts(Engine::LogKind::Exception), std::vector<std::string>{"tick failed"});
    world.Step(1);
    EXPECT_EQ(fired, 1);
    EXPECT_FALSE(failing->Tricking);
    world.Step(1);
    EXPECT_EQ(fired, 2);
}
