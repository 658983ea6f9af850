#include "kit/net/net_common_interaction.h"
#include "kit/net/net_confirm_panel_mgr.h"
#include "kit/net/net_grey_screen.h"

namespace SetUp {

// The game server may speak to these at any time.
void kit_net() {
    BKPublic::ConfirmPanel::NetConfirmPanelMgr::CreateInstance();
    BKPublic::XB::CommonInteraction::NetCommonInteraction::CreateInstance();
    BKPublic::NetGreyScreen::CreateInstance();
}

}  // namespace SetUp
