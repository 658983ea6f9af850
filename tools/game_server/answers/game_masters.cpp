#include <sstream>

#include "engine/base/clock.h"
#include "kit/net/feature_messages.h"
#include "tools/game_server/game_state.h"

using Engine::Json;
using Tools::GameState;
using Tools::Session;
using Peer = GameState::Peer;

namespace {

// The sample game's own messages: a text each way.
template <int kind>
struct GmText {
    static constexpr int path[] = {203, kind};
    std::string text;
    void Wire(auto& io) { io.Text16(text); }
};
using GmCommand = GmText<1>;
using GmMail = GmText<2>;
using GmStorage = GmText<3>;

// Mails that wait for their time.
struct MailBag {
    Json::Array mails;
    int lastId = 0;
};

std::string Run(GameState& game, const Session& session, const std::string& line) {
    std::istringstream words(line);
    std::string name;
    int number = 0;
    words >> name >> number;
    if (name == "fish") {
        std::string order = "gift-" + std::to_string(game.records.All("deliveries").Members().size());
        game.records.Set("deliveries", order,
                         Json::Object{{"role", session.role}, {"order", order}, {"fish", number}});
        return std::to_string(number) + " fish";
    }
    if (name == "grey") {
        auto& screen = game.Of<BKPublic::XB::GS2C::GreyScreen>();
        screen.status = number;
        game.network.ForEach([&](Peer& peer) { game.Send(peer, screen); });
        return "OK";
    }
    return "?" + line;
}

void SendDueMails(GameState& game) {
    auto& bag = game.Of<MailBag>();
    std::erase_if(bag.mails, [&](const Json& mail) {
        if (mail["iSendTime"].ToInteger() > Engine::Clock::UnixSeconds()) return false;
        game.network.ForEach([&](Peer& peer) {
            if (game.sessions[&peer].role)
                game.Send(peer, GmCommand{mail["sTitle"].ToText("") + ": " + mail["sContent"].ToText("")});
        });
        return true;
    });
}

}  // namespace

namespace Answers {

void game_masters(GameState& game) {
    game.On<GmCommand>([&game](Peer& peer, Session& session, const GmCommand& command) {
        game.Send(peer, GmCommand{Run(game, session, command.text)});
        for (const auto& tell : game.startedPlay) tell(peer, session);  // What changed.
    });
    game.On<GmMail>([&game](Peer& peer, Session&, const GmMail& message) {
        auto mail = Json::Parse(message.text);
        if (!mail || !mail->IsObject()) return game.Complain(peer, "a mail that is none");
        auto& bag = game.Of<MailBag>();
        auto id = (*mail)["iMailID"].ToInteger();
        std::erase_if(bag.mails, [=](const Json& each) { return each["iMailID"].ToInteger() == id; });
        bag.mails.push_back(mail->Set("iMailID", id ? id : ++bag.lastId));
        game.Send(peer, GmMail{Json(bag.mails).Write()});
    });
    game.On<GmStorage>([&game](Peer& peer, Session&, const GmStorage& change) {
        std::fprintf(stderr, "A game master changes player %s\n", change.text.c_str());
        game.Send(peer, GmCommand{"OK"});
    });
    game.tick.push_back([&game] { SendDueMails(game); });
}

}  // namespace Answers
