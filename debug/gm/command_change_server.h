#pragma once

#include <map>

#include "debug/gm/gm_panel.h"
#include "engine/ui/button.h"
#include "engine/ui/toggle.h"

// Moves the game to another server, one of the scripts' table GameConfig.
class CommandChangeServer : public GmPanel {
public:
    Engine::Ref<Engine::SceneObject> serverSample, serverContent;  // The row that is copied, and where to.
    Engine::Ref<Engine::Button> confirmBtn, clearBtn, closeBtn;

    void OnCreated() override;
    void OnEnabled() override;
    void Fields(auto& io) {
        io("serverSample", serverSample);
        io("serverContent", serverContent);
        io("confirmBtn", confirmBtn);
        io("clearBtn", clearBtn);
        io("closeBtn", closeBtn);
    }

private:
    void Confirm();
    void Clear();
    void Leave();  // With the account of the old server gone.

    std::map<std::string, Engine::Ref<Engine::Toggle>> _serverToggles;
    std::string _curServer;
};
