#pragma once

#include "engine/scene/scene_object.h"
#include "presentation/scene/layout/touch_event.h"

// Looks at the cat as if through the phone. A finger on the panel moves the cat over the ground.
class RollCameraManager : public Engine::Component {
public:
    Engine::Ref<Engine::SceneObject> CatTrans, TargetPoint, touchPanel;

    void OnTouch(TouchEventType eventType, Engine::Vector2 delta);
    void ReSetCatPos();  // Brings the cat back to the target point.

    void OnStart() override;
    void OnFrame(float step) override;
    void Fields(auto& io) {
        io("CatTrans", CatTrans);
        io("TargetPoint", TargetPoint);
        io("touchPanel", touchPanel);
        io("offect", offect);
    }

private:
    float offect = 0.5f;  // How far the cat goes for each pixel, in a second.
};
