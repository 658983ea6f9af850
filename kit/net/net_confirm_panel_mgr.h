#pragma once

#include <memory>

#include "kit/foundation/singleton.h"
#include "kit/net/net_interface.h"

namespace BKPublic::ConfirmPanel {

// Opens the dialogs of the game server and tells it what the player answered.
class NetConfirmPanelMgr : public Singleton<NetConfirmPanelMgr> {
public:
    void Init() override;
    void UnInit() override;

    static void GS2CConfirmPanel(std::shared_ptr<XB::NetInterface> netObj);
    static void C2SCommitBtn(int xid, int result);
};

}  // namespace BKPublic::ConfirmPanel
