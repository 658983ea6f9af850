// Plays the kit's web services for the host on this machine: kit_service LEAD SETTINGS...
// Takes their keys and addresses from SETTINGS, adds to the settings file LEAD what leads the host here
// instead, and prints its own address once it answers. It serves until it is ended.
#include <unistd.h>

#include <cstdio>

#include "engine/base/settings.h"
#include "engine/base/text.h"
#include "tools/http_server/lead_host.h"
#include "tools/kit_service/kit_service.h"

namespace {

using Engine::Json;
using Engine::Settings;

// Every address in a value of the settings.
void FindUrls(const Json& value, std::vector<std::string>& urls) {
    if (value.ToText().find("://") != std::string::npos) urls.push_back(value.ToText());
    for (const auto& item : value.Items()) FindUrls(item, urls);
    for (const auto& [name, member] : value.Members()) FindUrls(member, urls);
}

std::vector<std::string> ServedUrls() {
    std::vector<std::string> urls;
    FindUrls(Settings::Get("logService"), urls);
    FindUrls(Settings::Get("netZone"), urls);
    for (const auto& [name, environment] : Settings::Get("accountCentre").Members()) {
        for (const auto& host : environment["hosts"].Items()) urls.push_back("https://" + host.ToText());
        for (const auto& address : environment["addresses"].Items())
            urls.push_back("http://" + address.ToText());
    }
    return urls;
}

struct Place {
    std::string host, port;
    bool secure;
};

Place PlaceOf(const std::string& url) {
    bool secure = url.starts_with("https://");
    std::string place = Engine::Split(url.substr(url.find("://") + 3), "/")[0];
    auto colon = place.find(':');
    std::string port = colon == place.npos ? (secure ? "443" : "80") : place.substr(colon + 1);
    return {place.substr(0, colon), port, secure};
}

}  // namespace

int main(int count, char** arguments) try {
    if (count < 3) {
        std::fputs("usage: kit_service LEAD SETTINGS...\n", stderr);
        return 2;
    }
    for (int i = 2; i < count; ++i) Settings::Load(arguments[i]);

    std::vector<Place> places;
    std::vector<std::string> certified{"localhost"};
    for (const auto& url : ServedUrls()) {
        places.push_back(PlaceOf(url));
        if (places.back().secure) certified.push_back(places.back().host);
    }
    Tools::CertificateAuthority authority;
    Tools::HttpServer plain, secure(authority.Issue(certified));
    Tools::ServeKit(plain);
    Tools::ServeKit(secure);

    std::map<std::string, std::string> addresses;
    for (const auto& place : places)
        addresses[place.host + ':' + place.port] = place.secure ? secure.Address() : plain.Address();
    Tools::LeadHost(arguments[1], addresses, authority);

    std::printf("%s\n", plain.Address().c_str());
    std::fflush(stdout);
    for (;;) pause();
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
