/*
 * Waits out a delay, then starts the particle systems and animators it found inside its owner.
 * Both lists are gathered once at creation, so anything added later isn't driven. Playing and
 * stopping each end a wait that still runs.
 */
#include "presentation/effects/pool/effect_delay.h"

#include <algorithm>

namespace VudurAdari {

void EffectDelay::OnCreated() {
    animators = Owner().GetAllInside<Engine::Animator>();
    particleSystems = Owner().GetAllInside<Engine::ParticleSystem>();
    for (const auto& particles : particleSystems) particles->playAtStart = false;
}

void EffectDelay::PlayEffect() {
    // A second call begins the delay anew instead of letting two waits run side by side.
    delayCo.Stop();
    delayCo = StartRoutine(Start());
}

Engine::Routine EffectDelay::Start() {
    isWaiting = true;
    if (delay > 0) co_await Engine::Seconds(delay);
    for (const auto& particles : particleSystems)
        if (particles) particles->Play();
    for (const auto& animator : animators)
        if (animator) animator->SetParameter("play", 1);
    isWaiting = false;
}

void EffectDelay::StopEffect() {
    delayCo.Stop();
    for (const auto& particles : particleSystems)
        if (particles) particles->Stop();
    for (const auto& animator : animators)
        if (animator) animator->SetParameter("play", 0);
}

bool EffectDelay::IsFinished() const {
    return !isWaiting && std::ranges::all_of(animators, [](const auto& animator) {
        // An animator that is gone counts as finished; one in a state other than these two
        // doesn't.
        if (!animator) return true;
        const auto state = animator->CurrentState();
        return (state.name == "MouseDoube_1" || state.name == "mouse_1") && state.normalizedTime >= 1;
    });
}

}  // namespace VudurAdari
