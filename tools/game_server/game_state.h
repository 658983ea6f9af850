#pragma once

#include <any>
#include <chrono>
#include <functional>
#include <istream>
#include <map>
#include <string>
#include <typeindex>
#include <vector>

#include "tools/game_server/game_server.h"
#include "tools/game_server/records.h"

namespace Tools {

// The digest of a password as clients send it: its MD5 with the halves of each byte swapped.
std::string PasswordDigest(const std::string& password);

// Keeps one object of each type, made when it is first asked for: a place for what a feature knows.
class Drawers {
public:
    template <class T>
    T& Of() {
        std::any& drawer = drawers_[typeid(T)];
        if (!drawer.has_value()) drawer.emplace<T>();
        return *std::any_cast<T>(&drawer);
    }

private:
    std::map<std::type_index, std::any> drawers_;
};

// A client on its way through the login and the game.
struct Session : Drawers {
    int seed = 0;
    bool greeted = false;
    std::string account;  // Once the login is through.
    int role = 0;         // Once it plays.
};

// Somebody who has the right password and now wants to play.
struct LoginRequest {
    std::string account, deviceId;
    Engine::Json facts;  // What the client's scripts added.
};

// What the game server knows, and how its features answer clients. Each has a file in answers/, whose
// function adds the messages that it answers, what it does all the time, and its commands for the terminal.
// All of it runs on the server's thread.
struct GameState : Drawers {
    using Peer = PacketServer::Peer;

    GameState(const Engine::Path& records, std::uint16_t port);

    // A client may send this message. It must be exactly as long as its fields.
    template <class Message>
    void On(std::function<void(Peer&, Session&, const Message&)> handle) {
        routes[{std::begin(Message::path), std::end(Message::path)}] =
            [this, handle](Peer& peer, PNet::PacketReader& fields) {
                auto message = PNet::Read<Message>(fields);
                if (fields.Overrun() || !fields.Rest().empty())
                    return Complain(peer, "a message of a wrong length");
                handle(peer, sessions[&peer], message);
            };
    }
    template <class Message>
    void Ignore() {
        On<Message>([](Peer&, Session&, const Message&) {});
    }

    template <class Message>
    static void Send(Peer& peer, const Message& message) {
        peer.Send(GameServer::Packet(message));
    }
    void Complain(Peer& peer, const std::string& text);  // Ends the connection.

    const GameServer::Account& Account(const std::string& name) const;  // An empty one when there is none.
    // One that is known keeps its id and its roles.
    void AddAccount(const std::string& name, GameServer::Account account);
    void KeepAccount(const std::string& name);  // For after a restart.

    // Does what a client waits for so much later, unless he is gone by then.
    void DoLater(Peer& peer, std::chrono::milliseconds delay, std::function<void()> work);

    std::map<std::string, GameServer::Account> accounts;
    std::map<const Peer*, Session> sessions;
    Records records;
    int lastNumber = 1000;
    int lastAccount = 123'456'000;  // As where many played before: neighbours begin alike.
    std::string accountCentre;      // Its address.
    std::function<bool(const std::string&)> tokenCheck;
    std::function<void(const std::string&)> complained;
    struct {
        int place = 0;
        std::chrono::milliseconds pace{0};
    } queue;

    std::vector<std::function<void()>> tick;                        // About a hundred times a second.
    std::vector<std::function<void(Peer&, Session&)>> startedPlay;  // A role entered the game.
    // Each lets a login pass, or keeps it out and tells the client why.
    std::vector<std::function<bool(Peer&, const LoginRequest&)>> loginGates;
    std::vector<GameServer::Command> commands;

    std::map<std::string, std::function<void(Peer&, PNet::PacketReader&)>> routes;
    std::vector<std::string> received, complaints;
    PacketServer network;  // Last: its thread uses all the others.

private:
    void LoadAccounts();
    void DoLateWork();
    void Greet(Peer& peer);
    void Receive(Peer& peer, std::string_view packet);
    void Join(Peer& peer, PNet::PacketReader& piece);
    void ReceiveMessage(Peer& peer, std::string_view message);
};

}  // namespace Tools
