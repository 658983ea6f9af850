#include "kit/social/customer_service/customer_messages.h"

#include "engine/base/clock.h"
#include "engine/base/json.h"
#include "engine/base/text.h"
#include "tools/game_server/game_state.h"

using Engine::Json;
using Tools::GameServer;
using Tools::GameState;
using Tools::Session;
using Peer = GameState::Peer;
using namespace BKPublic::Customer;

namespace {

// What players asked, and what whoever runs the server answered.
struct HelpDesk {
    struct Question {
        std::string account, type, content, reply;
        int level = 0;  // How good the player found the reply.
    };
    std::vector<Question> questions;
    std::vector<std::string> advice;

    Json Of(const std::string& account) const {
        Json::Array list;
        for (std::size_t i = 0; i < questions.size(); ++i)
            if (const Question& each = questions[i]; each.account == account)
                list.push_back(Json::Object{{"guid", std::to_string(i)},
                                            {"type", each.type},
                                            {"content", each.content},
                                            {"reply", each.reply},
                                            {"level", each.level}});
        return list;
    }
};

constexpr std::size_t pieceLength = 100;  // Short, so that characters come torn apart.

}  // namespace

namespace Answers {

void customer_service(GameState& game) {
    auto& desk = game.Of<HelpDesk>();
    game.On<C2GS::SubmitQuestion>([&](Peer& peer, Session& session, const C2GS::SubmitQuestion& question) {
        desk.questions.push_back({session.account, question.type, question.content, ""});
        std::fprintf(stderr, "%s asks: %s%s\n", session.account.c_str(), question.content.c_str(),
                     question.file.empty() ? "" : (" (with " + question.file + ")").c_str());
        game.Send(peer, GS2C::QuestionTaken{});
    });
    game.On<C2GS::QueryReply>([&](Peer& peer, Session& session, const auto&) {
        std::string text = desk.Of(session.account).Write();
        for (std::size_t at = 0; at < text.size(); at += pieceLength)
            game.Send(peer, GS2C::Replies{at + pieceLength >= text.size(), text.substr(at, pieceLength)});
    });
    game.On<C2GS::EvaluateReply>([&](Peer& peer, Session&, const C2GS::EvaluateReply& opinion) {
        auto number = Engine::ParseNumber<std::size_t>(opinion.guid);
        bool known = number && *number < desk.questions.size();
        if (known) desk.questions[*number].level = opinion.level;
        game.Send(peer, GS2C::ReplyEvaluated{opinion.guid, known ? 0 : 1});
    });
    game.On<C2GS::GetSubmitToken>([&](Peer& peer, Session& session, const auto&) {
        game.Send(peer,
                  GS2C::SubmitToken{game.Account(session.account).id, 0, "token for " + session.account});
    });
    game.On<C2GS::SubmitAdvise>([&](Peer& peer, Session&, const C2GS::SubmitAdvise& advice) {
        desk.advice.push_back(advice.content);
        game.Send(peer, GS2C::AdviseTaken{});
    });
    game.On<C2GS::GetAdvise>([&](Peer& peer, Session&, const auto&) {
        game.Send(peer,
                  GS2C::AdviseList{0, Json(Json::Array(desk.advice.begin(), desk.advice.end())).Write()});
    });
    game.Ignore<C2GS::SetReplyRead>();
    game.Ignore<C2GS::SetQuestionRead>();

    game.commands.push_back({"reply", "TEXT", "to the last question for the customer service",
                             [&desk](GameServer& server, std::istream& line) {
                                 if (desk.questions.empty()) {
                                     std::fputs("Nobody asked anything yet.\n", stderr);
                                     return;
                                 }
                                 std::getline(line >> std::ws, desk.questions.back().reply);
                                 server.Send(GS2C::UnreadQuestion{});
                             }});
    game.commands.push_back(
        {"logs", "", "asks all players for their log files",
         [](GameServer& server, std::istream&) { server.Send(GS2C::LogsWanted{"ticket-1"}); }});
}

}  // namespace Answers
