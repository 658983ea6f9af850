#include "tools/game_server/answers/authorities.h"

using std::chrono::steady_clock;
using Tools::GameServer;
using Tools::GameState;

namespace {

struct Post {
    struct Letter {
        steady_clock::time_point due;
        GameState::Peer* peer;
        std::string packet;
    };
    std::chrono::seconds delay{0};
    int copies = 1;
    std::vector<Letter> letters;

    void Deliver(const GameState& game) {
        auto now = steady_clock::now();
        std::erase_if(letters, [&](const Letter& letter) {
            if (letter.due > now) return false;
            if (game.sessions.contains(letter.peer)) letter.peer->Send(letter.packet);
            return true;
        });
    }
};

}  // namespace

namespace Answers {

void SendLikeAuthorities(GameState& game, GameState::Peer& peer, std::string packet) {
    auto& post = game.Of<Post>();
    for (int copy = 0; copy < post.copies; ++copy)
        post.letters.push_back({steady_clock::now() + post.delay, &peer, packet});
}

void authorities(GameState& game) {
    game.tick.push_back([&game] { game.Of<Post>().Deliver(game); });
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
