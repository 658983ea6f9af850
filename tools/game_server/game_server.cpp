#include "tools/game_server/game_server.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/crypto.h"
#include "engine/base/json.h"
#include "kit/net/common_interaction_messages.h"
#include "kit/net/feature_messages.h"
#include "kit/net/login_messages.h"
#include "kit/net/prompt_box_messages.h"
#include "kit/net/queue_messages.h"
#include "native/network/pseudo_random.h"

using Engine::Json;
using std::chrono::steady_clock;
using namespace BKPublic::XB;

namespace Tools {
namespace {

enum LoginErrorCode {
    WrongPassword = 1,
    AccountInUse = 2,
    NameTaken = 4,
    BadName = 11,
    TooManyWrongPasswords = 13,
    NoSuchAccount = 23,
    WrongAnswer = 42,
    BadToken = 100,
};

constexpr int wrongPasswordsAllowed = 5;

// The digest of a password as clients send it: its MD5 with the halves of each byte swapped.
std::string PasswordDigest(const std::string& password) {
    std::string digest = Engine::Md5::Of(password);
    for (char& byte : digest) byte = static_cast<char>((byte & 0x0F) << 4 | (byte >> 4 & 0x0F));
    return digest;
}

}  // namespace

struct GameServer::State {
    using Peer = PacketServer::Peer;

    struct Session {
        int seed = 0;
        bool greeted = false;
        std::string account;  // Once the login is through.
        int role = 0;         // Once it plays.
        std::string joined;   // The pieces of a long message so far.
        bool joining = false;
        int place = 0;  // In the queue.
        bool pinged = false;
        steady_clock::time_point nextStep{};
    };
    struct Player {
        std::string account;
        int role = 0;
    };

    std::map<std::string, Account> accounts;
    std::map<std::string, int> wrongPasswords;
    std::map<int, Player> quickKeys;
    std::function<bool(const std::string&)> tokenCheck;
    int queuePlace = 0, lastNumber = 1000;
    std::chrono::milliseconds queuePace{0};
    std::map<std::string, std::function<void(Peer&, PNet::PacketReader&)>> routes;
    std::map<const Peer*, Session> sessions;
    std::vector<std::string> received, complaints;
    PacketServer network;  // Last: its thread uses all the others.

    State()
        : network({.joined = [this](Peer& peer) { Greet(peer); },
                   .left = [this](Peer& peer) { sessions.erase(&peer); },
                   .received = [this](Peer& peer, std::string_view packet) { Receive(peer, packet); },
                   .tick = [this] { MoveQueue(); }}) {
        network.Do([this] { AddRoutes(); });
    }

    const Account& Find(const std::string& name) const {
        static const Account nobody;
        auto account = accounts.find(name);
        return account == accounts.end() ? nobody : account->second;
    }

    template <class Message>
    static void Send(Peer& peer, const Message& message) {
        peer.Send(Packet(message));
    }
    void Refuse(Peer& peer, int code) { Send(peer, GS2C::LoginError{code}); }
    void Complain(Peer& peer, const std::string& text) {
        complaints.push_back(text);
        peer.Close();
    }

    // Which messages a client may send, and what they lead to. A message must be exactly as long as its
    // fields.
    template <class Message>
    void On(auto handle) {
        std::string path(std::begin(Message::path), std::end(Message::path));
        routes[path] = [this, handle](Peer& peer, PNet::PacketReader& fields) {
            auto message = PNet::Read<Message>(fields);
            if (fields.Overrun() || !fields.Rest().empty())
                return Complain(peer, "a message of a wrong length");
            handle(peer, sessions[&peer], message);
        };
    }

    void AddRoutes() {
        On<C2GS::AnswerHello>([this](Peer& peer, Session& session, const C2GS::AnswerHello& message) {
            BKPublic::PseudoRandom random(static_cast<std::uint32_t>(session.seed));
            if (static_cast<std::uint32_t>(message.answer) != random.BRandom())
                return Refuse(peer, WrongAnswer);
            if (tokenCheck && !tokenCheck(message.token)) return Refuse(peer, BadToken);
            session.greeted = true;
            Send(peer, GS2C::HelloAccepted{});
        });
        On<C2GS::PrepareComputerLogin>([this](Peer& peer, Session&, const auto&) {
            Send(peer, GS2C::ComputerLoginKey{++lastNumber, 0, "login.example"});
        });
        On<C2GS::LoginAccount>([this](Peer& peer, Session&, const C2GS::LoginAccount& message) {
            std::string wanted = Find(message.account).password;
            if (message.passwordKind == 1) wanted = PasswordDigest(wanted);
            wanted.resize(22);
            if (!Json::Parse(message.extra)) return Complain(peer, "a login whose extra facts aren't JSON");
            Login(peer, message.account, message.password == wanted);
        });
        On<C2GS::LoginChannelAccount>([this](Peer& peer, Session&, const C2GS::LoginChannelAccount& message) {
            auto ticket = Json::Parse(message.ticket);
            if (!ticket) return Complain(peer, "a ticket that isn't JSON");
            std::string name = (*ticket)["firm"].ToText() + ':' + (*ticket)["id"].ToText();
            Login(peer, name, (*ticket)["ticket"].ToText() == Find(name).password);
        });
        On<C2GS::RequestRole>([this](Peer& peer, Session& session, const C2GS::RequestRole& message) {
            const auto& roles = Find(session.account).roles;
            if (auto role = roles.find(message.role); role != roles.end())
                Send(peer, GS2C::Role{role->first, Json(Json::Object{{"name", role->second}}).Write()});
            else
                Complain(peer, "a question about another's role");
        });
        On<C2GS::AddRole>([this](Peer& peer, Session& session, const C2GS::AddRole& message) {
            if (session.account.empty()) return Complain(peer, "a new role before the login");
            std::string name = Json::Parse(message.wishes).value_or(Json())["name"].ToText();
            if (name.empty()) return Refuse(peer, BadName);
            for (const auto& [accountName, account] : accounts)
                for (const auto& [id, taken] : account.roles)
                    if (taken == name) return Refuse(peer, NameTaken);
            accounts[session.account].roles[++lastNumber] = name;
            SendRoles(peer, session);
        });
        On<C2GS::LoginRole>([this](Peer& peer, Session& session, const C2GS::LoginRole& message) {
            if (!Find(session.account).roles.contains(message.role))
                return Complain(peer, "a login with another's role");
            Send(peer, GS2C::LoginSucceeded{message.role});
            Play(peer, session, message.role);
        });
        On<C2GS::QuickLogin>([this](Peer& peer, Session& session, const C2GS::QuickLogin& message) {
            if (session.role) return Send(peer, GS2C::QuickLoginNeedless{});
            auto player = quickKeys.find(message.key);
            if (!session.greeted || player == quickKeys.end() || player->second.role != message.role)
                return Send(peer, GS2C::QuickLoginFailed{});
            session.account = player->second.account;
            quickKeys.erase(player);
            Play(peer, session, message.role);
        });
        On<C2GS::QuitGame>([this](Peer& peer, Session& session, const C2GS::QuitGame& message) {
            quickKeys.erase(message.key);
            session.account.clear();
            session.role = 0;
            Send(peer, GS2C::LoggedOut{1});
        });
        On<C2GS::QuitLogin>([](Peer& peer, Session&, const auto&) { peer.Close(); });
        On<C2GS::MoveRole>([](Peer& peer, Session&, const C2GS::MoveRole& message) {
            Send(peer, GS2C::MoveResult{message.role, 1});
        });

        On<C2GS::LeaveQueue>([](Peer& peer, Session&, const auto&) { peer.Close(); });
        On<C2GS::QueuePong>([this](Peer& peer, Session& session, const auto&) {
            if (!std::exchange(session.pinged, false)) Complain(peer, "an answer to no ping");
        });
        On<C2GS::RequestClauseVersion>(
            [](Peer& peer, Session&, const auto&) { Send(peer, GS2C::ClauseVersion{3}); });
        On<C2GS::ApplyOpenReport>([](Peer& peer, Session&, const C2GS::ApplyOpenReport& message) {
            Send(peer, GS2C::OpenReport{message.player, message.name});
        });
        auto keep = [](Peer&, Session&, const auto&) {};
        On<C2GS::UploadReport>(keep);
        On<C2GS::UpdatePushToken>(keep);
        On<C2GS::PromptAnswer>(keep);
    }

    void Greet(Peer& peer) {
        Session& session = sessions[&peer];
        session.seed = ++lastNumber * 7919;
        peer.SetSeed(static_cast<std::uint32_t>(session.seed));
        Send(peer, GS2C::Hello{session.seed});
    }

    void Receive(Peer& peer, std::string_view packet) {
        PNet::PacketReader reader(packet);
        if (reader.UnpackInt(2) != publicCommand) return Complain(peer, "an unknown command");
        if (reader.Rest().starts_with('\x05'))
            Join(peer, reader);
        else
            ReceiveMessage(peer, reader.Rest());
    }

    // A long message comes in pieces: 5, then 0 with its command, 1 for each further piece, 2 at the end.
    void Join(Peer& peer, PNet::PacketReader& piece) {
        Session& session = sessions[&peer];
        piece.UnpackInt(1);
        auto kind = piece.UnpackInt(1);
        if (kind > 2 || session.joining != (kind != 0)) return Complain(peer, "a piece out of turn");
        if (kind == 2) {
            session.joining = false;
            return ReceiveMessage(peer, std::exchange(session.joined, {}));
        }
        if (kind == 0 && piece.UnpackInt(1) != publicCommand)
            return Complain(peer, "pieces of an unknown command");
        session.joining = true;
        auto size = static_cast<std::size_t>(piece.UnpackInt(1));
        if (piece.Overrun() || size != piece.Rest().size() || size > 200)
            return Complain(peer, "a piece of a wrong length");
        session.joined += piece.Rest();
    }

    void ReceiveMessage(Peer& peer, std::string_view message) {
        received.emplace_back(message);
        for (std::size_t steps : {2, 3}) {
            auto route = routes.find(std::string(message.substr(0, steps)));
            if (route == routes.end()) continue;
            PNet::PacketReader fields(message.substr(steps));
            return route->second(peer, fields);
        }
        Complain(peer, "an unknown message");
    }

    void Login(Peer& peer, const std::string& name, bool rightPassword) {
        Session& session = sessions[&peer];
        if (!session.greeted) return Complain(peer, "a login before the answer to the hello");
        const Account& account = Find(name);
        if (account.id == 0) return Refuse(peer, NoSuchAccount);
        if (wrongPasswords[name] >= wrongPasswordsAllowed) return Refuse(peer, TooManyWrongPasswords);
        if (!rightPassword) {
            ++wrongPasswords[name];
            return Refuse(peer, WrongPassword);
        }
        if (account.refusal) return Refuse(peer, account.refusal);
        for (const auto& [other, otherSession] : sessions)
            if (other != &peer && otherSession.account == name) return Refuse(peer, AccountInUse);
        wrongPasswords.erase(name);
        session.account = name;
        session.place = queuePlace;
        if (session.place == 0) SendRoles(peer, session);
    }

    void MoveQueue() {
        auto now = steady_clock::now();
        network.ForEach([&](Peer& peer) {
            Session& session = sessions[&peer];
            if (session.place == 0 || now < session.nextStep) return;
            if (session.pinged) return Complain(peer, "nobody is left at this place of the queue");
            session.nextStep = now + queuePace;
            if (--session.place == 0) {
                Send(peer, GS2C::QueueLeft{});
                return SendRoles(peer, session);
            }
            session.pinged = true;
            auto wait = std::chrono::ceil<std::chrono::seconds>(session.place * queuePace).count();
            Send(peer,
                 GS2C::QueuePlace{1, session.place, static_cast<int>(std::min(wait, 255L)), "Cat Town"});
            Send(peer, GS2C::QueuePing{});
        });
    }

    void SendRoles(Peer& peer, const Session& session) {
        GS2C::Roles message;
        for (const auto& [id, name] : Find(session.account).roles) message.roles.push_back(id);
        Send(peer, message);
    }

    void Play(Peer& peer, Session& session, int role) {
        session.role = role;
        quickKeys[++lastNumber] = {session.account, role};
        Send(peer, GS2C::QuickKey{lastNumber, 1});
        Send(peer, GS2C::ServerTime{static_cast<int>(Engine::Clock::UnixSeconds())});
        Send(peer, GS2C::AccountInfo{Find(session.account).id});
        Send(peer, GS2C::CIPType{"PUB"});
    }
};

GameServer::GameServer() : state_(std::make_unique<State>()) {}
GameServer::~GameServer() = default;
std::uint16_t GameServer::Port() const { return state_->network.Port(); }

void GameServer::AddAccount(const std::string& name, Account account) {
    state_->network.Do([&] {
        if (account.id == 0) account.id = ++state_->lastNumber;
        state_->accounts[name] = std::move(account);
    });
}

void GameServer::SetQueue(int place, std::chrono::milliseconds pace) {
    state_->network.Do([&] {
        state_->queuePlace = place;
        state_->queuePace = pace;
    });
}

void GameServer::SetTokenCheck(std::function<bool(const std::string&)> check) {
    state_->network.Do([&] { state_->tokenCheck = std::move(check); });
}

void GameServer::SetTrouble(const Trouble& trouble) { state_->network.SetTrouble(trouble); }
void GameServer::DropClients() {
    state_->network.ForEach([](PacketServer::Peer& peer) { peer.Close(); });
}

void GameServer::SendPacket(const std::string& packet) {
    state_->network.ForEach([&](PacketServer::Peer& peer) {
        if (state_->sessions[&peer].greeted) peer.Send(packet);
    });
}

std::vector<std::string> GameServer::Received() const {
    return state_->network.Do([&] { return state_->received; });
}
std::vector<std::string> GameServer::Complaints() const {
    return state_->network.Do([&] { return state_->complaints; });
}

}  // namespace Tools
