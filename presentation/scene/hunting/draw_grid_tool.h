#pragma once

#include "engine/draw/renderer.h"

// Keeps the lines of a grid as thick as they are, however large its object is. Designers run it by hand.
class DrawGridTool : public Engine::Component {
public:
    void Set();

    void Fields(auto& io) { io("material", material); }
    static void Operations(auto& list) { list("Set", &DrawGridTool::Set); }

private:
    Engine::Ref<Engine::Material> material;  // The renderer's unless another is told.
};
