#pragma once

#include <memory>

#include "kit/foundation/singleton.h"
#include "kit/net/net_interface.h"

// Identities and the minors' notices on their way between game server and client. The protocol has two
// generations; the server may speak either at any time, and the manager's switch tells which one the client
// speaks. Each fills the manager's ways to send.
namespace BKPublic::XB::NetVerification {

using Text = const std::string&;

class NetVerification : public Singleton<NetVerification> {
public:
    void Init() override;

    static void GS2CVerification(std::shared_ptr<NetInterface> netObj);
    static void C2SRequestVerificationInfo();
    static void C2SSendVerificationInfo(int Area, Text sIDCard, Text sName);
    static void C2SSetIdentityInfoForQLAccount(Text sAccount, int Area, Text sIDCard, Text sName,
                                               int iPlatform);
};

// The new one.
class NetPubVerification : public Singleton<NetPubVerification> {
public:
    void Init() override;

    static void GS2CVerification(std::shared_ptr<NetInterface> netObj);
    static void C2SRequestVerificationInfo();
    static void C2SSetIdentityInfoForQLAccount(int iType, int Area, Text sIDCard, Text sName, Text sAccount,
                                               int iPlatform);
    static void C2GSQueryVerifyInfo();
};

}  // namespace BKPublic::XB::NetVerification
