/*
 * Keeps numbered changes to the word dictionaries and brings clients up to date with them. The
 * commands "forbid" and "allow" store a change as a new version and ask all clients for their
 * versions; the handler compares each answer with the records and sends what is newer. Numbers
 * have to grow in the order they are stored, as both sides rely on it.
 */
#include "kit/wordscheck/shield_messages.h"

#include <algorithm>

#include "engine/base/text.h"
#include "tools/game_server/game_state.h"

using Engine::Json;
using Tools::GameServer;
using Tools::GameState;
using Tools::Session;
using Peer = GameState::Peer;
using namespace BKPublic::XB;

namespace {

// Increments of the dictionaries by type and version. They outlive a restart.
constexpr auto kept = "dictionaries";
constexpr int firstVersion = 2;  // The app brings the first.

// Takes the last member for the highest version. With nothing stored it returns 1, so the first
// change becomes version 2.
int Newest(const GameState& game, const std::string& type) {
    const auto& versions = game.records.Get(kept, type).Members();
    return versions.empty() ? firstVersion - 1 : Engine::ParseNumber<int>(versions.back().first).value();
}

// What a client lacks, a version in a chunk.
void SendNewer(const GameState& game, Peer& peer, const Json& versions) {
    std::vector<GS2C::ShieldIncrements> chunks;
    for (const auto& [type, held] : versions.Members())
        for (const auto& [version, increment] : game.records.Get(kept, type).Members())
            if (*Engine::ParseNumber<int>(version) > held.ToInteger())
                chunks.push_back(
                    {false, Json(Json::Object{{type, Json::Object{{version, increment}}}}).Write()});
    // A client that is up to date gets no answer.
    if (chunks.empty()) return;
    // Which chunk is the last is known only after both loops, which is why they are collected
    // before the first is sent.
    chunks.back().last = true;
    for (const auto& chunk : chunks) game.Send(peer, chunk);
}

// Guards SendNewer, which reads every member as a number without asking; text that doesn't parse
// fails here too.
bool AreVersions(const std::expected<Json, std::string>& json) {
    return json && json->IsObject() && std::ranges::all_of(json->Members(), [](const Json::Member& member) {
               return member.second.IsInteger();
           });
}

// Adds a word to all dictionaries, or takes it away, and lets the clients ask for it.
void Change(GameState& game, const char* how, std::istream& arguments) {
    std::string word;
    // Without a word no version is made, though the command still asks the clients for theirs.
    if (!(arguments >> word)) return;
    Json change = Json::Object{{how, Json::Object{{"1", Json::Array{word}}}}};
    constexpr auto type = "pub_common";
    Json versions = game.records.Get(kept, type);
    // The same change goes under "word" and "name", so that chats and names stay in step.
    versions.Set(std::to_string(Newest(game, type) + 1), Json::Object{{"word", change}, {"name", change}});
    game.records.Set(kept, type, versions);
}

}  // namespace

namespace Answers {

void words(GameState& game) {
    game.On<C2GS::ShieldVersions>([&game](Peer& peer, Session&, const C2GS::ShieldVersions& message) {
        auto versions = Json::Parse(message.versions);
        if (!AreVersions(versions)) return game.Complain(peer, "versions that are none");
        SendNewer(game, peer, *versions);
    });
    // The second entry is the key under which Change files the word: "forbid" adds it, "allow"
    // deletes it.
    for (auto [name, how, help] :
         {std::tuple{"forbid", "add", "in chats and names"}, {"allow", "del", "again"}})
        game.commands.push_back(
            {name, "WORD", help, [&game, how](GameServer& server, std::istream& arguments) {
                 // Stored before the clients are asked, so that their answers already find the new
                 // version.
                 Change(game, how, arguments);
                 server.Send(GS2C::RequestShieldVersions{});
             }});
}

}  // namespace Answers
