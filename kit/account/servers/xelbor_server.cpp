/*
 * Carries account questions to the game server and brings each answer back to whoever waits for
 * it. Ask opens a request in AccountRequests, sends the message and keeps the question in
 * `waiting_`, by type of answer and kind. Receive passes answers to Take, which decides whether
 * they belong to the present question or an earlier one, and passes the rest to the Hear
 * functions. A question ends through AccountRequests, be it by an answer, a newer question, the
 * time limit or a lost connection.
 */
#include "kit/account/servers/xelbor_server.h"

#include "engine/base/json.h"
#include "engine/base/main_thread.h"
#include "kit/account/access_authentication.h"
#include "kit/account/ql_delegate.h"
#include "kit/account/quillon_logger.h"
#include "kit/account/rules/utilities.h"
#include "kit/account/servers/account_requests.h"
#include "kit/net/net_client.h"
#include "kit/net/received_message.h"
#include "kit/net/send_public.h"
#include "kit/net/xb_public_msg_type.h"
#include "kit/net/xb_public_protocol.h"

namespace BKPublic::DaDed::Vessel::GameServer {
namespace {

constexpr int accountProtocol = static_cast<int>(XBPublicMsgType::GS2C_SUB_MACCOUNT);

// The game server itself may have to ask the account centre.
constexpr float patience = 20;

// Questions about a mobile account go on side by side when they want different things.
int KindOf(const auto& message) {
    // Decided at compile time. Types without `api` all get 0, so at most one question of such a
    // type waits, while a LogIn and a Bind can wait together.
    if constexpr (requires { message.api; })
        return static_cast<int>(message.api);
    else
        return 0;
}

// Whether such answers repeat which account the request was about.
template <class Answer>
constexpr bool namesAccount =
    requires(Answer answer) { answer.quillonUser; } || requires(Answer answer) { answer.mail; };

// The platform account that a message is about, if it tells.
std::string AccountOf(const auto& message) {
    // A request and its answer may keep the account in different fields: C2GS::MobileAccount has
    // `account`, its answer `quillonUser`. Both come out here as plain text that Take can compare.
    if constexpr (requires { message.quillonUser; })
        return message.quillonUser;
    else if constexpr (requires { message.mail; })
        return message.mail;
    else if constexpr (requires { message.account; })
        return message.account;
    else
        return "";
}

// Who lost patience may type another password, and what the server says then may be about the one before.
bool RefusesPassword(const auto& answer) {
    constexpr int wrongPassword = 1;
    // Having a `code` isn't enough: MailSignedUp has one too, but no `api`, and so never counts as
    // a refusal.
    if constexpr (requires { answer.api; })
        return answer.code == wrongPassword;
    else
        return false;
}

void Hear(const GS2C::RecheckPassword& message) {
    // Numbers from abroad begin with their area code, and are longer than those that players type.
    if (Utilities::IsDigit(message.account) ||
        Utilities::FindAccountType(message.account) != QuillonAccountType::Invalid)
        QLDelegate::Raise(QLDelegate::RecheckQuillonPasswordHandler, message.account);
}

void Hear(const GS2C::AccountBound& message) {
    QuillonLogger.Info(
        "S2CAccountBindInfo: bindFlag:[{0}] - bindAcct:[{1}] - bindNickName:[{2}] - appUid:[{3}]",
        message.flag, message.account, message.nick, message.appUser);
}

void Hear(const GS2C::BoundAccounts& message) {
    std::string platformAccount;  // A guest has none, whoever played before.
    // The pairs are copied because `account` may be rewritten below, and the message is const.
    // Facebook's handler and the log get the copy.
    for (auto [type, account] : message.accounts) {
        if (type == "bkt") {
            if (Utilities::ValidatePhone7461Email(account)) account = Utilities::GetAccountParse7461(account);
            platformAccount = account;
        }
        if (type == "facebook") QLDelegate::Raise(QLDelegate::SetBindFacebookAccount, account);
        QuillonLogger.Info("Bind type: {0} - Bind acct: {1}", type, account);
    }
    // Stands after the loop so that it also runs when no "bkt" pair came, and then sets an empty
    // user.
    AccessAuthentication::SetQlUser(platformAccount);
    QuillonLogger.Info("Bind nick: {0} - App Uid: {1}", message.nick, message.appUser);
}

void Hear(const GS2C::BoundAccountInfos& message) {
    Engine::Json infos{Engine::Json::Object()};
    auto tell = [&](const std::string& type, const char* name, const std::string& value) {
        // Adds only to a kind that is already there; a nick for any other is dropped. `known` is
        // read-only, so a changed copy replaces the entry.
        if (const Engine::Json* known = infos.Find(type))
            infos.Set(type, Engine::Json(*known).Set(name, value));
    };
    // Has to come before the nicks, which need these entries. Accounts {"fb", "m"} with nicks
    // {"fb", "n"} give one entry "fb" with bindType fb, bindAcct m and nick n.
    for (const auto& [type, account] : message.accounts)
        infos.Set(type, Engine::Json::Object{{"bindType", type}, {"bindAcct", account}});
    for (const auto& [type, nick] : message.nicks) tell(type, "nick", nick);
    // Text that doesn't parse counts as a JSON null, and an empty id is not passed on.
    auto appUser = Engine::Json::Parse(message.extra).value_or(nullptr)["appuid"].ToText();
    if (!appUser.empty()) tell("fb", "appuid", appUser);
    QuillonLogger.Info("jsonData: " + infos.Write());
    QLDelegate::Raise(QLDelegate::OnGameServerPushAccountBindInfo, infos.Write());
}

}  // namespace

XelborServer::XelborServer() {
    auto channel = XBPublicProtocol::Instance();
    channel->UnRegisterMsgHandler(accountProtocol);
    channel->RegisterMsgHandler(accountProtocol, {this, &XelborServer::Receive});
}

// Ends the last question of the same kind without a word, then puts this one in its place.
// `answered` may run before Ask returns, namely when the message can't be sent.
template <class Request>
void XelborServer::Ask(const Request& request, Answered<typename Request::Answer> answered) {
    auto requests = AccountRequests::Instance();
    auto& questions = std::get<Questions<typename Request::Answer>>(waiting_);
    const int kind = KindOf(request);
    // A copy, as the entry is overwritten below while its old values are still needed. Without an
    // earlier question this is an empty one with request 0, a number that AccountRequests never
    // gives out, so ending it does nothing.
    const auto before = questions[kind];
    requests->End(before.request, {});
    // Shared by the failure outcome and the stored question: what Take puts in later is what the
    // asker gets at the time limit, instead of null.
    auto doubtful = std::make_shared<std::optional<typename Request::Answer>>();
    const int number =
        requests->Begin(patience, [answered, doubtful] { answered(*doubtful ? &**doubtful : nullptr); });
    if (!XB::SendPublic(request)) {
        // Goes before Fail, whose callback may ask again at once; erasing afterwards would remove
        // that new question.
        questions.erase(kind);
        return requests->Fail(number);
    }
    // A server that left a question without an answer must not cost each later one its own.
    const std::string account = AccountOf(request);
    const bool alike = !namesAccount<typename Request::Answer> || account == before.account;
    // Asked three times about the same account without any answer, the questions get 0, 1 and 2.
    // One answer in between, or another account where answers name it, starts the count at 0
    // again.
    const int answersBefore = before.request == 0 || before.oneCame || !alike ? 0 : before.answersBefore + 1;
    questions[kind] = {.request = number,
                       .answered = std::move(answered),
                       .account = account,
                       .accountBefore = before.account,
                       .answersBefore = answersBefore,
                       .doubtful = doubtful};
    WatchConnection();
}
// The body of Ask is visible only in this file, so other files can use just the requests listed
// here. A new one also needs its map in `waiting_` and its line in Receive.
template void XelborServer::Ask(const C2GS::MobileAccount&, Answered<GS2C::MobileAccount>);
template void XelborServer::Ask(const C2GS::RequestMailInfo&, Answered<GS2C::MailInfo>);
template void XelborServer::Ask(const C2GS::SignUpMail&, Answered<GS2C::MailSignedUp>);
template void XelborServer::Ask(const C2GS::QueryRoles&, Answered<GS2C::RoleInfos>);
template void XelborServer::Ask(const C2GS::ChannelAccount&, Answered<GS2C::ChannelAccount>);

void XelborServer::RequestClauseVersion(const ClauseVersionAnswered& callback) {
    auto requests = AccountRequests::Instance();
    requests->End(clauseRequest_, {});
    clauseRequest_ = requests->Begin(patience, [callback] { callback(false, 0); });
    WatchConnection();
    // The callback keeps the number of its own request. An answer to an earlier call therefore
    // ends a request that is already over, which does nothing, and can't end the newer one.
    XB::CommonInteraction::NetCommonInteraction::Instance()->RequestClauseVersion(
        [callback, request = clauseRequest_](bool success, int version) {
            AccountRequests::Instance()->End(request, [&] { callback(success, version); });
        });
}

// Hands an answer to the question of its kind, or drops it, or counts it off as one that an
// earlier question was still owed.
template <class Answer>
void XelborServer::Take(const Answer& answer) {
    auto& questions = std::get<Questions<Answer>>(waiting_);
    auto found = questions.find(KindOf(answer));
    if (found == questions.end()) return;
    auto& waiting = found->second;
    const std::string named = AccountOf(answer);
    // After questions about "a" and then "b", an answer that names "a" is dropped and "b" goes on
    // waiting. One that names neither goes on to the checks below.
    if (!named.empty() && named != waiting.account && named == waiting.accountBefore) return;  // It's late.
    const bool refusesPassword = RefusesPassword(answer);
    // With `answersBefore` at 1, the first answer is counted off and the second delivered. Where
    // answers name their account only refused passwords are counted off, and any other result goes
    // straight through.
    if ((!namesAccount<Answer> || refusesPassword) && waiting.answersBefore > 0) {
        --waiting.answersBefore;
        // Tells the next Ask that the server does answer, so that it starts counting from 0.
        waiting.oneCame = true;
        if (refusesPassword) *waiting.doubtful = answer;
        return;
    }
    // Taken out before the callback runs, which may then Ask the same kind again. The node keeps
    // the question alive until End returns. A question that ran out of time is still in the map,
    // so its late answer clears it away here and End does nothing.
    auto question = questions.extract(found);
    AccountRequests::Instance()->End(question.mapped().request, [&] { question.mapped().answered(&answer); });
}

// It may end with the whole game, and then there is nobody left to tell.
void XelborServer::WatchConnection() {
    auto connection = XB::XBInterfaceMgr::Instance()->GetNetInstance();
    // One handler for each connection is enough, so the watched one is remembered.
    if (!connection || connection == watched_) return;
    watched_ = connection;
    connection.As<BKNet::NetClient>()->onDisconnect.Add([self = Engine::Ref(*this)] {
        // The work is posted to the main thread, and `self` is looked at only there, since this
        // object may be gone by then.
        Engine::MainThread::Post([self] {
            if (self) self->GiveUp();
        });
    });
}

// Fails whatever still waits. Those who asked get their doubtful answer if one came, otherwise
// null.
void XelborServer::GiveUp() {
    std::vector<int> requests{clauseRequest_};
    auto collect = [&](auto& questions) {
        // The maps are emptied and the numbers collected before the first Fail. A callback that
        // asks again thus adds to an empty map, and its new question isn't failed along with the
        // old ones.
        for (const auto& [kind, question] : std::exchange(questions, {}))
            requests.push_back(question.request);
    };
    std::apply([&](auto&... questions) { (collect(questions), ...); }, waiting_);
    for (int request : requests) AccountRequests::Instance()->Fail(request);
}

void XelborServer::Receive(std::shared_ptr<XB::NetInterface> net) {
    XB::ReceivedMessage message(Engine::Need(net));
    QuillonLogger.Info("subCMD： {0}", message.SubCommand());
    auto take = [this](const auto& answer) { Take(answer); };
    auto hear = [](const auto& news) { Hear(news); };
    // The first five types are the Answer of some request and need a waiting question. The other
    // four belong to none and are heard at any time.
    message.On<GS2C::MobileAccount>(take);
    message.On<GS2C::MailInfo>(take);
    message.On<GS2C::MailSignedUp>(take);
    message.On<GS2C::RoleInfos>(take);
    message.On<GS2C::ChannelAccount>(take);
    message.On<GS2C::RecheckPassword>(hear);
    message.On<GS2C::AccountBound>(hear);
    message.On<GS2C::BoundAccounts>(hear);
    message.On<GS2C::BoundAccountInfos>(hear);
}

}  // namespace BKPublic::DaDed::Vessel::GameServer
