// Plays the kit's web services for the host on this machine: kit_service SETTINGS LEAD
// Takes their keys and addresses from SETTINGS, writes to LEAD the settings that lead the host here instead,
// and prints its own address once it answers. It serves until it is ended.
#include <unistd.h>

#include <cstdio>

#include "engine/base/settings.h"
#include "engine/base/text.h"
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

}  // namespace

int main(int count, char** arguments) try {
    if (count != 3) {
        std::fputs("usage: kit_service SETTINGS LEAD\n", stderr);
        return 2;
    }
    Settings::Load(arguments[1]);
    std::string lead = arguments[2], authorityFile = lead + ".pem";

    std::vector<std::string> secureHosts{"localhost"};
    std::vector<std::pair<std::string, bool>> places;  // "host:port", and whether TLS is spoken there.
    for (const auto& url : ServedUrls()) {
        bool secure = url.starts_with("https://");
        std::string place = Engine::Split(url.substr(url.find("://") + 3), "/")[0];
        std::string host = place.substr(0, place.find(':'));
        if (secure) secureHosts.push_back(host);
        places.emplace_back(place == host ? host + (secure ? ":443" : ":80") : place, secure);
    }

    Tools::CertificateAuthority authority;
    Tools::HttpServer plain, secure(authority.Issue(secureHosts));
    Tools::ServeKit(plain);
    Tools::ServeKit(secure);

    Json hosts = Json::Object();
    for (const auto& [place, isSecure] : places)
        hosts.Set(place, isSecure ? secure.Address() : plain.Address());
    Engine::ReplaceFile(authorityFile, authority.Own());
    Json net =
        Json::Object{{"authority", std::filesystem::absolute(authorityFile).string()}, {"hosts", hosts}};
    Engine::ReplaceFile(lead, Json(Json::Object{{"net", net}}).WriteIndented());

    std::printf("%s\n", plain.Address().c_str());
    std::fflush(stdout);
    for (;;) pause();
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
