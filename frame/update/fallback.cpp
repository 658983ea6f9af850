/*
 * Gives a failed web request further chances at numbered addresses. The addresses are built by
 * putting a number and a folder in the place of the host name; AskFallbacks then tries them in
 * turn, and the request it was given holds the outcome.
 */
#include "frame/update/fallback.h"

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/net/ask_in_turn.h"
#include "frame/update/update_settings.h"
#include "kit/foundation/web/ip_data.h"

namespace DAvevorizi {

using Engine::ReplaceAll;
using Engine::ServerAddress;
using Engine::WebRequest;

std::vector<ServerAddress> AddressesByNumber(const std::string& url, const std::string& host,
                                             const std::vector<std::string>& numbers,
                                             const std::string& folder) {
    const bool plain = updateServers->plainFallback;
    std::vector<ServerAddress> addresses;
    for (const std::string& number : numbers) {
        std::string numbered = ReplaceAll(url, host, number + folder);
        if (plain) {
            numbered = ReplaceAll(numbered, "https", "http");
            Engine::Log::Warning("no server proves its name at " + numbered);
        }
        // Over https the host's name goes along, since the URL no longer holds it.
        addresses.push_back({numbered, plain ? "" : host});
    }
    return addresses;
}

std::vector<ServerAddress> FallbackIniAddresses(const std::string& url, int region) {
    return AddressesByNumber(url, updateServers->configHost, BKPublic::IPData::UpdateConfigHostIPs(region),
                             "/update2/r41");
}

// The addresses and texts are taken by value to last across the wait. `failed` is a reference, so
// the caller must keep it until the routine ends.
Engine::Routine AskFallbacks(WebRequest& failed, std::vector<ServerAddress> addresses, int timeout,
                             std::string asking, std::string success) {
    auto ask = [&](const ServerAddress& address) {
        Engine::Log::Info(asking + address.url);
        auto request = WebRequest::GetFrom(address);
        request.SetTimeout(timeout);
        return request;
    };
    co_await Engine::AskInTurn(failed, std::move(addresses), ask);
    if (!failed.Failed()) Engine::Log::Info(success + failed.Url());
}

}  // namespace DAvevorizi
