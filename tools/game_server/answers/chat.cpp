#include "tools/game_server/game_state.h"

using Tools::GameServer;
using Tools::GameState;
using Tools::Session;
using Peer = GameState::Peer;

namespace {

// The sample game's own messages; the host knows nothing of them.
struct Say {
    static constexpr int path[] = {200, 1};
    std::string text;
    void Wire(auto& io) { io.Text16(text); }
};
struct Said {
    static constexpr int path[] = {200, 1};
    std::string name, text;
    void Wire(auto& io) {
        io.Text8(name);
        io.Text16(text);
    }
};

constexpr auto neighbour = "Momo";  // Plays when nobody else does.
constexpr const char* answers[] = {"Meow!", "喵？小猫在哪儿？", "My mouse is an idiot.",
                                   "你的猫是个笨蛋吗？"};

struct Neighbour {
    std::size_t said = 0;
};

}  // namespace

namespace Answers {

void chat(GameState& game) {
    game.On<Say>([&game](Peer& peer, Session& session, const Say& line) {
        const auto& roles = game.Account(session.account).roles;
        auto role = roles.find(session.role);
        if (role == roles.end()) return game.Complain(peer, "a chat before the game");
        game.network.ForEach([&](Peer& each) { game.Send(each, Said{role->second, line.text}); });
        game.Send(peer, Said{neighbour, answers[game.Of<Neighbour>().said++ % std::size(answers)]});
    });
    game.commands.push_back({"say", "TEXT", "to all players", [](GameServer& server, std::istream& line) {
                                 std::string text;
                                 std::getline(line >> std::ws, text);
                                 server.Send(Said{neighbour, text});
                             }});
}

}  // namespace Answers
