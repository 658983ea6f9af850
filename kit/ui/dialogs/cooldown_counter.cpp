/*
 * Runs a 60-second cooldown on the frame event of the dialog stack above its owner. Each frame
 * reports the seconds left, and the frame that finds none left ends it.
 */
#include "kit/ui/dialogs/cooldown_counter.h"

#include <algorithm>

#include "engine/scene/world.h"
#include "kit/ui/dialogs/dialog_stack.h"

namespace BKPublic::UI {

CooldownCounter::CooldownCounter(const Engine::Component& owner, Reactions theReactions)
    : stack(owner.Owner().GetAbove<DialogStack>()), reactions(std::move(theReactions)) {
    stack->UpdateEventHandler += {this, &CooldownCounter::Update};
}

CooldownCounter::~CooldownCounter() {
    if (stack) stack->UpdateEventHandler -= {this, &CooldownCounter::Update};
}

void CooldownCounter::StartCooldown() {
    if (!counting) StartAnew();
}

void CooldownCounter::StartAnew() {
    // Runs before the new end is set, so GetTicker still tells the earlier state here: 0, or the
    // rest of the cooldown that is replaced. CountdownButton::Disable relies on it.
    if (reactions.start) reactions.start();
    counting = true;
    end = Engine::World::Current().time.unscaledSinceStart + 60;
}

float CooldownCounter::GetTicker() const {
    const double left = end - Engine::World::Current().time.unscaledSinceStart;
    return counting ? static_cast<float>(std::max(0.0, left)) : 0;
}

void CooldownCounter::Update() {
    if (!counting) return;
    const float left = GetTicker();
    // Settled before the reactions, so that a cooldown started from within `end` isn't cancelled
    // afterwards.
    counting = left > 0;
    if (reactions.update) reactions.update(left);
    if (!counting && reactions.end) reactions.end();
}

}  // namespace BKPublic::UI
