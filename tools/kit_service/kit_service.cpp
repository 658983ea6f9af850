#include "tools/kit_service/kit_service.h"

#include "engine/base/text.h"
#include "tools/http_server/lead_host.h"

namespace Tools {
namespace {

struct WebPlace {
    std::string origin, host, port;
    bool secure;
};

std::vector<WebPlace> PlacesOf(const std::vector<std::string>& urls) {
    std::vector<WebPlace> places;
    for (const std::string& url : urls) {
        bool secure = url.starts_with("https://");
        auto hostBegin = url.find("://") + 3;
        std::string origin = url.substr(0, url.find('/', hostBegin)), place = origin.substr(hostBegin);
        auto colon = place.find(':');
        std::string port = colon == place.npos ? (secure ? "443" : "80") : place.substr(colon + 1);
        places.push_back({origin, place.substr(0, colon), port, secure});
    }
    return places;
}

}  // namespace

KitService::KitService(const Engine::Path& lead, Deliver deliver) {
    WebServices services{Engine::Path(lead).parent_path(), std::move(deliver)};
    Answers::AddAll(services);

    std::vector<std::string> hosts{"localhost"};
    for (const auto& service : services.all)
        for (const WebPlace& place : PlacesOf(service.urls))
            if (place.secure) hosts.push_back(place.host);
    const Certificate certificate = authority_.Issue(hosts);

    std::map<std::string, std::string> addresses, pages;
    for (const auto& service : services.all) {
        HttpServer& secure = *servers_.emplace_back(std::make_unique<HttpServer>(certificate));
        HttpServer& plain = *servers_.emplace_back(std::make_unique<HttpServer>());
        service.serve(secure);
        service.serve(plain);
        for (const WebPlace& place : PlacesOf(service.urls)) {
            addresses[place.host + ':' + place.port] = (place.secure ? secure : plain).Address();
            pages[place.origin] = "http://" + plain.Address();  // Browsers don't trust our certificate.
        }
    }
    accountCentre_ = addresses.at(accountCentreForServers);
    LeadHost(lead, addresses, authority_);
    LeadBrowser(lead, pages);
}

void ServeKit(HttpServer& server) {
    WebServices services;
    Answers::AddAll(services);
    for (const auto& service : services.all) service.serve(server);
}

}  // namespace Tools
