#pragma once

#include "engine/ui/toggle.h"

namespace BKPublic::UI {

// The kit's toggle. Fingers switch it like any other; what a gamepad does with it belongs here.
class PubToggle : public Engine::Toggle {};

}  // namespace BKPublic::UI
