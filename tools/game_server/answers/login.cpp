#include <algorithm>
#include <set>
#include <utility>

#include "kit/net/common_interaction_messages.h"
#include "kit/net/login_messages.h"

#include "engine/base/clock.h"
#include "native/network/pseudo_random.h"
#include "tools/game_server/answers/login.h"

using Engine::Json;
using Tools::GameServer;
using Tools::GameState;
using Tools::PasswordDigest;
using Tools::Session;
using Peer = GameState::Peer;
using namespace BKPublic::XB;

namespace {

enum LoginErrorCode {
    WrongPassword = 1,
    NameTaken = 4,
    BadName = 11,
    TooManyWrongPasswords = 13,
    NoSuchAccount = 23,
    DamagedRole = 28,
    WrongAnswer = 42,
    BadToken = 100,
};

constexpr int wrongPasswordsAllowed = 5;

struct Player {
    std::string account, device;
    int role = 0;
    bool hasOldKey = false;  // It was used, or somebody logged in since.
};
struct Device {  // Of a session.
    std::string id;
};
struct LoginFacts {
    std::map<std::string, int> wrongPasswords;
    std::map<int, Player> quickKeys;
    int refusal = 0;                      // The error code that everybody gets.
    std::chrono::seconds timeForEach{0};  // That the server needs for a login.
    std::set<int> damagedRoles;
    bool newestRoleFirst = false;  // In each list of roles.
};

void Refuse(Peer& peer, int code) { GameState::Send(peer, GS2C::LoginError{code}); }

// A guest's account begins with its first login.
void WelcomeGuest(GameState& game, const std::string& name, const std::string& digest) {
    if (!name.ends_with("@mobile") || game.accounts.contains(name)) return;
    game.AddAccount(name, {.digest = digest});
    game.KeepAccount(name);
}

// An account plays on one device at a time, and the last login counts.
void ThrowOut(GameState& game, const std::string& account, const Peer& newcomer) {
    for (auto& [key, player] : game.Of<LoginFacts>().quickKeys)
        if (player.account == account) player.hasOldKey = true;
    game.network.ForEach([&](Peer& other) {
        Session& session = game.sessions[&other];
        if (&other == &newcomer || session.account != account) return;
        session.account.clear();
        session.role = 0;
        game.Send(other, GS2C::LoggedOut{1});
    });
}

bool PlaysOnAnotherDevice(GameState& game, const Player& player) {
    return std::ranges::any_of(game.sessions, [&](auto& other) {
        return other.second.account == player.account &&
               other.second.template Of<Device>().id != player.device;
    });
}

void Login(GameState& game, Peer& peer, const Tools::LoginRequest& request, bool rightPassword) {
    const std::string& name = request.account;
    Session& session = game.sessions[&peer];
    if (!session.greeted) return game.Complain(peer, "a login before the answer to the hello");
    if (int code = game.Of<LoginFacts>().refusal) return Refuse(peer, code);
    const auto& account = game.Account(name);
    if (account.id == 0) return Refuse(peer, NoSuchAccount);
    int& wrongPasswords = game.Of<LoginFacts>().wrongPasswords[name];
    if (wrongPasswords >= wrongPasswordsAllowed) return Refuse(peer, TooManyWrongPasswords);
    if (!rightPassword) {
        ++wrongPasswords;
        return Refuse(peer, WrongPassword);
    }
    if (account.refusal) return Refuse(peer, account.refusal);
    wrongPasswords = 0;
    for (const auto& passes : game.loginGates)
        if (!passes(peer, request)) return;
    ThrowOut(game, name, peer);
    session.account = name;
    session.Of<Device>().id = request.deviceId;
    if (!Answers::Queue(game, session)) Answers::SendRoles(game, peer, session);
}

// Answers a message of somebody who wants to come in.
template <class Message>
void OnLogin(GameState& game, std::function<void(Peer&, Session&, const Message&)> answer) {
    game.On<Message>([&game, answer](Peer& peer, Session& session, const Message& message) {
        game.DoLater(peer, game.Of<LoginFacts>().timeForEach,
                     [=, &peer, &session] { answer(peer, session, message); });
    });
}

void Play(GameState& game, Peer& peer, Session& session, int role) {
    session.role = role;
    game.Of<LoginFacts>().quickKeys[++game.lastNumber] = {session.account, session.Of<Device>().id, role};
    game.Send(peer, GS2C::QuickKey{game.lastNumber, 1});
    game.Send(peer, GS2C::ServerTime{static_cast<int>(Engine::Clock::UnixSeconds())});
    game.Send(peer, GS2C::AccountInfo{game.Account(session.account).id});
    game.Send(peer, GS2C::CIPType{"PUB"});
    for (const auto& tell : game.startedPlay) tell(peer, session);
}

void ChangeRole(GameState& game, const Session& session, const std::string& how) {
    auto& facts = game.Of<LoginFacts>();
    if (how == "damaged") {
        facts.damagedRoles.insert(session.role);
        return;
    }
    facts.newestRoleFirst = how == "first";
    const int role = ++game.lastNumber;
    game.accounts[session.account].roles[role] = "Cat " + std::to_string(role);
    game.KeepAccount(session.account);
}

void AddLoginCommands(GameState& game) {
    game.commands.push_back({"refuse", "CODE", "refuses each login with it; 0 lets players in again",
                             [&game](GameServer&, std::istream& line) {
                                 int code = 0;
                                 line >> code;
                                 game.Of<LoginFacts>().refusal = code;
                             }});
    game.commands.push_back({"slow", "SECONDS", "the server needs so long for each login",
                             [&game](GameServer&, std::istream& line) {
                                 int seconds = 0;
                                 line >> seconds;
                                 game.Of<LoginFacts>().timeForEach = std::chrono::seconds(seconds);
                             }});
    game.commands.push_back(
        {"role", "first|last|damaged",
         "all who play now get another one, at that end of the list; or theirs is refused with code 28",
         [&game](GameServer&, std::istream& line) {
             std::string how;
             line >> how;
             for (const auto& [peer, session] : game.sessions)
                 if (session.role) ChangeRole(game, session, how);
         }});
}

}  // namespace

namespace Answers {

void SendRoles(GameState& game, Peer& peer, const Session& session) {
    GS2C::Roles message;
    for (const auto& [id, name] : game.Account(session.account).roles) message.roles.push_back(id);
    if (game.Of<LoginFacts>().newestRoleFirst) std::ranges::reverse(message.roles);
    game.Send(peer, message);
}

void login(GameState& game) {
    game.On<C2GS::AnswerHello>([&game](Peer& peer, Session& session, const C2GS::AnswerHello& message) {
        BKPublic::PseudoRandom random(static_cast<std::uint32_t>(session.seed));
        if (static_cast<std::uint32_t>(message.answer) != random.BRandom()) return Refuse(peer, WrongAnswer);
        const bool isGood = !game.tokenCheck || game.tokenCheck(message.token);
        if (!isGood || game.Of<LoginFacts>().refusal == BadToken) return Refuse(peer, BadToken);
        session.greeted = true;
        game.Send(peer, GS2C::HelloAccepted{});
    });
    game.On<C2GS::PrepareComputerLogin>([&game](Peer& peer, Session&, const auto&) {
        game.Send(peer, GS2C::ComputerLoginKey{++game.lastNumber, 0, "login.example"});
    });
    OnLogin<C2GS::LoginAccount>(game, [&game](Peer& peer, Session&, const C2GS::LoginAccount& message) {
        auto facts = Json::Parse(message.extra);
        if (!facts) return game.Complain(peer, "a login whose extra facts aren't JSON");
        std::string digest = message.passwordKind == 1
                                 ? message.password.substr(0, 16)
                                 : PasswordDigest(std::string(PNet::WithoutPadding(message.password)));
        WelcomeGuest(game, message.account, digest);
        bool right = digest == game.Account(message.account).digest ||
                     digest == PasswordDigest(Answers::IssuedPassword(game, message.account));
        Login(game, peer, {message.account, message.deviceId, *facts}, right);
    });
    OnLogin<C2GS::LoginChannelAccount>(
        game, [&game](Peer& peer, Session&, const C2GS::LoginChannelAccount& message) {
            auto ticket = Json::Parse(message.ticket);
            if (!ticket) return game.Complain(peer, "a ticket that isn't JSON");
            std::string name = (*ticket)["firm"].ToText() + ':' + (*ticket)["id"].ToText();
            Login(game, peer, {.account = name}, (*ticket)["ticket"].ToText() == game.Account(name).password);
        });
    game.On<C2GS::RequestRole>([&game](Peer& peer, Session& session, const C2GS::RequestRole& message) {
        const auto& roles = game.Account(session.account).roles;
        if (auto role = roles.find(message.role); role != roles.end())
            game.Send(peer, GS2C::Role{role->first, Json(Json::Object{{"name", role->second}}).Write()});
        else
            game.Complain(peer, "a question about another's role");
    });
    game.On<C2GS::AddRole>([&game](Peer& peer, Session& session, const C2GS::AddRole& message) {
        if (session.account.empty()) return game.Complain(peer, "a new role before the login");
        std::string name = Json::Parse(message.wishes).value_or(Json())["name"].ToText();
        if (name.empty()) return Refuse(peer, BadName);
        for (const auto& [accountName, account] : game.accounts)
            for (const auto& [id, taken] : account.roles)
                if (taken == name) return Refuse(peer, NameTaken);
        game.accounts[session.account].roles[++game.lastNumber] = name;
        game.KeepAccount(session.account);
        SendRoles(game, peer, session);
    });
    game.On<C2GS::LoginRole>([&game](Peer& peer, Session& session, const C2GS::LoginRole& message) {
        if (!game.Account(session.account).roles.contains(message.role))
            return game.Complain(peer, "a login with another's role");
        if (game.Of<LoginFacts>().damagedRoles.contains(message.role)) return Refuse(peer, DamagedRole);
        game.Send(peer, GS2C::LoginSucceeded{message.role});
        Play(game, peer, session, message.role);
    });
    OnLogin<C2GS::QuickLogin>(game, [&game](Peer& peer, Session& session, const C2GS::QuickLogin& message) {
        if (session.role) return game.Send(peer, GS2C::QuickLoginNeedless{});
        auto& facts = game.Of<LoginFacts>();
        auto player = facts.quickKeys.find(message.key);
        if (!session.greeted || player == facts.quickKeys.end() || player->second.role != message.role ||
            facts.refusal || facts.damagedRoles.contains(message.role))
            return game.Send(peer, GS2C::QuickLoginFailed{});
        if (std::exchange(player->second.hasOldKey, true)) {
            // Only its owner may take the game away from the other device.
            if (PlaysOnAnotherDevice(game, player->second)) return game.Send(peer, GS2C::LoggedOut{1});
            return game.Send(peer, GS2C::QuickLoginFailed{});
        }
        session.account = player->second.account;
        session.Of<Device>().id = player->second.device;
        Play(game, peer, session, message.role);
    });
    game.On<C2GS::QuitGame>([&game](Peer& peer, Session& session, const C2GS::QuitGame& message) {
        game.Of<LoginFacts>().quickKeys.erase(message.key);
        session.account.clear();
        session.role = 0;
        game.Send(peer, GS2C::LoggedOut{1});
    });
    game.On<C2GS::QuitLogin>([](Peer& peer, Session&, const auto&) { peer.Close(); });
    game.On<C2GS::MoveRole>([&game](Peer& peer, Session&, const C2GS::MoveRole& message) {
        game.Send(peer, GS2C::MoveResult{message.role, 1});
    });
    AddLoginCommands(game);
}

}  // namespace Answers
