/*
 * Finds the region by asking a web service for the record of the device's address. Look sends the
 * requests that Ask builds, Judge turns a reply into a Result, and OnFinish stores it under
 * cacheKey before it tells the waiting caller. RequestIPLocation answers from that store when it
 * holds a region, otherwise it starts Look. _onFinish holds a single caller, and _retryTimes
 * counts the runs of the loop in Look.
 */
#include "frame/platform/ip_locator.h"

#include "engine/base/log.h"
#include "engine/device/preferences.h"
#include "engine/net/ask_in_turn.h"
#include "kit/foundation/web/ip_data.h"

namespace DAvevorizi {

const Engine::SettingsGroup<LocationService> locationService("ipLocation");

namespace {

using Engine::WebRequest;

// Holds the number of a Result, so reordering that enum would change the meaning of answers
// already stored.
constexpr const char* cacheKey = "IP_LOCATION_RESULT";
// Runs 1 and 2 ask the host only; runs 3 to 6 go on to the addresses when the host fails. With two
// addresses that makes at most 6 + 4 * 2 = 14 requests.
constexpr int runsBeforeFallback = 3, mostRuns = 6;

WebRequest Ask(const std::string& url) {
    WebRequest request = WebRequest::Get(url);
    request.SetHeader("passport", locationService->token);
    request.SetTimeout(10);
    request.SetLimit(1 << 16);  // The last addresses are asked in the clear, and anybody near by may answer.
    return request;
}

// The record of the device's address: [11] is its country's code of two letters, [12] its continent's.
IPLocator::Result Judge(const std::string& reply) {
    using enum IPLocator::Result;
    auto info = Engine::Json::Parse(reply);
    if (!info || (*info)["msg"].ToText() != "ok" || (*info)["code"].ToInteger() != 0) return NONE;
    const auto& data = (*info)["data"].Items();
    auto text = [&](std::size_t place) {
        return place < data.size() ? Engine::ToUpper(data[place].ToText()) : "";
    };
    std::string country = text(11);
    // A record too short for [12] gives an empty text and so ends here, as one from Europe does.
    if (text(12) != "AP") return HONGKONG;
    if (country == "CN") return MAINLAND;
    for (const char* other : {"AU", "NZ", "JP", "KR", "IN"})
        if (country == other) return HONGKONG;
    return TAIWAN;
}

std::string SecondsSince(double start) {
    return Engine::NumberText(static_cast<float>(Engine::World::Current().time.unscaledSinceStart - start));
}

}  // namespace

void IPLocator::OnStart() {
    if (!Engine::Preferences::Has(cacheKey)) StartRoutine(Look());
}

void IPLocator::RequestIPLocation(Finished onFinish) {
    StopAllRoutines();
    _onFinish = std::move(onFinish);
    auto cached = static_cast<Result>(GetLocationCodeFromCache());
    if (cached == Result::NONE || cached == Result::NET_ERROR)
        StartRoutine(Look());
    else
        OnFinish(cached);
}

int IPLocator::GetLocationCodeFromCache() const { return Engine::Preferences::GetInt(cacheKey); }

Engine::Routine IPLocator::Look() {
    // A reference, so each use after a co_await reads the current time; a copy would count every
    // delay from the start of the lookup.
    const double& now = Engine::World::Current().time.unscaledSinceStart;
    for (;;) {
        ++_retryTimes;
        co_await Engine::NextFrame();
        WebRequest www = Ask("https://" + locationService->host + ":8301/ipinfo");
        double sent = now;
        co_await www.Send();
        Engine::Log::Info("IP信息获取延时: " + SecondsSince(sent));
        if (www.Failed()) Engine::Log::Info("[IPLocator] 连接IP服失败：" + www.Error());

        if (www.Failed() && _retryTimes >= runsBeforeFallback) {
            std::vector<std::string> urls;
            for (const std::string& address : BKPublic::IPData::IPLibHostIPs())
                urls.push_back("http://" + address + ":8201/ipinfo");
            auto ask = [&](const std::string& url) {
                Engine::Log::Info("[IPLocator] 新的IP服请求URL为：" + url);
                sent = now;
                return Ask(url);
            };
            auto judge = [&](const WebRequest& request) {
                Engine::Log::Info("[IPLocator] IP信息获取延时: " + SecondsSince(sent));
                if (!request.Failed())
                    Engine::Log::Info("[IPLocator] IP地址轮询成功，对应URL：" + request.Url());
                return !request.Failed();
            };
            co_await Engine::AskInTurn(www, urls, ask, judge);
        }

        // A reply that came ends the lookup, even one that Judge answers with NONE; only failed
        // requests are repeated.
        if (!www.Failed()) {
            Engine::Log::Info("IP INFO: " + www.Bytes());
            OnFinish(Judge(www.Bytes()));
            co_return;
        }
        if (_retryTimes >= mostRuns) break;
    }
    Engine::Log::Error("Retrieve ip info over 5 times.");
    _retryTimes = 0;
    OnFinish(Result::NET_ERROR);
}

void IPLocator::OnFinish(Result ret) {
    Engine::Preferences::SetInt(cacheKey, static_cast<int>(ret));
    // Emptied before the call, so a callback that requests again keeps its new _onFinish.
    if (auto callback = std::exchange(_onFinish, nullptr)) callback(ret);
}

}  // namespace DAvevorizi
