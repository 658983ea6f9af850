#pragma once

#include "engine/scene/scene_object.h"
#include "presentation/scene/cameras/phone_camera.h"

// Shows on an image what the phone's camera sees: from a touch on, until the second button pauses it.
class OutSideCamera : public Engine::Component {
public:
    void OnFrame(float step) override;
    void Fields(auto& io) { io("oImageTrans", oImageTrans); }

private:
    Engine::Routine Capture();

    Engine::Ref<Engine::SceneObject> oImageTrans;
    PhoneCamera camera_;
};
