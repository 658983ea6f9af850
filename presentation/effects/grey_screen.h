#pragma once

#include "engine/draw/camera_step.h"
#include "engine/scene/component.h"

// Takes the colours out of its camera's picture, by an amount from 0 to 1.
class GreyScreen : public Engine::Component, public Engine::CameraStep {
public:
    Engine::Ref<Engine::Shader> curShader;  // Without one the picture stays as it is.
    float greyScaleAmount = 1;

    // Also lets widgets know, through the keyword "UGUI_GRAY" of all shaders. Most lie over the cameras'
    // pictures.
    void SetGreyAmount(float greyAmount);
    const Engine::Ref<Engine::Material>& Material();

    void OnStart() override;
    void OnCameraPicture(Engine::DrawList& list, const Engine::Ref<Engine::Texture>& from,
                         const Engine::Ref<Engine::RenderTexture>& to) override;
    void Fields(auto& io) {
        io("curShader", curShader);
        io("greyScaleAmount", greyScaleAmount);
    }

private:
    Engine::Ref<Engine::Material> curMaterial;
};
