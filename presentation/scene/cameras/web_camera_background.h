#pragma once

#include "engine/ui/raw_image.h"
#include "presentation/scene/cameras/phone_camera.h"

// Fills the screen with what the phone's camera sees, upright however the camera is built in.
class WebCameraBackground : public Engine::Component {
public:
    void StartCamera() { StartRoutine(Capture()); }
    static void Operations(auto& list) { list("StartCamera", &WebCameraBackground::StartCamera); }

    void OnFrame(float step) override;

private:
    Engine::Routine Capture();

    Engine::Ref<Engine::RawImage> cameraImage;
    int lastRotationAngle = 0;
    PhoneCamera camera_;
};
