/*
 * Answers a client that wants to report a player with the id and name to report, and prints the
 * reports and device facts that arrive to stderr without keeping them.
 */
#include <cstdio>

#include "kit/net/feature_messages.h"
#include "kit/report/analytics/net_bigdata.h"
#include "tools/game_server/game_state.h"

using namespace BKPublic::XB;
using Tools::GameState;
using Tools::Session;
using Peer = GameState::Peer;

namespace {

// Who was never in the game still has an id here, for he speaks in the chat.
int RoleNamed(const GameState& game, const std::string& name) {
    // Goes through the roles of all accounts and takes the first whose name matches exactly; a
    // part of a name or another case doesn't count.
    for (const auto& [account, facts] : game.accounts)
        for (const auto& [id, role] : facts.roles)
            if (role == name) return id;
    return 1;
}

}  // namespace

namespace Answers {

void reports(GameState& game) {
    game.On<C2GS::ApplyOpenReport>([&game](Peer& peer, Session&, const C2GS::ApplyOpenReport& wish) {
        // An id in the request is taken as it is, without a look at the accounts; 0 means that
        // only the name is known, which RoleNamed then turns into an id.
        game.Send(peer, GS2C::OpenReport{wish.player ? wish.player : RoleNamed(game, wish.name), wish.name});
    });
    game.On<BKPublic::GamePlatform::DeviceFactsReport>(
        [](Peer&, Session& session, const BKPublic::GamePlatform::DeviceFactsReport& device) {
            std::fprintf(stderr, "Player %d plays on a %s with %s\n", session.role, device.device.c_str(),
                         device.system.c_str());
        });
    game.On<C2GS::UploadReport>([](Peer&, Session& session, const C2GS::UploadReport& report) {
        std::fprintf(stderr, "Player %d reports %d for reason %d: %s\n", session.role, report.player,
                     report.reason, report.content.c_str());
    });
}

}  // namespace Answers
