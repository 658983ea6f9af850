/*
 * Opens the forum in two steps: OpenForum picks the address and asks the server for a token, and
 * S2CForum joins both when the token arrives. The address waits in between in wanted, which holds
 * one request.
 */
#include "kit/social/links/forum.h"

#include "kit/foundation/pub_interface.h"
#include "kit/net/send_public.h"
#include "kit/net/xb_public_protocol.h"
#include "kit/social/bk_game_board.h"
#include "kit/social/links/forum_messages.h"
#include "kit/social/links/link_settings.h"
#include "kit/ui/tips_manager.h"

namespace BKPublic {

void Forum::OpenForum(const std::string& officialUrl) {
    XBPublicProtocol::Instance()->UnRegisterMsgHandler(ForumToken::path[0]);
    XBPublicProtocol::Instance()->RegisterMsgHandler(ForumToken::path[0], &Forum::S2CForum);
    auto game = PubInterfaceMgr::Instance()->GetPubInterface();
    // The inner net takes precedence over the outer test; the caller's address serves only when
    // neither applies.
    wanted = game->IsInnerNet() ? links->innerForum : game->IsOutTest() ? links->testForum : officialUrl;
    if (XB::SendPublic(AskForumToken{})) return;
    // Cleared so that a token arriving later opens nothing.
    wanted.clear();
    UI::TipsManager::Instance()->EasyShowPrompt("网络已断开");
}

void Forum::S2CForum(std::shared_ptr<XB::NetInterface> net) {
    auto answer = PNet::Read<ForumToken>(Engine::Need(net));
    // Taken out at once, so a second token finds no address and is ignored.
    std::string url = std::exchange(wanted, "");
    if (url.empty() || net->Overrun()) return;  // Nobody asked.
    std::string gate = PubInterfaceMgr::Instance()->GetPubInterface()->GetGameGate();
    BKGameBoard::OpenBKGameBoard(url + "?gate=" + gate + "&token=" + answer.token, false, nullptr);
}

}  // namespace BKPublic
