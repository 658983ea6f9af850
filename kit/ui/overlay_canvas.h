#pragma once

#include <string>

#include "engine/ui/canvas.h"

namespace BKPublic::UI {

// The object of that name with a canvas that lies over the game and outlives its scenes. One that exists
// already is taken as it is.
Engine::Ref<Engine::SceneObject> OverlayCanvas(const std::string& name, int sortingOrder,
                                               Engine::Vector2 reference = {1334, 750});

}  // namespace BKPublic::UI
