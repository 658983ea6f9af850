#pragma once

#include "frame/base/mono_singleton.h"
#include "kit/net/bk_net_client.h"

namespace DAvevorizi {

// Makes the game's connection and tells the scripts what happens on it. Connecting is the login's part.
class NetworkMgr : public MonoSingleton<NetworkMgr> {
public:
    // Replaces the connection by a fresh one. The old one ends with the frame: its disconnect is told when
    // the new one is current already.
    void Init();
    void DestroyNetClient();
    std::shared_ptr<BKPublic::XB::NetInterface> GetNetClient() const;
    Engine::Ref<BKPublic::BKNet::NetClient> GetNetClientInstance() const { return m_NetClinet; }

    // Filled by the scripts.
    Engine::Delegate<void(int cmd)> onServerCallback;
    Engine::Delegate<void()> onDisconnectCallback, onConnectFailCallback;

    // Filled by the purchases, which keep a connection of their own.
    static inline Engine::Delegate<void(std::shared_ptr<BKPublic::XB::NetInterface>)> connectionReplaced;

private:
    Engine::Ref<Engine::SceneObject> m_NetClientGO;
    Engine::Ref<BKPublic::BKNet::NetClient> m_NetClinet;
    int m_InitIndex = 0;
};

}  // namespace DAvevorizi
