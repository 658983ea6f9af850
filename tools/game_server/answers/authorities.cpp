/*
 * Sends packets as often and as late as a shared Post setting says, which the "answers" command
 * changes while the server runs. Without the command, one copy goes out with no delay.
 */
#include "tools/game_server/answers/authorities.h"

using Tools::GameServer;
using Tools::GameState;

namespace {

struct Post {
    std::chrono::seconds delay{0};
    int copies = 1;
};

}  // namespace

namespace Answers {

void SendLikeAuthorities(GameState& game, GameState::Peer& peer, std::string packet) {
    auto& post = game.Of<Post>();
    // With 0 copies the packet is dropped. Copies and delay are read now, so a later command
    // doesn't change answers already queued.
    for (int copy = 0; copy < post.copies; ++copy)
        game.DoLater(peer, post.delay, [&peer, packet] { peer.Send(packet); });
}

void authorities(GameState& game) {
    game.commands.push_back({"answers", "HOW",
                             "how the authorities answer: once, twice, never, or after so many seconds",
                             [&game](GameServer&, std::istream& line) {
                                 std::string how;
                                 line >> how;
                                 auto& post = game.Of<Post>();
                                 post.copies = how == "twice" ? 2 : how == "never" ? 0 : 1;
                                 // atoi gives 0 for a word, so "twice" means two copies at once,
                                 // while "5" means one copy after five seconds.
                                 post.delay = std::chrono::seconds(std::atoi(how.c_str()));
                             }});
}

}  // namespace Answers
