/*
 * Counts a duration down on a repeating real-time timer. Each timer call settles the whole steps
 * that have passed, and the call that reaches zero removes the timer.
 */
#include "kit/ui/count_down.h"

#include <algorithm>
#include <cmath>

#include "kit/foundation/time/timer_manager.h"

namespace BKPublic {

void CountDown::StartCountDown() {
    counted = Engine::World::Current().time.unscaledSinceStart;
    // A shared_ptr must already own this object, or shared_from_this throws.
    m_oTimer = TimerManager::Instance()->AddTimer(m_iInterval, true, {shared_from_this(), &CountDown::Loop},
                                                  Engine::Pace::Real);
}

void CountDown::StopCountDown() { TimerManager::Instance()->RemoveTimer(m_oTimer.lock()); }

void CountDown::Loop() {
    // The player may have been in another app for many steps.
    const double passed = Engine::World::Current().time.unscaledSinceStart - counted;
    // With an interval of 1 and 3.4 s passed this is 3 steps; the other 0.4 s count towards the
    // next call. A timer that fires slightly early still takes one step.
    const float steps = std::max(1.0f, static_cast<float>(std::floor(passed / m_iInterval)));
    counted += steps * m_iInterval;
    m_iRemainCD -= steps * m_iInterval;
    bool finished = m_iRemainCD <= 0;
    if (m_onCallback && (finished || !m_bOnlyFinishCallBack)) m_onCallback(m_iRemainCD);
    if (finished) StopCountDown();
}

}  // namespace BKPublic
