/*
 * Places the target in a random direction from the main camera and, late in each frame, shows the
 * arrow while the target is more than 20 degrees off the view.
 */
#include "presentation/scene/hunting/game_manageer.h"

#include <cmath>
#include <numbers>

#include "engine/base/random.h"
#include "engine/draw/camera.h"
#include "script/lua_utility.h"

using Engine::Quaternion;
using Engine::Vector3;

namespace {

constexpr float degrees = 180 / std::numbers::pi_v<float>;

float Angle(Vector3 a, Vector3 b) {
    // Rounding can push the product just past 1, where acos gives no number.
    return std::acos(std::clamp(a.Normalized().Dot(b.Normalized()), -1.0f, 1.0f)) * degrees;
}

// Turns what points up towards there.
Quaternion UpTowards(Vector3 direction) {
    const Vector3 up{0, 1, 0}, axis = up.Cross(direction).Normalized();
    // Straight up or down the cross product is zero, so the z axis serves for the turn.
    return Quaternion::AngleAxis(Angle(up, direction), axis.Length() > 0 ? axis : Vector3{0, 0, 1});
}

}  // namespace

void GameManageer::SpawnSprite() {
    auto camera = Engine::Camera::Main();
    if (!camera || !Target) return;
    Vector3 away = Engine::Random::InsideUnitSphere().Normalized();
    // Flattened after normalizing: with 0.3 and a Distance of 5 the target is at most 1.5 above or
    // below the camera, and nearer than 5 unless level with it.
    away.y *= YRange;
    Target->transform.SetPosition(camera->Place().Position() + away * Distance);
    Target->transform.SetRotation(DAvevorizi::LuaUtility::LookRotation(camera->Place(), Target->transform));
}

void GameManageer::OnLateFrame(float) {
    auto camera = Engine::Camera::Main();
    if (!camera || !Target || !Arrow) return;
    const Vector3 ahead = camera->Place().Forward();
    const Vector3 away = Target->transform.Position() - camera->Place().Position();
    Arrow->SetActive(Angle(ahead, away) > 20);
    if (Arrow->ActiveSelf()) Arrow->transform.SetRotation(UpTowards(ahead - away));
}
