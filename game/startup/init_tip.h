#pragma once

#include "engine/device/application.h"
#include "engine/scene/component.h"

// The dialog for a first start that failed: nothing is left to do but to leave the app. A LaunchTip
// is the same dialog, whose buttons then do only what they were told.
class InitTip : public Engine::Component {
public:
    void OnConfirm() { Engine::Application::Quit(); }
    void OnClose() { Engine::Application::Quit(); }

    static void Operations(auto& list) {
        list("OnConfirm", &InitTip::OnConfirm);
        list("OnClose", &InitTip::OnClose);
    }
};
