/*
 * Takes game time as the world's clock gives it, but caps real time at longestStep.
 */
#include "engine/scene/pace.h"

#include <algorithm>

#include "engine/scene/world.h"

namespace Engine {

float StepOf(Pace pace) {
    const FrameTime& time = World::Current().time;
    return pace == Pace::Game ? time.step : std::min(time.unscaledStep, time.longestStep);
}

}  // namespace Engine
