#include "tools/game_server/game_state.h"

#include "kit/net/login_messages.h"
#include "tools/game_server/answers.h"

using namespace BKPublic::XB;

namespace Tools {
namespace {

// A long message that comes in pieces.
struct JoinedMessage {
    std::string bytes;
    bool joining = false;
};

}  // namespace

GameState::GameState(const Engine::Path& file, std::uint16_t port)
    : records(file),
      network({.joined = [this](Peer& peer) { Greet(peer); },
               .left = [this](Peer& peer) { sessions.erase(&peer); },
               .received = [this](Peer& peer, std::string_view packet) { Receive(peer, packet); },
               .tick =
                   [this] {
                       for (const auto& step : tick) step();
                   }},
              port) {
    network.Do([this] { Answers::AddAll(*this); });
}

const GameServer::Account& GameState::Account(const std::string& name) const {
    static const GameServer::Account nobody;
    auto account = accounts.find(name);
    return account == accounts.end() ? nobody : account->second;
}

void GameState::Complain(Peer& peer, const std::string& text) {
    complaints.push_back(text);
    peer.Close();
}

void GameState::Greet(Peer& peer) {
    Session& session = sessions[&peer];
    session.seed = ++lastNumber * 7919;
    peer.SetSeed(static_cast<std::uint32_t>(session.seed));
    Send(peer, GS2C::Hello{session.seed});
}

void GameState::Receive(Peer& peer, std::string_view packet) {
    PNet::PacketReader reader(packet);
    if (reader.UnpackInt(2) != publicCommand) return Complain(peer, "an unknown command");
    if (reader.Rest().starts_with('\x05'))
        Join(peer, reader);
    else
        ReceiveMessage(peer, reader.Rest());
}

// A long message comes in pieces: 5, then 0 with its command, 1 for each further piece, 2 at the end.
void GameState::Join(Peer& peer, PNet::PacketReader& piece) {
    auto& joined = sessions[&peer].Of<JoinedMessage>();
    piece.UnpackInt(1);
    auto kind = piece.UnpackInt(1);
    if (kind > 2 || joined.joining != (kind != 0)) return Complain(peer, "a piece out of turn");
    if (kind == 2) {
        joined.joining = false;
        return ReceiveMessage(peer, std::exchange(joined.bytes, {}));
    }
    if (kind == 0 && piece.UnpackInt(1) != publicCommand)
        return Complain(peer, "pieces of an unknown command");
    joined.joining = true;
    auto size = static_cast<std::size_t>(piece.UnpackInt(1));
    if (piece.Overrun() || size != piece.Rest().size() || size > 200)
        return Complain(peer, "a piece of a wrong length");
    joined.bytes += piece.Rest();
}

void GameState::ReceiveMessage(Peer& peer, std::string_view message) {
    received.emplace_back(message);
    for (std::size_t steps : {2, 3}) {
        auto route = routes.find(std::string(message.substr(0, steps)));
        if (route == routes.end()) continue;
        PNet::PacketReader fields(message.substr(steps));
        return route->second(peer, fields);
    }
    Complain(peer, "an unknown message");
}

}  // namespace Tools
