#pragma once

#include "engine/base/clock.h"
#include "engine/scene/scene_object.h"

namespace BKPublic::UI {

class DialogStack;

// Keeps the player from asking for the same thing again within a minute. It also runs while its dialog is
// hidden.
class CooldownCounter : public Engine::Object {
public:
    // Real time also passes while the game stands still, or while the player looks for the code in another
    // app.
    enum class Time { Game, Real };
    struct Reactions {
        Engine::Delegate<void()> start;
        Engine::Delegate<void(float secondsLeft)> update;
        Engine::Delegate<void()> end;
    };
    // For a part of a dialog.
    explicit CooldownCounter(const Engine::Component& owner, Reactions reactions = {},
                             Time time = Time::Game);
    ~CooldownCounter() override;

    void StartCooldown();  // Does nothing while one runs.
    void StartAnew();
    float GetTicker() const { return ticker; }  // The seconds left.

private:
    void Update();
    float Step();

    Engine::Ref<DialogStack> stack;
    Reactions reactions;
    Time time;
    Engine::Clock::Time lastTime;
    float ticker = 0;
};

}  // namespace BKPublic::UI
