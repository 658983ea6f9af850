/*
 * Builds the game's connection as a child object with a NetClient on it and passes its events on
 * to the delegates of NetworkMgr. Init can be called again for a fresh connection, and it has to
 * run before a login connects.
 */
#include "game/net/network_mgr.h"

#include "kit/net/net_client_mgr.h"

using namespace BKPublic::XB;

namespace DAvevorizi {

void NetworkMgr::Init() {
    PNetObject::SetClientMaxPackSize(0x80000);
    PNetObject::SetConfig(TConfigType::TIMEOUT_SES_DISCONNECT, 90);
    DestroyNetClient();

    // The old object exists until the frame ends, so the counter gives the new one a name of its
    // own: NetClient_1, then NetClient_2.
    m_NetClientGO = Engine::SceneObject::Create("NetClient_" + std::to_string(++m_InitIndex), &Owner());
    m_NetClinet = m_NetClientGO->Add<BKPublic::BKNet::NetClient>();
    XBInterfaceMgr::Instance()->SetNetInstance(m_NetClinet);

    auto net = std::make_shared<BKNetClient>();
    // The handlers belong to the connection, which may outlive this component. Each checks the
    // reference before it uses it.
    Engine::Ref<NetworkMgr> self = *this;
    net->SetServerCommandHandler([self](int cmd) {
        if (self && self->onServerCallback) self->onServerCallback(cmd);
    });
    net->SetDisconnectHandler([self] {
        if (self && self->onDisconnectCallback) self->onDisconnectCallback();
    });
    net->SetConnectFailHandler([self] {
        if (self && self->onConnectFailCallback) self->onConnectFailCallback();
    });
    NetClientMgr::Instance()->SetNetInstance(net);
    // Comes last, so that a listener finds the new connection complete and already current.
    if (connectionReplaced) connectionReplaced(net);
}

void NetworkMgr::DestroyNetClient() {
    if (!m_NetClientGO) return;
    m_NetClientGO->SetActive(false);  // It's gone only after this frame.
    m_NetClientGO->Destroy();
    m_NetClientGO = nullptr;
}

std::shared_ptr<NetInterface> NetworkMgr::GetNetClient() const {
    return NetClientMgr::Instance()->GetNetInstance();
}

}  // namespace DAvevorizi
