#pragma once

#include "engine/scene/scene_object.h"

// Moves the hunting map past the player: three layers of two tiles each, the nearer the faster, without end.
class HuntingMapRoll : public Engine::Component {
public:
    using Node = Engine::Ref<Engine::SceneObject>;

    Node StartPoint, EndPoint;      // A tile that reaches the end goes on at the start.
    Node MapYuanOne, MapYuanTwo;    // Far,
    Node MapZhongOne, MapZhongTwo;  // in the middle
    Node MapJinOne, MapJinTwo;      // and near.

    void StartOrStopRoll(bool bEffect);  // At the usual speed again.
    void ChangeRollSpeed(float fTargetSpeed, float fDuringTime);

    void Fields(auto& io) {
        io("StartPoint", StartPoint);
        io("EndPoint", EndPoint);
        io("MapYuanOne", MapYuanOne);
        io("MapYuanTwo", MapYuanTwo);
        io("MapZhongOne", MapZhongOne);
        io("MapZhongTwo", MapZhongTwo);
        io("MapJinOne", MapJinOne);
        io("MapJinTwo", MapJinTwo);
    }
    void OnFixedStep(float step) override;

private:
    bool _bEffect = false;
    float fSpeed = 1;
};
