#pragma once

#include "engine/ui/button.h"

namespace BKPublic::UI {

// The kit's button. Fingers press it like any other; what a gamepad does with it belongs here.
class PubButton : public Engine::Button {};

}  // namespace BKPublic::UI
