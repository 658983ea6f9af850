#include "frame/update/fallback.h"

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "frame/update/update_settings.h"
#include "kit/foundation/web/ip_data.h"

namespace DAvevorizi {

using Engine::ReplaceAll;

std::vector<std::string> FallbackIniUrls(const std::string& url, int region) {
    const std::string& host = updateServers->configHost;
    std::vector<std::string> urls;
    for (const std::string& address : BKPublic::IPData::UpdateConfigHostIPs(region))
        urls.push_back(ReplaceAll(ReplaceAll(url, host, address + "/update2/r41"), "https", "http"));
    return urls;
}

Engine::Routine AskFallbacks(Engine::WebRequest& failed, std::vector<std::string> urls, int timeout,
                             std::string asking, std::string found) {
    for (const std::string& url : urls) {
        Engine::Log::Info(asking + url);
        auto request = Engine::WebRequest::Get(url);
        request.SetTimeout(timeout);
        co_await request.Send();
        if (request.Failed()) continue;
        Engine::Log::Info(found + url);
        failed = std::move(request);
        co_return;
    }
}

}  // namespace DAvevorizi
