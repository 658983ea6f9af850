#pragma once

#include <memory>

#include "kit/foundation/singleton.h"
#include "kit/net/net_interface.h"

namespace BKPublic::XB {

// Holds the current connection. Kit modules take it from here each time they send.
class NetClientMgr : public Singleton<NetClientMgr> {
public:
    void SetNetInstance(std::shared_ptr<NetInterface> net) { netInstance = std::move(net); }
    std::shared_ptr<NetInterface> GetNetInstance() const { return netInstance; }  // May be empty.

private:
    std::shared_ptr<NetInterface> netInstance;
};

// Holds the component behind it.
class XBInterfaceMgr : public Singleton<XBInterfaceMgr> {
public:
    void SetNetInstance(Engine::Ref<Engine::Object> obj) { netInstance = std::move(obj); }
    Engine::Ref<Engine::Object> GetNetInstance() const { return netInstance; }

private:
    Engine::Ref<Engine::Object> netInstance;
};

}  // namespace BKPublic::XB
