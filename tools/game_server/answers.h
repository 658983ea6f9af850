#pragma once

namespace Tools {
struct GameState;
}

// One function for each file in answers/, named after it. The build finds them.
namespace Answers {
void AddAll(Tools::GameState& game);
}
