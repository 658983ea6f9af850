#pragma once

#include "engine/scene/component.h"

// Shows the legal notices of the login scene to players of mainland China only.
class LoginTipsCanvasCtrl : public Engine::Component {
public:
    void OnCreated() override;

private:
    Engine::Routine WaitForRegion();  // The answer may take some seconds.
};
