#pragma once

#include <functional>
#include <istream>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/error.h"
#include "engine/base/files.h"
#include "kit/net/public_message.h"
#include "tools/game_server/packet_server.h"

namespace Tools {

struct GameState;

// A game server for tests and local play. It greets clients, logs them in with all that can go wrong, and
// lets them queue. It believes nothing they send: what is damaged or out of turn ends the connection with a
// complaint.
class GameServer {
public:
    struct Account {
        std::string password;
        int refusal = 0;  // The error code that a login gets in spite of the right password.
        int id = 0;
        std::map<int, std::string> roles = {};  // Names by id.
        std::string digest = {};                // Of the password; all that is kept of it.
    };

    // A command for the one who runs the server. It runs while the server does nothing else.
    struct Command {
        std::string name, arguments, help;
        std::function<void(GameServer&, std::istream& arguments)> run;
    };

    // With a file it knows after a restart what it knew before. It takes a free port unless one is told.
    explicit GameServer(const Engine::Path& records = {}, std::uint16_t port = 0);
    ~GameServer();
    std::uint16_t Port() const;

    void AddAccount(const std::string& name, Account account);
    // Logins wait from this place on and move up by one every so often.
    void SetQueue(int place, std::chrono::milliseconds pace);
    // Asks the account centre there whose platform account is whose.
    void SetAccountCentre(const std::string& address);
    // Hears why a client was sent away.
    void SetComplained(std::function<void(const std::string& why)> complained);
    void SetTokenCheck(std::function<bool(const std::string&)> check);  // Without one every token is good.

    const std::vector<Command>& Commands() const;
    bool Obey(const std::string& line);  // "orders 95". False when there is no such command.

    void SetTrouble(const Trouble& trouble);
    void DropClients();
    void BeginOutage(std::chrono::seconds length);  // Nobody reaches it, though its gateway answers.

    // To every client that answered the hello.
    template <class Message>
    void Send(const Message& message) {
        SendPacket(Packet(message));
    }
    void SendPacket(const std::string& packet);

    // The public messages that came, from their path on; those in pieces are joined. They hold passwords and
    // tokens, so nobody logs them.
    std::vector<std::string> Received() const;
    std::vector<std::string> Complaints() const;

    template <class Message>
    static std::string Packet(const Message& message) {
        PNet::PacketWriter packet;
        packet.PacketAddI(BKPublic::XB::publicCommand, 2);
        BKPublic::XB::WriteWithPath(packet, message);
        if (packet.spoiled) throw Engine::Error("the server says more than a message can hold");
        return packet.bytes;
    }

private:
    std::unique_ptr<GameState> state_;
};

}  // namespace Tools
