#pragma once

#include "engine/draw/command_list.h"
#include "engine/scene/component.h"

// Throws a soft shadow of some renderers on others. It stands where the light does and looks where that
// shines; what it needs to know of the light is read at the start.
class ProShadow : public Engine::Component {
public:
    std::vector<Engine::Ref<Engine::Renderer>> proRenderers, recRenderers;  // Who throws it, and who gets it.
    float orthographicSize = 5;  // Half the width and height of what the light reaches.
    float nearClipPlane = 0.01f, farClipPlane = 20;
    float intensity = 50;  // In percent.
    float blurSpread = 1;

    void AddMeshRender(Engine::Ref<Engine::Renderer> renderer) {
        proRenderers.push_back(std::move(renderer));
    }
    void PopMeshRender(const Engine::Ref<Engine::Renderer>& renderer);

    void OnStart() override;
    void OnFrame(float step) override;
    void OnDisabled() override { commandBuffer->Clear(); }
    void Fields(auto& io) {
        io("proRenderers", proRenderers);
        io("recRenderers", recRenderers);
        io("orthographicSize", orthographicSize);
        io("nearClipPlane", nearClipPlane);
        io("farClipPlane", farClipPlane);
        io("intensity", intensity);
        io("blurSpread", blurSpread);
        io("camShadowShader", camShadowShader);
        io("blurShader", blurShader);
        io("proShadowShader", proShadowShader);
    }

private:
    void DrawCasters();
    void Blur();
    void DrawReceivers();
    void CopyThrough(const char* from, const char* to, int pass);

    Engine::Ref<Engine::Shader> camShadowShader, blurShader, proShadowShader;
    Engine::Ref<Engine::Material> camShadowMat, blurMaterial, proShadowMat;
    Engine::Mesh quadMesh;
    std::shared_ptr<Engine::CommandList> commandBuffer = std::make_shared<Engine::CommandList>();
};
