#include "kit/net/feature_messages.h"
#include "tools/game_server/game_state.h"

namespace Answers {

void grey_screen(Tools::GameState& game) {
    auto tell = [](Tools::GameServer& server, std::istream& arguments) {
        std::string choice;
        arguments >> choice;
        server.Send(BKPublic::XB::GS2C::GreyScreen{choice != "off"});
    };
    game.commands.push_back({"grey", "on|off        the whole game", tell});
}

}  // namespace Answers
