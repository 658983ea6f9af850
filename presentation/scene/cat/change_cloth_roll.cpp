/*
 * Turns a cat about its vertical axis by drags and two buttons. Press starts a clock that OnFrame
 * advances. Before half a second is over, Release plays a short tween; after that OnFrame has
 * turned the cat itself and cleared bSingleClick, so Release adds nothing.
 */
#include "presentation/scene/cat/change_cloth_roll.h"

#include "engine/scene/tween.h"

void ChangeClothRoll::OnStart() { TouchEvent::Get(Owner(), {this, &ChangeClothRoll::OnTouch}); }

void ChangeClothRoll::OnTouch(TouchEventType type, Engine::Vector2 delta) {
    // One unit is one degree, the other way round: -30 turns by 30.
    if (type == TouchEventType::Draging) Turn(-delta.x);
}

void ChangeClothRoll::Turn(float degrees) {
    if (!oCatTrans) return;
    Engine::Vector3 angles = oCatTrans->transform.LocalAngles();
    angles.y += degrees;
    oCatTrans->transform.SetLocalAngles(angles);
}

void ChangeClothRoll::Press(bool left) {
    fDelayTime = 0;
    bIsLeft = left;
    bPress = true;
}

void ChangeClothRoll::Release(float degrees) {
    if (bSingleClick && oCatTrans) {
        const Engine::Vector3 angles = oCatTrans->transform.LocalAngles();
        // Holds its own reference to the cat, so a SetCatObj during the tween doesn't redirect it.
        auto turn = [cat = oCatTrans, angles](float yaw) {
            cat->transform.SetLocalAngles({angles.x, yaw, angles.z});
        };
        Engine::Tween::FromTo<float>(angles.y, angles.y + degrees, turn, 0.5f)->Play(oCatTrans);
    }
    bPress = false;
    bSingleClick = true;
}

void ChangeClothRoll::OnFrame(float step) {
    if (!bPress) return;
    fDelayTime += step;
    if (fDelayTime < 0.5f) return;
    bSingleClick = false;
    Turn((bIsLeft ? 20 : -20) * step);
}
