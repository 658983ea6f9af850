#pragma once

#include <memory>

#include "kit/foundation/singleton.h"
#include "kit/net/net_interface.h"

namespace BKPublic::WordsCheck {

// Asks the server for what is new in the dictionaries, and takes its answers.
class NetShield : public Singleton<NetShield> {
public:
    void Init() override;
    static void C2GSShieldVer(const std::string& versions);
    void GS2CShield(std::shared_ptr<XB::NetInterface> netObj);
};

}  // namespace BKPublic::WordsCheck
