#pragma once

#include <string>

namespace Engine {

// What the graphics device tells of itself.
struct GraphicsFacts {
    std::string name, vendor, version;
    int level = 0;  // Of OpenGL ES: 32 for 3.2.
    int largestTexture = 0, largestCubeMap = 0, renderTargets = 0;
    bool mirrorsOnce = false;

    static const GraphicsFacts& Read();  // All 0 and empty where nothing can be drawn.
};

}  // namespace Engine
