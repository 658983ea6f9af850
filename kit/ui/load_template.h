#pragma once

#include <string>

#include "engine/scene/template.h"

namespace BKPublic::UI {

// The template from a kit package, or from a bundle that the game loads for the kit. Nothing when it is
// missing.
Engine::Ref<Engine::Template> LoadTemplate(const std::string& packageName, const std::string& assetName,
                                           bool fromGame);

}  // namespace BKPublic::UI
