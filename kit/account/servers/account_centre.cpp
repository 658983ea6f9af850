#include "kit/account/servers/account_centre.h"

#include <algorithm>
#include <deque>
#include <set>
#include <span>

#include "engine/base/text.h"
#include "engine/scene/pace.h"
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

// For each address to answer. The first one may be slow, and nobody else answers in the last one's place.
constexpr int patience = 5, patienceForFirst = 10;
// For all of them. The player can do nothing else meanwhile, but what has an effect may be slow.
constexpr int patienceForQuestion = 12, patienceForEffect = 20;

// What earlier questions taught.
struct Experience : Singleton<Experience> {
    // The addresses that gave no answer when they were asked last; whichever failed last comes first.
    std::deque<std::string> failing;
    std::set<std::string> unansweredChanges;  // The signatures of those that arrived without one.
};

WebRequest MakeRequest(const AccountCentreRequest& request, Engine::ServerAddress centre, int seconds) {
    centre.url += request.path;
    centre.url += (centre.url.contains('?') ? '&' : '?') + Query(request.parameters);
    auto sent = WebRequest::GetFrom(centre);
    sent.SetTimeout(seconds);
    sent.SetLimit(1 << 20);
    if (request.effect != Effect::None) sent.SendOnce(patience);
    return sent;
}

void LogFailure(const std::string& reason, std::size_t failures, std::size_t maxReconnectTimes) {
    if (failures > maxReconnectTimes)
        QuillonLogger.Info("向http服务器请求失败, 已超过{0}次最大重连次数", maxReconnectTimes);
    else
        QuillonLogger.Info("网络异常, 尝试重连...原因：{0}, 重连次数：第{1}次", reason, failures);
}

bool AreAllTheSame(std::span<const Engine::ServerAddress> centres) {
    return std::ranges::all_of(centres, [&](const auto& centre) { return centre.url == centres[0].url; });
}

// Asks one address after the other until one answers or the time for all is over. What has an effect takes
// none of it where it isn't even reached.
Engine::Routine Fetch(std::vector<Engine::ServerAddress> centres, AccountCentreRequest request, int number,
                      AccountCentre::Answered answered) {
    const bool hasEffect = request.effect != Effect::None;
    const std::string signature = *request.parameters.Find("sign");
    const auto experience = Experience::Instance();
    CentreAnswer answer{.mayBeDone = experience->unansweredChanges.contains(signature)};
    double timeLeft = hasEffect ? patienceForEffect : patienceForQuestion;
    std::string silent;  // No need to try that one once more.
    for (std::size_t turn = 0; turn < centres.size() && timeLeft >= 1; ++turn) {
        const std::string& centre = centres[turn].url;
        if (centre == silent) continue;
        const bool isLast = AreAllTheSame(std::span(centres).subspan(turn));
        const int longest = hasEffect ? patienceForEffect : turn == 0 || isLast ? patienceForFirst : patience;
        const int seconds = std::min(longest, static_cast<int>(timeLeft));
        auto sent = MakeRequest(request, centres[turn], seconds);
        double taken = 0;
        for (sent.Send(); !sent.Done(); taken += Engine::StepOf(Engine::Pace::Real))
            co_await Engine::NextFrame();
        std::erase(experience->failing, centre);
        if (!sent.Failed()) {
            answer.text = sent.Bytes();
            break;
        }
        if (seconds >= patience) experience->failing.push_front(centre);  // Else it hardly had a chance.
        if (taken > patience - 1) silent = centre;
        if (!hasEffect || sent.Reached()) timeLeft -= taken;
        // The query may hold a password, so the log gets the address without it.
        const std::string reason =
            Engine::Format("向服务器{0}请求失败，原因：{1}", centre + request.path, sent.Error());
        if (!hasEffect || !sent.Reached()) {
            LogFailure(reason, turn + 1, centres.size() - 1);
            continue;
        }
        QuillonLogger.Info(reason);
        answer.mayBeDone = true;
        if (request.effect == Effect::Message) {
            answer.text = sent.Bytes();  // The failure may say more of itself.
            break;
        }
        experience->unansweredChanges.insert(signature);
    }
    AccountRequests::Instance()->End(number, [&] { answered(answer); });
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

    auto centres =
        DataCenter::Domain::Turns({domainManager.GetUrls("").at(0)}, domainManager.GetBackupUrls(""));
    // Without a network all fail. So it matters, too, which one did last: its turn comes last.
    std::ranges::stable_sort(centres, {}, [&failing = Experience::Instance()->failing](const auto& centre) {
        return failing.end() - std::ranges::find(failing, centre.url);
    });
    const std::size_t untilTheLastTryEnds = (centres.size() - 1) * patience + patienceForEffect + 1;
    const int number = AccountRequests::Instance()->Begin(static_cast<float>(untilTheLastTryEnds),
                                                          [answered] { answered({}); });
    MonoCoroutine::Instance()->StartRoutine(
        Fetch(std::move(centres), std::move(request), number, std::move(answered)));
}

}  // namespace BKPublic::DaDed::Vessel
