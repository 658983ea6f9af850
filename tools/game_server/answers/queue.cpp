/*
 * Lets clients wait in line before they get their roles. Queue gives a session its place and tells
 * whether it has to wait. From then on the tick hook has Move look at each connected peer, take it
 * one place further per pace and ping it. The pong has to come back before the next step, and at
 * place 0 the client gets its roles.
 */
#include "kit/net/queue_messages.h"

#include "tools/game_server/answers/login.h"

using Tools::GameState;
using Tools::Session;
using Peer = GameState::Peer;
using std::chrono::steady_clock;
using namespace BKPublic::XB;

namespace {

constexpr auto patience = std::chrono::seconds(10);

struct Place {
    int number = 0;       // 0 for a client that doesn't wait.
    bool pinged = false;  // And it hasn't answered yet.
    steady_clock::time_point nextStep{}, pingedAt{};
};

void Move(GameState& game, Peer& peer) {
    Session& session = game.sessions[&peer];
    auto& place = session.Of<Place>();
    auto now = steady_clock::now();
    if (place.number == 0 || now < place.nextStep) return;
    // An open ping holds the client at its place, however long ago the next step was due.
    if (place.pinged) {
        if (now - place.pingedAt > patience) game.Complain(peer, "nobody is left at this place of the queue");
        return;
    }
    // nextStep starts at the clock's epoch, so the first tick already makes a step: place 3 at a
    // pace of 2 s is told as place 2 with 4 s to wait.
    place.nextStep = now + game.queue.pace;
    if (--place.number == 0) {
        game.Send(peer, GS2C::QueueLeft{});
        return Answers::SendRoles(game, peer, session);
    }
    place.pinged = true;
    place.pingedAt = now;
    // Rounded up, so 1.5 s are told as 2; what is sent stops at 255.
    auto wait = std::chrono::ceil<std::chrono::seconds>(place.number * game.queue.pace).count();
    game.Send(peer, GS2C::QueuePlace{1, place.number, static_cast<int>(std::min(wait, 255L)), "Cat Town"});
    game.Send(peer, GS2C::QueuePing{});
}

}  // namespace

namespace Answers {

bool Queue(GameState& game, Session& session) {
    session.Of<Place>().number = game.queue.place;
    return game.queue.place != 0;
}

void queue(GameState& game) {
    game.On<C2GS::LeaveQueue>([](Peer& peer, Session&, const auto&) { peer.Close(); });
    game.On<C2GS::QueuePong>([&game](Peer& peer, Session& session, const auto&) {
        // Clears the ping and learns in the same step whether one was open, so a second pong to
        // one ping is complained about.
        if (!std::exchange(session.Of<Place>().pinged, false)) game.Complain(peer, "an answer to no ping");
    });
    game.tick.push_back([&game] { game.network.ForEach([&](Peer& peer) { Move(game, peer); }); });
}

}  // namespace Answers
