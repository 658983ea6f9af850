#pragma once

#include "engine/scene/scene_object.h"

// Hides a target somewhere around the camera. An arrow leads there while the player looks elsewhere.
class GameManageer : public Engine::Component {
public:
    Engine::Ref<Engine::SceneObject> Target, Arrow;
    float Distance = 5;
    float YRange = 0.3f;  // How far up and down, against all around.

    void SpawnSprite();

    void Fields(auto& io) {
        io("Target", Target);
        io("Distance", Distance);
        io("YRange", YRange);
        io("Arrow", Arrow);
    }
    void OnStart() override { SpawnSprite(); }
    void OnLateFrame(float step) override;
};
