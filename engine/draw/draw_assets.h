#pragma once

namespace Engine {

// Lets bundles hold textures, sprites and fonts.
void RegisterDrawAssets();

}  // namespace Engine
