#pragma once

#include <memory>

#include "engine/base/delegate.h"

namespace BKPublic {

class PubTimer;

// Counts down in steps of real time and tells what is left: after each step, or only when nothing is. It runs
// on while nobody holds it.
class CountDown : public std::enable_shared_from_this<CountDown> {
public:
    using Callback = Engine::Delegate<void(float iRemainCD)>;

    CountDown(float iRemainCD, Callback onCallback, float iInterval = 1, bool bOnlyFinishCallBack = false)
        : m_iRemainCD(iRemainCD),
          m_iInterval(iInterval),
          m_bOnlyFinishCallBack(bOnlyFinishCallBack),
          m_onCallback(std::move(onCallback)) {}

    void StartCountDown();
    void StopCountDown();

private:
    void Loop();

    float m_iRemainCD, m_iInterval;
    bool m_bOnlyFinishCallBack;
    Callback m_onCallback;
    std::weak_ptr<PubTimer> m_oTimer;
    double counted = 0;  // Up to this moment.
};

}  // namespace BKPublic
