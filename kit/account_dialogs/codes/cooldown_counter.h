#pragma once

#include "engine/base/delegate.h"

namespace BKPublic::DaDed::Vessel::UI {

// Keeps the player from asking for the same thing again at once. It also runs while its dialog is hidden.
class CooldownCounter : public Engine::Object {
public:
    struct Reactions {
        Engine::Delegate<void()> start;
        Engine::Delegate<void(int secondsLeft)> update;
        Engine::Delegate<void()> end;
    };
    explicit CooldownCounter(Reactions reactions, float timeSpan = 60);
    ~CooldownCounter() override;

    void StartCooldown();                       // Does nothing while one runs.
    float GetTicker() const { return ticker; }  // The seconds left.

private:
    void Update();

    Reactions reactions;
    float timeSpan, ticker = 0;
};

}  // namespace BKPublic::DaDed::Vessel::UI
