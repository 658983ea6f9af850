#include "kit/social/links/forum_messages.h"
#include "tools/game_server/game_state.h"

namespace Answers {

void forum(Tools::GameState& game) {
    game.On<BKPublic::AskForumToken>(
        [&game](Tools::GameState::Peer& peer, Tools::Session& session, const BKPublic::AskForumToken&) {
            game.Send(peer, BKPublic::ForumToken{"forum-" + std::to_string(session.role)});
        });
}

}  // namespace Answers
