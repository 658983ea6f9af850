#pragma once

#include "engine/scene/scene_object.h"
#include "presentation/scene/layout/touch_event.h"

// Turns the cat that is being dressed: with the finger that is drawn over its object, and by two buttons. A
// tap on one turns it a little, a longer press for as long as it lasts.
class ChangeClothRoll : public Engine::Component {
public:
    void SetCatObj(const Engine::Ref<Engine::SceneObject>& oObj) { oCatTrans = oObj; }
    void OnTouch(TouchEventType type, Engine::Vector2 delta);
    void LeftPress() { Press(true); }
    void LeftPressUp() { Release(10); }
    void RightPress() { Press(false); }
    void RightPressUp() { Release(-10); }

    void Fields(auto& io) { io("oCatTrans", oCatTrans); }
    static void Operations(auto& list) {
        list("LeftPress", &ChangeClothRoll::LeftPress);
        list("LeftPressUp", &ChangeClothRoll::LeftPressUp);
        list("RightPress", &ChangeClothRoll::RightPress);
        list("RightPressUp", &ChangeClothRoll::RightPressUp);
    }
    void OnStart() override;
    void OnFrame(float step) override;

private:
    void Press(bool left);
    void Release(float degrees);
    void Turn(float degrees);

    Engine::Ref<Engine::SceneObject> oCatTrans;
    bool bPress = false, bSingleClick = true, bIsLeft = true;
    float fDelayTime = 0;  // Since the button went down.
};
