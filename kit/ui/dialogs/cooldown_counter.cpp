#include "kit/ui/dialogs/cooldown_counter.h"

#include "engine/scene/world.h"
#include "kit/ui/dialogs/dialog_stack.h"

namespace BKPublic::UI {

CooldownCounter::CooldownCounter(const Engine::Component& owner, Reactions theReactions, Time theTime)
    : stack(owner.Owner().GetAbove<DialogStack>()), reactions(std::move(theReactions)), time(theTime) {
    stack->UpdateEventHandler += {this, &CooldownCounter::Update};
}

CooldownCounter::~CooldownCounter() {
    if (stack) stack->UpdateEventHandler -= {this, &CooldownCounter::Update};
}

void CooldownCounter::StartCooldown() {
    if (ticker <= 0) StartAnew();
}

void CooldownCounter::StartAnew() {
    if (reactions.start) reactions.start();
    ticker = 60;
    lastTime = Engine::Clock::Now();
}

void CooldownCounter::Update() {
    if (ticker <= 0) return;
    ticker = std::max(0.0f, ticker - Step());
    if (reactions.update) reactions.update(ticker);
    if (ticker == 0 && reactions.end) reactions.end();
}

float CooldownCounter::Step() {
    if (time == Time::Game) return Engine::World::Current().time.step;
    auto now = Engine::Clock::Now();
    std::chrono::duration<float> passed = now - std::exchange(lastTime, now);
    return std::max(0.0f, passed.count());  // Somebody may set the clock back.
}

}  // namespace BKPublic::UI
