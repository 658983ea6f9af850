/*
 * Moves the tiles towards lower x in fixed steps, at their layer's rate times a shared speed, and
 * sets those that reach EndPoint back to StartPoint.
 */
#include "presentation/scene/hunting/hunting_map_roll.h"

#include "engine/scene/tween.h"

void HuntingMapRoll::StartOrStopRoll(bool bEffect) {
    _bEffect = bEffect;
    fSpeed = 1;
}

void HuntingMapRoll::ChangeRollSpeed(float fTargetSpeed, float fDuringTime) {
    Engine::Tween::To<float>([this] { return fSpeed; }, [this](float speed) { fSpeed = speed; }, fTargetSpeed,
                             fDuringTime)
        ->Play(this);
}

void HuntingMapRoll::OnFixedStep(float step) {
    // Below this, both points and all six tiles are used unchecked, so they must be set before
    // rolling starts.
    if (!_bEffect) return;
    const struct {
        const Node& tile;
        float rate;
    } tiles[] = {{MapYuanOne, 1.3f},  {MapYuanTwo, 1.3f}, {MapZhongOne, 2.5f},
                 {MapZhongTwo, 2.5f}, {MapJinOne, 3.0f},  {MapJinTwo, 3.0f}};
    for (const auto& [tile, rate] : tiles) {
        Engine::Vector3 place = tile->transform.Position();
        // At speed 1 a near tile covers 3 units a second, or 0.3 in a step of 0.1.
        place.x -= step * rate * fSpeed;
        if (place.x <= EndPoint->transform.Position().x) place.x = StartPoint->transform.Position().x;
        tile->transform.SetPosition(place);
    }
}
