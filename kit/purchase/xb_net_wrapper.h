#pragma once

#include "kit/net/send_public.h"
#include "kit/net/xb_net_obj.h"
#include "kit/purchase/purchase_messages.h"

namespace BKPublic::Purchasing {

// Speaks with the server about purchases.
class XBNetWrapper {
public:
    explicit XBNetWrapper(std::shared_ptr<XBNetObj> net) : NetObj(std::move(net)) {}

    // Without a connection nothing is sent.
    bool IsConnected() const { return NetObj->IsConnected(); }
    template <class Message>
    void Send(const Message& message) const {
        if (IsConnected()) XB::SendPublic(*NetObj, message);
    }

    // Hands what came to the order flow.
    static void S2CGamePublic(const std::shared_ptr<XB::NetInterface>& net);

private:
    std::shared_ptr<XBNetObj> NetObj;
};

}  // namespace BKPublic::Purchasing
