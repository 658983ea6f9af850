#include "kit/ui/count_down.h"

#include "kit/foundation/time/timer_manager.h"

namespace BKPublic {

void CountDown::StartCountDown() {
    m_oTimer = TimerManager::Instance()->AddTimer(m_iInterval, true, {shared_from_this(), &CountDown::Loop});
}

void CountDown::StopCountDown() { TimerManager::Instance()->RemoveTimer(m_oTimer.lock()); }

void CountDown::Loop() {
    m_iRemainCD -= m_iInterval;
    bool finished = m_iRemainCD <= 0;
    if (m_onCallback && (finished || !m_bOnlyFinishCallBack)) m_onCallback(m_iRemainCD);
    if (finished) StopCountDown();
}

}  // namespace BKPublic
