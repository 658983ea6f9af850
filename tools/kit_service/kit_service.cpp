#include "tools/kit_service/kit_service.h"

#include <random>

#include "engine/base/crypto.h"
#include "engine/base/json.h"
#include "engine/base/text.h"
#include "kit/foundation/log/log_service.h"
#include "kit/foundation/web/account_centre.h"
#include "kit/net/bk_net_zone.h"
#include "tools/http_server/lead_host.h"

namespace Tools {
namespace {

using BKPublic::accountCentre;
using BKPublic::QLPush::logService;
using Engine::Json;

HttpAnswer Tell(Json::Object members) {
    return {.body = Json(std::move(members)).Write(), .type = "application/json"};
}

HttpAnswer TakeErrorRecord(const HttpCall& call) {
    auto records = Json::Parse(call.Field("json"));
    if (!records || records->Items().empty()) return {.status = 400, .body = "there is no record"};
    return Tell({{"code", 1}});
}

// The files count only with the digest of their names and the service's token.
HttpAnswer TakeLogFiles(const HttpCall& call, const std::vector<std::string>& tokens) {
    std::string names;
    for (const auto& field : call.form) names += Engine::ReplaceAll(field.fileName, " ", "_");
    for (const auto& token : tokens)
        if (call.Field("key") == Engine::Md5::HexOf(names + token)) return Tell({{"code", 1}});
    return Tell({{"code", 0}, {"msg", "the key is wrong"}});
}

std::string NewIdentifier() {
    std::random_device random;
    return Engine::Format("{0:x8}{1:x8}", random(), random());
}

std::vector<std::string> UrlsOfTheServices() {
    const auto& log = *logService;
    std::vector<std::string> urls{log.push, log.innerPush, BKPublic::zoneService->url};
    for (const auto* uploads : {&log.upload, &log.overseaUpload, &log.innerUpload})
        urls.insert(urls.end(), uploads->begin(), uploads->end());
    const auto& centre = *accountCentre;
    for (const auto* environment : {&centre.productCN, &centre.productTW, &centre.reviewCN, &centre.reviewIOS,
                                    &centre.developCN, &centre.developTW, &centre.developInternal}) {
        for (const auto& host : environment->hosts) urls.push_back("https://" + host);
        for (const auto& address : environment->addresses) urls.push_back("http://" + address);
    }
    return urls;
}

struct Place {
    std::string host, port;
    bool secure;
};

std::vector<Place> PlacesOfTheServices() {
    std::vector<Place> places;
    for (const std::string& url : UrlsOfTheServices()) {
        bool secure = url.starts_with("https://");
        std::string place = Engine::Split(url.substr(url.find("://") + 3), "/")[0];
        auto colon = place.find(':');
        std::string port = colon == place.npos ? (secure ? "443" : "80") : place.substr(colon + 1);
        places.push_back({place.substr(0, colon), port, secure});
    }
    return places;
}

std::vector<std::string> CertifiedHosts() {
    std::vector<std::string> hosts{"localhost"};
    for (const Place& place : PlacesOfTheServices())
        if (place.secure) hosts.push_back(place.host);
    return hosts;
}

}  // namespace

void ServeKit(HttpServer& server) {
    server.Answer("/api/game/logpush", TakeErrorRecord);
    std::vector<std::string> tokens{logService->token, logService->innerToken};
    server.Answer("/api/game/gameuploadfile",
                  [=](const HttpCall& call) { return TakeLogFiles(call, tokens); });

    server.Answer("/mpf/ios_getidentifier", [key = accountCentre->deviceKey](const HttpCall&) {
        std::string hidden = Engine::Encipher(Engine::Cipher::DesEcb, key, NewIdentifier());
        return HttpAnswer{.body = "0," + Engine::ToHex(hidden, Engine::HexCase::Upper)};
    });

    server.Answer("/", [](const HttpCall& call) {
        if (call.path != "/") return HttpAnswer{.status = 404, .body = "not here"};
        return Tell({{"ip", "127.0.0.1"}, {"view", "内网"}});
    });
}

KitService::KitService(const Engine::Path& lead, AccountCentre::Deliver deliver)
    : accountCentre_(Engine::Path(lead).replace_filename("accounts.json"), std::move(deliver)),
      secure_(authority_.Issue(CertifiedHosts())) {
    for (HttpServer* server : {&secure_, &plain_}) {
        ServeKit(*server);
        accountCentre_.Serve(*server);
    }
    std::map<std::string, std::string> addresses;
    for (const Place& place : PlacesOfTheServices())
        addresses[place.host + ':' + place.port] = (place.secure ? secure_ : plain_).Address();
    addresses[accountCentreForServers] = plain_.Address();
    LeadHost(lead, addresses, authority_);
}

}  // namespace Tools
