#pragma once

#include "engine/draw/camera_step.h"
#include "engine/scene/component.h"

namespace Engine {

// Shows its camera's picture as a material does.
class MaterialStep : public Component, public CameraStep {
public:
    Ref<Engine::Material> material;  // Without one the picture stays as it is.

    void OnCameraPicture(DrawList& list, const Ref<Texture>& from, const Ref<RenderTexture>& to) override {
        if (material) list.Copy(from, to, material);
    }
    void Fields(auto& io) { io("material", material); }
};

}  // namespace Engine
