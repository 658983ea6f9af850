#pragma once

#include <memory>
#include <vector>

#include "engine/base/delegate.h"
#include "engine/scene/pace.h"
#include "kit/foundation/mono_singleton.h"

namespace BKPublic {

using TimerEventHandler = Engine::Delegate<void(), struct TimerEventHandlerName>;

// Calls its handlers once more than `triggerTime` seconds have passed, and again and again if it loops.
class PubTimer {
public:
    PubTimer(float triggerTime, bool loop, Engine::Pace pace = Engine::Pace::Game)
        : TriggerTime(triggerTime), Loop(loop), Pace(pace) {}

    bool Tricking = false;  // It is running.
    double CurTime = 0;     // A float would be most of an hour late after a day.
    float TriggerTime;
    bool Loop;
    Engine::Pace Pace;
    TimerEventHandler Tick;

    void Start() { Tricking = true; }
    void Continue() { Tricking = true; }
    void Stop() { Tricking = false; }
    void Restart() {
        Tricking = true;
        CurTime = 0;
    }
    void ResetTriggerTime(float triggerTime) { TriggerTime = triggerTime; }

    bool Update(float deltaTime);  // False when it is finished.
};

// Moves on all timers, frame by frame. What a player waits for takes real time.
class TimerManager : public MonoSingleton<TimerManager> {
public:
    std::shared_ptr<PubTimer> AddTimer(float triggerTime, bool loop, const TimerEventHandler& handler,
                                       Engine::Pace pace = Engine::Pace::Game);
    bool RemoveTimer(const std::shared_ptr<PubTimer>& timer);

    // A timer that is removed while the others tick may still fire in that frame. An error in a handler holds
    // back the timers after it until the next frame, and stops its own.
    void OnFrame(float) override;

private:
    std::vector<std::shared_ptr<PubTimer>> TimerList;
};

}  // namespace BKPublic
