#pragma once

#include "engine/scene/world.h"

namespace Engine {

// Lets the world open the app's own scenes: the templates in "Scenes/" among the built-in resources. The text
// "Scenes" lists them, one a line.
void ServeScenes(World& world);

}  // namespace Engine
