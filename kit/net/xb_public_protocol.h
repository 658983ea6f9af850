#pragma once

#include <map>
#include <memory>

#include "kit/foundation/singleton.h"
#include "kit/net/net_interface.h"

// The public channel: command 209 carries the messages of all kit modules, and its first byte tells whose.
// The scripts hand in each such command.
class XBPublicProtocol : public BKPublic::Singleton<XBPublicProtocol> {
public:
    using NetMsgDelegate =
        Engine::Delegate<void(std::shared_ptr<BKPublic::XB::NetInterface> netObj), struct NetMsgDelegateName>;

    // The first handler of a number stays until it is unregistered. It reads the rest of the message at once.
    void RegisterMsgHandler(int cmdID, const NetMsgDelegate& handler);
    void UnRegisterMsgHandler(int cmdID) { netMsgHandlers.erase(static_cast<std::uint16_t>(cmdID)); }

    void GS2CPublic(const std::shared_ptr<BKPublic::XB::NetInterface>& net) const;

private:
    std::map<std::uint16_t, NetMsgDelegate> netMsgHandlers;
};
