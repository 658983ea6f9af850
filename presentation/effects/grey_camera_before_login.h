#pragma once

#include "engine/scene/component.h"

// Lets the operator turn this camera's picture grey, from before the login on. It stands beside a GreyScreen.
class GreyCameraBeforeLogin : public Engine::Component {
public:
    bool IsReverWhenDestory = false;  // Whether the colours come back when it goes.

    void OnCreated() override;
    void OnDestroyed() override;
    void Fields(auto& io) { io("IsReverWhenDestory", IsReverWhenDestory); }
};
