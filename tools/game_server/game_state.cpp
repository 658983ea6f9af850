#include "tools/game_server/game_state.h"

#include <algorithm>

#include "engine/base/crypto.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "kit/net/login_messages.h"
#include "tools/game_server/answers.h"

using namespace BKPublic::XB;
using Engine::Json;
using std::chrono::steady_clock;

namespace Tools {
namespace {

// A long message that comes in pieces.
struct JoinedMessage {
    std::string bytes;
    bool joining = false;
};

// Each client has its own, which ends with its connection.
struct LateWork {
    steady_clock::time_point due;
    std::function<void()> work;
};

}  // namespace

std::string PasswordDigest(const std::string& password) {
    std::string digest = Engine::Md5::Of(password);
    for (char& byte : digest) byte = static_cast<char>((byte & 0x0F) << 4 | (byte >> 4 & 0x0F));
    return digest;
}

GameState::GameState(const Engine::Path& file, std::uint16_t port)
    : records(file),
      network({.joined = [this](Peer& peer) { Greet(peer); },
               .left = [this](Peer& peer) { sessions.erase(&peer); },
               .received =
                   [this](Peer& peer, std::string_view packet) {
                       try {
                           Receive(peer, packet);
                       } catch (const std::exception& error) {  // The others play on.
                           Complain(peer, error.what());
                       }
                   },
               .tick =
                   [this] {
                       for (const auto& step : tick) try {
                               step();
                           } catch (const std::exception& error) {
                               Engine::Log::Exception(error);
                           }
                   }},
              port) {
    network.Do([this] {
        LoadAccounts();
        tick.push_back([this] { DoLateWork(); });
        Answers::AddAll(*this);
    });
}

const GameServer::Account& GameState::Account(const std::string& name) const {
    static const GameServer::Account nobody;
    auto account = accounts.find(name);
    return account == accounts.end() ? nobody : account->second;
}

void GameState::AddAccount(const std::string& name, GameServer::Account account) {
    GameServer::Account& known = accounts[name];
    if (account.id == 0) account.id = known.id ? known.id : ++lastAccount;
    if (account.roles.empty()) account.roles = known.roles;
    if (account.digest.empty()) account.digest = PasswordDigest(account.password);
    known = std::move(account);
}

void GameState::KeepAccount(const std::string& name) {
    const GameServer::Account& account = Account(name);
    Json::Object roles;
    for (const auto& [id, role] : account.roles) roles.emplace_back(std::to_string(id), role);
    records.Set(
        "accounts", name,
        Json::Object{{"id", account.id}, {"digest", Engine::ToHex(account.digest)}, {"roles", roles}});
}

void GameState::LoadAccounts() {
    for (const auto& [name, kept] : records.All("accounts").Members()) {
        GameServer::Account account{.id = static_cast<int>(kept["id"].ToInteger()),
                                    .digest = Engine::FromHex(kept["digest"].ToText())};
        lastAccount = std::max(lastAccount, account.id);
        for (const auto& [id, role] : kept["roles"].Members()) {
            int number = Engine::ParseNumber<int>(id).value_or(0);
            account.roles[number] = role.ToText();
            lastNumber = std::max(lastNumber, number);
        }
        accounts[name] = std::move(account);
    }
}

void GameState::DoLater(Peer& peer, std::chrono::milliseconds delay, std::function<void()> work) {
    if (delay <= delay.zero()) return work();
    sessions[&peer].Of<std::vector<LateWork>>().push_back({steady_clock::now() + delay, std::move(work)});
}

void GameState::DoLateWork() {
    network.ForEach([this](Peer& peer) {
        auto& late = sessions[&peer].Of<std::vector<LateWork>>();
        auto isDue = [](const LateWork& each) { return each.due <= steady_clock::now(); };
        for (;;) {
            auto due = std::ranges::find_if(late, isDue);
            if (due == late.end()) return;
            auto work = std::move(due->work);
            late.erase(due);  // What fails isn't done again.
            work();
        }
    });
}

void GameState::Complain(Peer& peer, const std::string& text) {
    complaints.push_back(text);
    if (complained) complained(text);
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
    if (auto command = reader.UnpackInt(2); command != publicCommand)
        return Complain(peer, "the unknown command " + std::to_string(command));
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
    PNet::PacketReader path(message);
    auto number = path.UnpackInt(1), step = path.UnpackInt(1);
    Complain(peer, Engine::Format("the unknown message {0}, {1}", number, step));
}

}  // namespace Tools
