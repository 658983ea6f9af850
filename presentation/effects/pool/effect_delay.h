#pragma once

#include "engine/draw/particle_system.h"
#include "engine/scene/animator.h"

namespace VudurAdari {

// Starts all that moves in its effect together, after a while.
class EffectDelay : public Engine::Component {
public:
    float delay = 0;  // In seconds.

    void PlayEffect();
    void StopEffect();        // Particles that fly, fly on.
    bool IsFinished() const;  // All its animations came to their end; particles don't count.

    void Fields(auto& io) { io("delay", delay); }
    static void Operations(auto& list) {
        list("PlayEffect", &EffectDelay::PlayEffect);
        list("StopEffect", &EffectDelay::StopEffect);
    }
    void OnCreated() override;

private:
    Engine::Routine Start();

    std::vector<Engine::Ref<Engine::Animator>> animators;
    std::vector<Engine::Ref<Engine::ParticleSystem>> particleSystems;
    Engine::RoutineHandle delayCo;
    bool isWaiting = false;
};

}  // namespace VudurAdari
