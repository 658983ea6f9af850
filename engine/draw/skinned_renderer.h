#pragma once

#include "engine/draw/sprite_renderer.h"

namespace Engine {

// A skin over bones that others may move, and even take into another tree. The host shows it as a flat
// picture, which stands where its first bone does.
class SkinnedRenderer : public SpriteRenderer {
public:
    std::vector<Ref<SceneObject>> bones;

    void Fill(Shape& shape) const override;

    void Fields(auto& io) {
        SpriteRenderer::Fields(io);
        io("bones", bones);
    }
};

}  // namespace Engine
