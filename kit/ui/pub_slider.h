#pragma once

#include "engine/ui/slider.h"

namespace BKPublic::UI {

// The kit's slider. Fingers drag it like any other; what a gamepad does with it belongs here.
class PubSlider : public Engine::Slider {};

}  // namespace BKPublic::UI
