#pragma once

#include "tools/game_server/game_state.h"

namespace Answers {

void SendRoles(Tools::GameState& game, Tools::GameState::Peer& peer, const Tools::Session& session);
// What the server lets a player's other devices log in with.
std::string IssuedPassword(Tools::GameState& game, const std::string& account);
// False when there is room for it at once.
bool Queue(Tools::GameState& game, Tools::Session& session);

}  // namespace Answers
