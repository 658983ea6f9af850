#include "kit/account/servers/account_centre.h"

#include "engine/base/random.h"
#include "engine/base/text.h"
#include "engine/net/web_request.h"
#include "kit/account/account_ui.h"
#include "kit/account/quillon_logger.h"
#include "kit/account/rules/utilities.h"
#include "kit/foundation/mono_coroutine.h"

namespace BKPublic::DaDed::Vessel {
namespace {

constexpr int mainUrlReconnectTimes = 2;

struct Addresses {
    std::vector<std::string> main, backup;
};

std::string Query(const TextMap& parameters) {
    std::vector<std::string> pairs;
    for (const auto& [name, value] : parameters)
        pairs.push_back(Engine::EscapeUrl(name) + '=' + Engine::EscapeUrl(value));
    return Engine::Join(pairs, "&");
}

Engine::Routine Fetch(Addresses addresses, AccountCentreRequest request, AccountCentre::Answered answered) {
    const int backups = static_cast<int>(addresses.backup.size());
    const int maxReconnectTimes = std::max(5, backups + mainUrlReconnectTimes);
    const std::string query = Query(request.parameters);
    std::string url = addresses.main.at(0);
    std::string answer;
    for (int backup = Engine::Random::Range(0, backups), reconnectedTimes = 0;;) {
        auto sent = Engine::WebRequest::Get(url + (url.contains('?') ? '&' : '?') + query);
        sent.SetTimeout(request.timeOut);
        co_await sent.Send();
        answer = sent.Bytes();
        if (!sent.Failed()) break;
        std::string reason = Engine::Format("向服务器{0}请求失败，原因：{1}", url, sent.Error());
        if (request.retries == Retries::No) {
            QuillonLogger.Info(reason);
            break;
        }
        if (++reconnectedTimes > maxReconnectTimes) {
            answer.clear();
            QuillonLogger.Info("向http服务器请求失败, 已超过{0}次最大重连次数", maxReconnectTimes);
            break;
        }
        if (reconnectedTimes > mainUrlReconnectTimes && backups > 0)
            url = addresses.backup[static_cast<std::size_t>(backup++ % backups)];
        QuillonLogger.Info("网络异常, 尝试重连...原因：{0}, 重连次数：第{1}次", reason, reconnectedTimes);
    }
    accountUI.StopPlayingLoading();
    answered(answer);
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

    Addresses addresses{domainManager.GetUrls(request.path), domainManager.GetBackupUrls(request.path)};
    accountUI.BeginPlayingLoading();
    MonoCoroutine::Instance()->StartRoutine(
        Fetch(std::move(addresses), std::move(request), std::move(answered)));
}

}  // namespace BKPublic::DaDed::Vessel
