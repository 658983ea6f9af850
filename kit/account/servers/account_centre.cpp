#include "kit/account/servers/account_centre.h"

#include <algorithm>
#include <set>

#include "engine/base/text.h"
#include "engine/net/ask_in_turn.h"
#include "kit/account/quillon_logger.h"
#include "kit/account/results.h"
#include "kit/account/rules/utilities.h"
#include "kit/account/servers/account_requests.h"
#include "kit/foundation/mono_coroutine.h"

namespace BKPublic::DaDed::Vessel {
namespace {

using Engine::WebRequest;

std::string Query(const TextMap& parameters) {
    std::vector<std::string> pairs;
    for (const auto& [name, value] : parameters)
        pairs.push_back(Engine::EscapeUrl(name) + '=' + Engine::EscapeUrl(value));
    return Engine::Join(pairs, "&");
}

// For each address to answer, or only to be reached by what has an effect. The first one may be slow.
constexpr int patience = 5, patienceForFirst = 10, patienceForEffect = 20;

// The signatures of changes whose answers got lost.
std::set<std::string> unansweredChanges;

// What the centre says; empty for nothing. What it refuses as done already was done by the question whose
// answer got lost.
std::string Settle(const AccountCentreRequest& request, const WebRequest& answer) {
    const std::string& signature = *request.parameters.Find("sign");
    if (answer.Failed()) {
        if (request.effect == Effect::Change && answer.Reached()) unansweredChanges.insert(signature);
        return request.effect == Effect::Message ? answer.Bytes() : "";
    }
    const bool isDone = std::ranges::count(request.doneAlready, QLResult(answer.Bytes()).Code()) > 0;
    return unansweredChanges.erase(signature) && isDone ? R"({"code": 0})" : answer.Bytes();
}

Engine::Routine Fetch(std::vector<Engine::ServerAddress> turns, AccountCentreRequest request, int number,
                      AccountCentre::Answered answered) {
    const std::size_t maxReconnectTimes = turns.size() - 1;
    const bool hasEffect = request.effect != Effect::None;
    const double& now = Engine::World::Current().time.unscaledSinceStart;
    double asked = 0;
    std::size_t failures = 0;
    auto ask = [&, query = Query(request.parameters)](Engine::ServerAddress address) {
        address.url += (address.url.contains('?') ? '&' : '?') + query;
        auto sent = WebRequest::GetFrom(address);
        sent.SetTimeout(hasEffect ? patienceForEffect : failures == 0 ? patienceForFirst : patience);
        if (hasEffect) sent.SendOnce(patience);
        asked = now;
        sent.SetLimit(1 << 20);
        return sent;
    };
    auto judge = [&](const WebRequest& sent) {
        if (!sent.Failed()) return true;
        // The query may hold a password, so the log gets the address without it.
        std::string reason =
            Engine::Format("向服务器{0}请求失败，原因：{1}", turns[failures++].url, sent.Error());
        if (hasEffect && sent.Reached()) {
            QuillonLogger.Info(reason);
            return true;
        }
        if (failures > maxReconnectTimes)
            QuillonLogger.Info("向http服务器请求失败, 已超过{0}次最大重连次数", maxReconnectTimes);
        else
            QuillonLogger.Info("网络异常, 尝试重连...原因：{0}, 重连次数：第{1}次", reason, failures);
        return false;
    };
    auto answer = ask(turns.front());
    co_await Engine::AskInTurn(answer, turns, ask, judge);
    std::string said = Settle(request, answer);

    const int timeLeft = patienceForEffect - static_cast<int>(now - asked);
    if (timeLeft > 0 && unansweredChanges.contains(*request.parameters.Find("sign"))) {
        answer = ask(turns[failures - 1]);
        answer.SetTimeout(timeLeft);
        co_await answer.Send();
        said = Settle(request, answer);
    }
    AccountRequests::Instance()->End(number, [&] { answered(said); });
}

}  // namespace

void AccountCentre::Ask(AccountCentreRequest request, Answered answered) {
    TextMap parameters;
    for (const auto& [name, value] : request.parameters)
        if (!value.empty()) parameters.Add(name, value);
    for (const std::string& name : request.required)
        if (!parameters.Contains(name)) throw Engine::ArgumentError(name);
    parameters.Set("gate", ProjectGate);
    if (request.signKey && !request.signKey->empty())
        Utilities::UriSignatureNew(request.path, parameters, *request.signKey);
    else
        Utilities::UrlSignature(request.path, parameters);
    request.parameters = std::move(parameters);

    auto turns = DataCenter::Domain::Turns({domainManager.GetUrls(request.path).at(0)},
                                           domainManager.GetBackupUrls(request.path));
    const std::size_t untilTheLastTryEnds = (turns.size() - 1) * patience + patienceForEffect + 1;
    const int number = AccountRequests::Instance()->Begin(static_cast<float>(untilTheLastTryEnds),
                                                          [answered] { answered(""); });
    MonoCoroutine::Instance()->StartRoutine(
        Fetch(std::move(turns), std::move(request), number, std::move(answered)));
}

}  // namespace BKPublic::DaDed::Vessel
