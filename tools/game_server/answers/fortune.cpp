#include <random>

#include "kit/net/public_message.h"
#include "tools/game_server/game_state.h"

namespace {

// The game's own messages; the kit knows nothing of them.
struct AskFortune {
    static constexpr int path[] = {201, 1};
    void Wire(auto&) {}
};
struct Fortune {
    static constexpr int path[] = {201, 1};
    int number = 0;
    void Wire(auto& io) { io.U8(number); }
};

}  // namespace

namespace Answers {

void fortune(Tools::GameState& game) {
    game.On<AskFortune>([](Tools::GameState::Peer& peer, Tools::Session&, const AskFortune&) {
        Tools::GameState::Send(peer, Fortune{static_cast<int>(std::random_device()() % 3)});
    });
}

}  // namespace Answers
