/*
 * Stands in for the update, download and location servers on this machine. Two servers get the
 * same answers: `named` has a certificate for the names from Names, `plain` is made without one.
 * The answers come from a content folder, which is either a patch or a whole packed content. Leads
 * maps the hosts and ports concerned to one of the two, and LeadHost gets that map. The settings
 * have to be loaded before an UpdateServer is made, for many of the names come from them.
 */
#include "tools/update_server/update_server.h"

#include <regex>

#include "engine/device/application.h"
#include "frame/platform/ip_locator.h"
#include "frame/update/file_md5.h"
#include "frame/update/update_settings.h"
#include "kit/foundation/files/ini_file.h"
#include "kit/foundation/web/ip_data.h"
#include "tools/http_server/lead_host.h"

namespace Tools {
namespace {

using BKPublic::IPData;
using DAvevorizi::updateServers;

bool IsPatch(const Engine::Path& content) { return std::filesystem::exists(content / "patch.txt"); }

// Where the content says that updates are, for a studio has servers of its own.
struct Address {
    bool isSecure = true;
    std::string host, port, path;
};

// An address without a port gets 443 or 80 by its scheme. Slashes at the end are cut, as callers
// add their own: host h with `:8080/up/` gives port 8080 and path `/up`. One that doesn't match
// gives an empty host, which AllTold drops.
Address Told(const Engine::Path& content, const char* key) {
    BKPublic::IniFile update;
    update.Load(content / (IsPatch(content) ? "update.ini" : "package/assets/update.ini"));
    const std::string url = update["Setting"][key].GetString();
    std::smatch parts;
    if (!std::regex_match(url, parts, std::regex("http(s?)://([^/:]+):?([0-9]*)(.*?)/*"))) return {};
    const bool isSecure = parts.length(1) > 0;
    return {isSecure, parts[2], parts.length(3) ? parts[3].str() : isSecure ? "443" : "80", parts[4]};
}

std::vector<Address> AllTold(const Engine::Path& content) {
    std::vector<Address> all{Told(content, "UpdateInfoUrl"), Told(content, "PatchInfoUrl")};
    std::erase_if(all, [](const Address& told) { return told.host.empty(); });
    return all;
}

// The certificate is issued for these names and Leads sends port 443 of each to a server, so both
// must use this one list.
std::vector<std::string> Names(const Engine::Path& content) {
    std::vector<std::string> names = updateServers->downloadHosts;
    for (const Address& told : AllTold(content)) names.push_back(told.host);
    names.push_back(updateServers->configHost);
    names.push_back(DAvevorizi::locationService->host);
    return names;
}

std::map<std::string, std::string> Leads(const HttpServer& named, const HttpServer& plain,
                                         const Engine::Path& content) {
    std::map<std::string, std::string> leads;
    for (const auto& name : Names(content)) leads[name + ":443"] = named.Address();
    // Comes after the names, so what the content says wins: a plain address on port 8080 adds that
    // port for `plain`, and the host's 443 stays with `named`.
    for (const Address& told : AllTold(content))
        leads[told.host + ':' + told.port] = (told.isSecure ? named : plain).Address();
    leads[DAvevorizi::locationService->host + ":8301"] = named.Address();
    // For requests that go to a number instead of a name.
    for (auto numbers : {IPData::UpdateConfigHostIPs, IPData::OpsDownloadHostIPs, IPData::DownloadHostIPs,
                         IPData::BrandDownloadHostIPs})
        for (int region = 0; region < 5; ++region)
            for (const auto& number : numbers(region))
                leads[number + ":80"] = plain.Address(), leads[number + ":443"] = named.Address();
    for (const auto& number : IPData::IPLibHostIPs()) leads[number + ":8201"] = plain.Address();
    return leads;
}

// A folder that `pack patch` wrote holds the answers as they are.
void ServePatch(HttpServer& server, const Engine::Path& patch) {
    for (const std::string& folder :
         {std::string("/r41"), std::string("/update2/r41/r41"), Told(patch, "PatchInfoUrl").path})
        server.AnswerFrom(folder + '/', patch);
    server.Answer(Told(patch, "UpdateInfoUrl").path, Engine::ReadFile(patch / "update.ini").value());
}

void ServeContent(HttpServer& server, const Engine::Path& content) {
    Engine::Path assets = content / "package/assets";
    // Under the name of an expansion file, too.
    std::string expansion = "main." + std::to_string(Engine::Application::VersionCode()) + '.' +
                            Engine::Application::Identifier() + ".obb";
    // The handler outlives this function and so holds its own copy of `assets`. It reads the
    // archive for each call, which keeps it out of memory in between.
    for (const std::string& name : {std::string("r41.zip"), expansion})
        server.Answer("/r41/" + name, [assets](const HttpCall&) {
            return HttpAnswer{.body = Engine::ReadFile(assets / "r41.zip").value(),
                              .type = "application/zip"};
        });

    BKPublic::IniFile update, announcement, patch;
    update.Load(assets / "update.ini");
    announcement["Setting"] = update["Setting"];
    // Taken once, while r41.zip is read for each call, so the content must stay as it is while the
    // server runs.
    announcement["Setting"].Set("ObbMd5", DAvevorizi::FileMD5::GetFileMD5(assets / "r41.zip"));
    patch["MD5"] = update["MD5"];
    patch["SIZE"] = update["SIZE"];
    for (const std::string& folder : {std::string("/r41"), Told(content, "PatchInfoUrl").path}) {
        server.AnswerFrom(folder + '/', content / "abs");
        server.Answer(folder + "/patch.txt", patch.ToText());
    }
    // The second one is for who asks by number.
    for (const std::string& path :
         {std::string("/r41/update.ini"), std::string("/update2/r41/r41/update.ini"),
          Told(content, "UpdateInfoUrl").path})
        server.Answer(path, announcement.ToText());

    // Without this file neither name gets an answer here.
    if (auto gateway = Engine::ReadFile(assets / "PubData/ktx/ktx.ini"))
        for (const char* name : {"/ktx/ktx.ini", "/ktx/ktx_oversea.ini"}) server.Answer(name, *gateway);
}

}  // namespace

void ServeUpdates(HttpServer& server, const Engine::Path& content) {
    IsPatch(content) ? ServePatch(server, content) : ServeContent(server, content);

    // A record of eleven fields that nobody reads, then country and continent.
    server.Answer("/ipinfo",
                  R"({"code": 0, "msg": "ok", "data": ["","","","","","","","","","","","CN","AP"]})");
}

UpdateServer::UpdateServer(const Engine::Path& lead, const Engine::Path& content)
    : named(authority_.Issue(Names(content))) {
    ServeUpdates(named, content);
    ServeUpdates(plain, content);
    // Comes last, so the answers are in place before the host is led here.
    LeadHost(lead, Leads(named, plain, content), authority_);
}

}  // namespace Tools
