#pragma once

#include "engine/device/application.h"
#include "game/startup/launch_tip.h"

// The dialog for a first start that failed: nothing is left to do but to leave the app. The same dialog also
// serves as a LaunchTip, whose buttons then do what they were told.
class InitTip : public Engine::Component {
public:
    void OnConfirm() { Quit(); }
    void OnClose() { Quit(); }

    static void Operations(auto& list) {
        list("OnConfirm", &InitTip::OnConfirm);
        list("OnClose", &InitTip::OnClose);
    }

private:
    void Quit() const {
        if (!Owner().Get<LaunchTip>()) Engine::Application::Quit();
    }
};
