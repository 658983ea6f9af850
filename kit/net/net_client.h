#pragma once

#include "engine/scene/component.h"
#include "kit/net/net_interface.h"
#include "kit/net/pnet_object.h"

namespace BKPublic::BKNet {

// The game's connection to the game server, moved on once a frame. It connects once; a new connection needs a
// new component.
class NetClient : public Engine::Component {
public:
    PNetObject netObj;

    // Each command is told in the frame in which it is whole, and its handlers read it from netObj.
    Engine::Event<int> onCommand;
    Engine::Event<> onConnectFail, onDisconnect;

    // Ends the connection; the disconnect handlers run at once.
    void Disconnect();
    bool IsConnected() const { return bConnected; }
    // The server speaks first, and what reaches it before the answer to that is refused.
    bool IsGreeted() const { return greeted_; }

    void OnFrame(float) override;
    void OnQuit() override { Disconnect(); }
    void OnDestroyed() override { Disconnect(); }

private:
    void End(const Engine::Event<>& notice);

    bool bConnected = false, greeted_ = false, ended_ = false;
};

}  // namespace BKPublic::BKNet
