/*
 * Keeps the server's grey screen status in memory and in GreyScreenCache, so both igreyStatus and
 * the saved value are current before NetAction tells whoever draws it.
 */
#include "kit/net/net_grey_screen.h"

#include "kit/foundation/pub_interface.h"
#include "kit/net/feature_messages.h"
#include "kit/net/grey_screen_cache.h"
#include "kit/net/received_message.h"
#include "kit/net/xb_public_msg_type.h"
#include "kit/net/xb_public_protocol.h"

namespace BKPublic {

void NetGreyScreen::Init() {
    auto protocol = XBPublicProtocol::Instance();
    int number = static_cast<int>(XBPublicMsgType::GS2C_GREYSCREEN);
    protocol->UnRegisterMsgHandler(number);
    protocol->RegisterMsgHandler(number, {Instance(), &NetGreyScreen::GS2CGreyScreen});
}

void NetGreyScreen::GS2CGreyScreen(std::shared_ptr<XB::NetInterface> netObj) {
    XB::ReceivedMessage(Engine::Need(netObj))
        .On<XB::GS2C::GreyScreen>([this](const XB::GS2C::GreyScreen& message) {
            igreyStatus = GreyScreenCache::status = message.status;
            std::string status = std::to_string(message.status);
            // GreyTime is the server time at which grey was first told, so a repeated 1 leaves it
            // alone: saved "0" then 1 writes the time, saved "1" then 1 doesn't. The comparison
            // must come before GreyStatus is saved below.
            if (message.status == 1 && GreyScreenCache::Load("GreyStatus") != status) {
                int now = PubInterfaceMgr::Instance()->GetPubInterface()->GetServerTime();
                GreyScreenCache::Save("GreyTime", std::to_string(now));
            }
            GreyScreenCache::Save("GreyStatus", status);
            if (NetAction) NetAction();
        });
}

}  // namespace BKPublic
