/*
 * Turns the camera each frame, by the phone's attitude or, in the editor, by DebugRotation.
 */
#include "presentation/scene/cameras/gyro_camera_controller.h"

#include "engine/device/application.h"
#include "engine/scene/transform.h"
#include "presentation/scene/cameras/gyro_rotation.h"

using namespace Engine;

void GyroCameraController::OnStart() {
    Gyroscope::enabled = true;
    // Replaces any value loaded from the scene.
    IsDebug = Application::IsEditor();
}

void GyroCameraController::OnFrame(float) {
    // Zero looks down, like a flat phone.
    const Quaternion byHand = Quaternion::AngleAxis(90, {1, 0, 0}) * Quaternion::Euler(DebugRotation);
    Place().SetRotation(IsDebug ? byHand : ThroughThePhone());
}
