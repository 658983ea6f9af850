#pragma once

#include "tools/game_server/game_state.h"

// The authorities that check players take their time. Their answers go this way, so that a command of the
// terminal can delay, double or swallow them.
namespace Answers {

void SendLikeAuthorities(Tools::GameState& game, Tools::GameState::Peer& peer, std::string packet);

template <class Message>
void Reply(Tools::GameState& game, Tools::GameState::Peer& peer, const Message& message) {
    SendLikeAuthorities(game, peer, Tools::GameServer::Packet(message));
}

}  // namespace Answers
