#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "kit/net/public_message.h"
#include "tools/game_server/packet_server.h"

namespace Tools {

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
    };

    GameServer();
    ~GameServer();
    std::uint16_t Port() const;

    void AddAccount(const std::string& name, Account account);
    // Logins wait from this place on and move up by one every so often.
    void SetQueue(int place, std::chrono::milliseconds pace);
    void SetTokenCheck(std::function<bool(const std::string&)> check);  // Without one every token is good.

    void SetTrouble(const Trouble& trouble);
    void DropClients();

    // To every client that answered the hello.
    template <class Message>
    void Send(const Message& message) {
        SendPacket(Packet(message));
    }

    // The public messages that came, from their path on; those in pieces are joined. They hold passwords and
    // tokens, so nobody logs them.
    std::vector<std::string> Received() const;
    std::vector<std::string> Complaints() const;

    template <class Message>
    static std::string Packet(const Message& message) {
        PNet::PacketWriter packet;
        packet.PacketAddI(BKPublic::XB::publicCommand, 2);
        BKPublic::XB::WriteWithPath(packet, message);
        return packet.bytes;
    }

private:
    struct State;
    void SendPacket(const std::string& packet);
    std::unique_ptr<State> state_;
};

}  // namespace Tools
