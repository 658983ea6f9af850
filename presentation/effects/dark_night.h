#pragma once

#include "engine/draw/camera.h"
#include "engine/draw/camera_step.h"

// Darkens its camera's picture except for a spot, which follows an object or stays where it is.
class DarkNight : public Engine::Component, public Engine::CameraStep {
public:
    Engine::Color color;  // The light in the spot. Its alpha tells how dark the rest is.
    float size = 0.2f;    // The spot's radius, as a part of the picture's height.
    float posX = 0.5f,
          posY = 0.5f;  // Its middle: (0, 0) is the picture's lower left, (1, 1) its upper right.
    float fade = 0.1f;  // How far its edge is spread.
    int shape = 1;      // 1 round, 2 square.

    void SetCharacterTrans(Engine::Ref<Engine::SceneObject> character) {
        characterTrans = std::move(character);
    }
    void SetPosition(float x, float y) { posX = x, posY = y; }
    void SetPositionState(bool fixedPos) { _fixedPos = fixedPos; }  // Or the spot follows the character.

    const Engine::Ref<Engine::Material>& Mat();  // None without a shader that works.

    void OnStart() override;
    void OnCameraPicture(Engine::DrawList& list, const Engine::Ref<Engine::Texture>& from,
                         const Engine::Ref<Engine::RenderTexture>& to) override;
    void Fields(auto& io) {
        io("color", color);
        io("size", size);
        io("posX", posX);
        io("posY", posY);
        io("fade", fade);
        io("shape", shape);
    }

private:
    void Follow();

    Engine::Ref<Engine::Shader> _shader;
    Engine::Ref<Engine::Material> _mat;
    Engine::Ref<Engine::SceneObject> characterTrans;
    Engine::Ref<Engine::Camera> _camera;
    bool _fixedPos = false;
};
