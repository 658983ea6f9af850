#pragma once

#include "kit/foundation/singleton.h"
#include "kit/net/send_public.h"

namespace BKPublic::Cert {

// Certificates on their way between game server and client. An answer that nobody waits for any more is
// dropped.
class XBGameServer : public Singleton<XBGameServer> {
public:
    void Init() override { InitProtocol(); }
    void InitProtocol();
    static void S2CCertProtocol(std::shared_ptr<XB::NetInterface> netObj);

    // What the player waits for, some seconds at most.
    template <class Message>
    static void Send(const Message& message) {
        WaitForAnswer(XB::SendPublic(message));
    }

private:
    static void WaitForAnswer(bool isSent);
};

}  // namespace BKPublic::Cert
