#pragma once

#include "engine/ui/image.h"

namespace LevelEditor {

// Shows the project's picture of that name, or nothing when it has none.
void ShowPicture(Engine::Image& image, const std::string& name);

}  // namespace LevelEditor
