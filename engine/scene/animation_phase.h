#pragma once

#include "engine/base/delegate.h"
#include "engine/scene/pace.h"

namespace Engine {

using AnimationStep = Delegate<bool(float step), struct AnimationStepName>;

// Runs in the animation phase of every frame until it answers false. The first step is 0, so that whatever
// starts in a frame shows its beginning in it.
void Animate(AnimationStep step, Pace pace = Pace::Game);

}  // namespace Engine
