/*
 * Opens the camera in a routine, hands its picture to the object's image, and turns and resizes
 * that image whenever the picture's reported rotation changes.
 */
#include "presentation/scene/cameras/web_camera_background.h"

#include "engine/device/screen.h"

using namespace Engine;

Routine WebCameraBackground::Capture() {
    cameraImage = Owner().Need("");
    co_await camera_.Open(30);
    if (camera_.Picture()) cameraImage->SetTexture(camera_.Picture());
}

void WebCameraBackground::OnFrame(float) {
    if (!camera_.Picture() || camera_.Picture()->Rotation() == lastRotationAngle) return;
    lastRotationAngle = camera_.Picture()->Rotation();
    Place().SetLocalAngles({0, 0, static_cast<float>(-lastRotationAngle)});
    Vector2 size{static_cast<float>(Screen::Width()), static_cast<float>(Screen::Height())};
    // At a quarter turn the image's width runs along the screen's height, so at 90 on a 1080 by
    // 1920 screen it becomes 1920 by 1080.
    if (lastRotationAngle % 180) std::swap(size.x, size.y);
    cameraImage->Frame().SetSize(size);
}
