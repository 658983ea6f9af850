#include "kit/foundation/time/timer_manager.h"

namespace BKPublic {

bool PubTimer::Update(float deltaTime) {
    if (!Tricking) return true;
    CurTime += deltaTime;
    if (CurTime <= TriggerTime) return true;
    Tricking = false;
    Tick();
    if (Loop) Restart();
    return Loop;
}

std::shared_ptr<PubTimer> TimerManager::AddTimer(float triggerTime, bool loop,
                                                 const TimerEventHandler& handler, Engine::Pace pace) {
    auto timer = std::make_shared<PubTimer>(triggerTime, loop, pace);
    timer->Tick += handler;
    timer->Start();
    return TimerList.emplace_back(timer);
}

bool TimerManager::RemoveTimer(const std::shared_ptr<PubTimer>& timer) {
    return std::erase(TimerList, timer) > 0;
}

void TimerManager::OnFrame(float) {
    for (const auto& timer : std::vector(TimerList))
        if (!timer->Update(Engine::StepOf(timer->Pace))) RemoveTimer(timer);
}

}  // namespace BKPublic
