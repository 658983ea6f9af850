#pragma once

#include <memory>

#include "kit/foundation/singleton.h"
#include "kit/net/net_interface.h"

namespace BKPublic {

// Takes the server's word on whether the screen is grey, and remembers it. Who shows it adds to NetAction.
class NetGreyScreen : public Singleton<NetGreyScreen> {
public:
    void Init() override;
    void GS2CGreyScreen(std::shared_ptr<XB::NetInterface> netObj);

    Engine::Delegate<void()> NetAction;
    int igreyStatus = 0;  // The last one received: 1 grey, 0 in colour.
};

}  // namespace BKPublic
