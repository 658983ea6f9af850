#pragma once

namespace Engine {

// The time that something counts. Real time also passes in a paused game.
enum class Pace { Game, Real };

// How much passed in this frame. After a long one both go on where they were, so that nothing ends unseen or
// before the answers that came meanwhile were read.
float StepOf(Pace pace);

}  // namespace Engine
