#pragma once

#include "engine/scene/scene_object.h"

namespace BKPublic::UI {

class DialogStack;

// Keeps the player from asking for the same thing again within a minute of real time. It also runs while its
// dialog is hidden, the game is paused, or the player looks for the code in another app.
class CooldownCounter : public Engine::Object {
public:
    struct Reactions {
        Engine::Delegate<void()> start;
        Engine::Delegate<void(float secondsLeft)> update;
        Engine::Delegate<void()> end;
    };
    // For a part of a dialog.
    explicit CooldownCounter(const Engine::Component& owner, Reactions reactions = {});
    ~CooldownCounter() override;

    void StartCooldown();  // Does nothing while one runs.
    void StartAnew();
    float GetTicker() const;  // The seconds left.

private:
    void Update();

    Engine::Ref<DialogStack> stack;
    Reactions reactions;
    double end = 0;
    bool counting = false;
};

}  // namespace BKPublic::UI
