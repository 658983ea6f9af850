#include "kit/account/servers/account_centre.h"

#include "engine/base/text.h"
#include "engine/net/ask_in_turn.h"
#include "kit/account/quillon_logger.h"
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

// Asks each address in turn, and with a single one just once.
Engine::Routine Fetch(std::vector<Engine::ServerAddress> turns, AccountCentreRequest request, int number,
                      AccountCentre::Answered answered) {
    const std::size_t maxReconnectTimes = turns.size() - 1;
    auto ask = [&, query = Query(request.parameters)](Engine::ServerAddress address) {
        address.url += (address.url.contains('?') ? '&' : '?') + query;
        auto sent = WebRequest::GetFrom(address);
        sent.SetTimeout(request.timeOut);
        sent.SetLimit(1 << 20);
        return sent;
    };
    std::size_t failures = 0;
    auto judge = [&](const WebRequest& sent) {
        if (!sent.Failed()) return true;
        // The query may hold a password, so the log gets the address without it.
        std::string reason =
            Engine::Format("向服务器{0}请求失败，原因：{1}", turns[failures].url, sent.Error());
        if (maxReconnectTimes == 0)
            QuillonLogger.Info(reason);
        else if (++failures > maxReconnectTimes)
            QuillonLogger.Info("向http服务器请求失败, 已超过{0}次最大重连次数", maxReconnectTimes);
        else
            QuillonLogger.Info("网络异常, 尝试重连...原因：{0}, 重连次数：第{1}次", reason, failures);
        return false;
    };
    auto answer = ask(turns.front());
    co_await Engine::AskInTurn(answer, turns, ask, judge);
    AccountRequests::Instance()->End(
        number, [&] { answered(answer.Failed() && request.retries == Retries::Yes ? "" : answer.Bytes()); });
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

    const std::string url = domainManager.GetUrls(request.path).at(0);
    std::vector<Engine::ServerAddress> turns{{url}};
    if (request.retries == Retries::Yes)
        turns = DataCenter::Domain::Turns({url}, domainManager.GetBackupUrls(request.path));
    const float untilTheLastTryEnds =
        static_cast<float>(turns.size()) * static_cast<float>(request.timeOut) + 1;
    const int number = AccountRequests::Instance()->Begin(untilTheLastTryEnds, [answered] { answered(""); });
    MonoCoroutine::Instance()->StartRoutine(
        Fetch(std::move(turns), std::move(request), number, std::move(answered)));
}

}  // namespace BKPublic::DaDed::Vessel
