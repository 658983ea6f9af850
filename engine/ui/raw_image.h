#pragma once

#include "engine/ui/graphic.h"

namespace Engine {

// Shows a texture that code made or loaded, or a part of it.
class RawImage : public Graphic {
public:
    const Ref<Engine::Texture>& Texture() const { return texture_; }
    void SetTexture(Ref<Engine::Texture> texture);
    Rect Part() const { return part_; }
    void SetPart(Rect part);  // Of the texture, from (0, 0) to (1, 1).

    void FillMesh(Mesh& mesh) override;
    Ref<Engine::Texture> Picture() const override { return texture_; }

    void Fields(auto& io) {
        Graphic::Fields(io);
        io("texture", texture_);
        io("part", part_);
    }

private:
    Ref<Engine::Texture> texture_;
    Rect part_{0, 0, 1, 1};
};

}  // namespace Engine
