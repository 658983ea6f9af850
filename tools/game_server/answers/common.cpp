#include <cstdio>

#include "kit/net/common_interaction_messages.h"
#include "kit/net/feature_messages.h"
#include "kit/net/prompt_box_messages.h"
#include "tools/game_server/game_state.h"

using Tools::GameState;
using Tools::Session;
using Peer = GameState::Peer;
using namespace BKPublic::XB;

namespace Answers {

void common(GameState& game) {
    game.On<C2GS::RequestClauseVersion>(
        [&game](Peer& peer, Session&, const auto&) { game.Send(peer, GS2C::ClauseVersion{3}); });
    game.On<C2GS::UpdatePushToken>([](Peer&, Session& session, const C2GS::UpdatePushToken& phone) {
        std::fprintf(stderr, "Player %d can be notified, in %s\n", session.role, phone.language.c_str());
    });
    game.Ignore<C2GS::PromptAnswer>();

    using Tools::GameServer;
    game.commands.push_back({"prompt", "TEXT", "shows a dialog", [](GameServer& server, std::istream& line) {
                                 std::string text;
                                 std::getline(line >> std::ws, text);
                                 server.Send(GS2C::PromptBox{.box = 1, .message = text});
                             }});
    game.commands.push_back(
        {"grey", "0|1", "the screen in colour or grey", [&game](GameServer& server, std::istream& line) {
             auto& screen = game.Of<GS2C::GreyScreen>();
             line >> screen.status;
             server.Send(screen);
         }});
    game.startedPlay.push_back(
        [&game](Peer& peer, Session&) { game.Send(peer, game.Of<GS2C::GreyScreen>()); });
    game.commands.push_back({"trouble", "PIECE DELAY",
                             "what it sends comes in pieces of so many bytes, so many milliseconds apart",
                             [](GameServer& server, std::istream& line) {
                                 Tools::Trouble trouble;
                                 int delay = 0;
                                 line >> trouble.piece >> delay;
                                 trouble.delay = std::chrono::milliseconds(delay);
                                 server.SetTrouble(trouble);
                             }});
    game.commands.push_back({"drop", "", "ends all connections",
                             [](GameServer& server, std::istream&) { server.DropClients(); }});
    game.commands.push_back({"outage", "SECONDS", "nobody reaches it for so long, though the gateway answers",
                             [](GameServer& server, std::istream& line) {
                                 int seconds = 0;
                                 line >> seconds;
                                 server.BeginOutage(std::chrono::seconds(seconds));
                             }});
}

}  // namespace Answers
