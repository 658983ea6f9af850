#include "tools/game_server/answers/authorities.h"

using std::chrono::steady_clock;
using Tools::GameServer;
using Tools::GameState;

namespace {

struct Post {
    std::chrono::seconds delay{0};
    int copies = 1;
};

// Each client has its own, which end with its connection.
struct Letter {
    steady_clock::time_point due;
    std::string packet;
};
using Letters = std::vector<Letter>;

void DeliverLetters(GameState& game) {
    game.network.ForEach([&](GameState::Peer& peer) {
        std::erase_if(game.sessions[&peer].Of<Letters>(), [&](const Letter& letter) {
            if (letter.due > steady_clock::now()) return false;
            peer.Send(letter.packet);
            return true;
        });
    });
}

}  // namespace

namespace Answers {

void SendLikeAuthorities(GameState& game, GameState::Peer& peer, std::string packet) {
    auto& post = game.Of<Post>();
    for (int copy = 0; copy < post.copies; ++copy)
        game.sessions[&peer].Of<Letters>().push_back({steady_clock::now() + post.delay, packet});
}

void authorities(GameState& game) {
    game.tick.push_back([&game] { DeliverLetters(game); });
    game.commands.push_back({"answers", "HOW",
                             "how the authorities answer: once, twice, never, or after so many seconds",
                             [&game](GameServer&, std::istream& line) {
                                 std::string how;
                                 line >> how;
                                 auto& post = game.Of<Post>();
                                 post.copies = how == "twice" ? 2 : how == "never" ? 0 : 1;
                                 post.delay = std::chrono::seconds(std::atoi(how.c_str()));
                             }});
}

}  // namespace Answers
