/*
 * Counts down on the manager's update calls, and tells its reactions of the start, each step and
 * the end.
 */
#include "kit/account_dialogs/codes/cooldown_counter.h"

#include "engine/scene/world.h"
#include "kit/account_dialogs/base/ql_ui_manager.h"

namespace BKPublic::DaDed::Vessel::UI {

CooldownCounter::CooldownCounter(Reactions theReactions, float seconds)
    : reactions(std::move(theReactions)), timeSpan(seconds) {
    // The delegate points to this object, so the destructor takes it out again.
    QLUIManager::RegisterUpdateAction({this, &CooldownCounter::Update});
}

CooldownCounter::~CooldownCounter() { QLUIManager::UnRegisterUpdateAction({this, &CooldownCounter::Update}); }

void CooldownCounter::StartCooldown() {
    if (ticker > 0) return;
    if (reactions.start) reactions.start();
    ticker = timeSpan;
}

void CooldownCounter::Update() {
    if (ticker <= 0) return;
    // Stopping at exactly 0 lets end run once: 0.3 left and a step of 0.5 give update(0), then
    // end.
    ticker = std::max(0.0f, ticker - Engine::World::Current().time.step);
    if (reactions.update) reactions.update(static_cast<int>(ticker));
    if (ticker == 0 && reactions.end) reactions.end();
}

}  // namespace BKPublic::DaDed::Vessel::UI
