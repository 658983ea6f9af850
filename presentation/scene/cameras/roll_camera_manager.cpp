/*
 * Turns the camera with the phone each frame, while drags on the panel shift the cat and
 * ReSetCatPos puts it back before the camera.
 */
#include "presentation/scene/cameras/roll_camera_manager.h"

#include <numbers>

#include "engine/scene/world.h"
#include "presentation/scene/cameras/gyro_rotation.h"

using namespace Engine;

void RollCameraManager::OnStart() {
    Gyroscope::enabled = true;
    // The panel must be set before the start, as it is used here unchecked.
    TouchEvent::Get(*touchPanel, {this, &RollCameraManager::OnTouch});
}

void RollCameraManager::OnFrame(float) { Place().SetRotation(ThroughThePhone()); }

void RollCameraManager::OnTouch(TouchEventType eventType, Vector2 delta) {
    if (eventType != TouchEventType::Draging || !CatTrans) return;
    const Vector2 way = delta * (World::Current().time.step * offect);
    Vector3& place = CatTrans->transform.localPosition;
    // Up and down on the screen becomes z, so the height never changes.
    place = place - Vector3{way.x, 0, way.y};
}

void RollCameraManager::ReSetCatPos() {
    auto parent = SceneObject::Find("CatParent");
    if (!parent) return;
    const Vector3 target = TargetPoint->transform.Position(), toCamera = Place().Position() - target;
    parent->transform.SetPosition(target - Vector3{0, 2, 0});
    // Height is left out, so the parent turns to the camera without tilting.
    const float yaw = std::atan2(toCamera.x, toCamera.z) * 180 / std::numbers::pi_v<float>;
    parent->transform.SetRotation(Quaternion::Euler({0, yaw, 0}));
    // Zero is the parent's own place if the cat is its child.
    if (CatTrans) CatTrans->transform.localPosition = {};
}
