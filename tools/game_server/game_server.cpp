/*
 * The face of the server for the program around it: it owns the GameState and hands settings,
 * commands and queries on to it. Settings and logs are reached inside network.Do, which keeps them
 * in step with the handlers and ticks working on the same state; new accessors to such state
 * should take the same way.
 */
#include "tools/game_server/game_server.h"

#include <algorithm>
#include <sstream>

#include "tools/game_server/game_state.h"

namespace Tools {

GameServer::GameServer(const Engine::Path& records, std::uint16_t port)
    : state_(std::make_unique<GameState>(records, port)) {}
// Defined here, where GameState is a complete type, because unique_ptr needs that to delete it.
GameServer::~GameServer() = default;
std::uint16_t GameServer::Port() const { return state_->network.Port(); }

void GameServer::AddAccount(const std::string& name, Account account) {
    state_->network.Do([&] { state_->AddAccount(name, std::move(account)); });
}

void GameServer::SetQueue(int place, std::chrono::milliseconds pace) {
    state_->network.Do([&] { state_->queue = {place, pace}; });
}

void GameServer::SetAccountCentre(const std::string& address) {
    state_->network.Do([&] { state_->accountCentre = address; });
}

void GameServer::SetTokenCheck(std::function<bool(const std::string&)> check) {
    state_->network.Do([&] { state_->tokenCheck = std::move(check); });
}

void GameServer::SetComplained(std::function<void(const std::string&)> complained) {
    state_->network.Do([&] { state_->complained = std::move(complained); });
}

const std::vector<GameServer::Command>& GameServer::Commands() const { return state_->commands; }

// Returns whether the command exists, not whether its arguments made sense. From "minutes 10 1"
// the name is read here, and the stream goes on to the command with "10 1" left. An empty line
// finds no command.
bool GameServer::Obey(const std::string& line) {
    std::istringstream words(line);
    std::string name;
    words >> name;
    auto command = std::ranges::find(Commands(), name, &Command::name);
    if (command == Commands().end()) return false;
    // Commands call network.ForEach themselves, so that has to stay possible from within Do.
    state_->network.Do([&] { command->run(*this, words); });
    return true;
}

void GameServer::SetTrouble(const Trouble& trouble) { state_->network.SetTrouble(trouble); }
void GameServer::DropClients() {
    state_->network.ForEach([](PacketServer::Peer& peer) { peer.Close(); });
}

void GameServer::BeginOutage(std::chrono::seconds length) {
    // Closes before it drops, or a client could be back before the outage begins.
    state_->network.CloseFor(length);
    DropClients();
}

void GameServer::SendPacket(const std::string& packet) {
    state_->network.ForEach([&](PacketServer::Peer& peer) {
        // A client that hasn't been greeted yet is left out.
        if (state_->sessions[&peer].greeted) peer.Send(packet);
    });
}

// The lambda returns a copy made inside Do, so the caller's list doesn't change while more packets
// come in.
std::vector<std::string> GameServer::Received() const {
    return state_->network.Do([&] { return state_->received; });
}
std::vector<std::string> GameServer::Complaints() const {
    return state_->network.Do([&] { return state_->complaints; });
}

}  // namespace Tools
