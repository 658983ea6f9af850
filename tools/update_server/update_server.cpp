#include "tools/update_server/update_server.h"

#include <algorithm>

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

std::vector<std::string> Names() {
    std::vector<std::string> names = updateServers->downloadHosts;
    names.push_back(updateServers->configHost);
    names.push_back(DAvevorizi::locationService->host);
    return names;
}

std::map<std::string, std::string> Leads(const HttpServer& named, const HttpServer& plain) {
    std::map<std::string, std::string> leads;
    for (const auto& name : Names()) leads[name + ":443"] = named.Address();
    leads[DAvevorizi::locationService->host + ":8301"] = named.Address();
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
    BKPublic::IniFile update;
    update.Load(patch / "update.ini");
    const std::string files = update["Setting"]["PatchInfoUrl"].GetString() + '/';
    const auto path = std::min(files.find('/', files.find("//") + 2), files.size() - 1);
    for (const std::string& folder :
         {std::string("/r41/"), std::string("/update2/r41/r41/"), files.substr(path)})
        server.AnswerFrom(folder, patch);
}

void ServeContent(HttpServer& server, const Engine::Path& content) {
    Engine::Path assets = content / "package/assets";
    server.AnswerFrom("/r41/", content / "abs");
    // Under the name of an expansion file, too.
    std::string expansion = "main." + std::to_string(Engine::Application::VersionCode()) + '.' +
                            Engine::Application::Identifier() + ".obb";
    for (const std::string& name : {std::string("r41.zip"), expansion})
        server.Answer("/r41/" + name, [assets](const HttpCall&) {
            return HttpAnswer{.body = Engine::ReadFile(assets / "r41.zip").value(),
                              .type = "application/zip"};
        });

    BKPublic::IniFile update, announcement, patch;
    update.Load(assets / "update.ini");
    announcement["Setting"] = update["Setting"];
    announcement["Setting"].Set("ObbMd5", DAvevorizi::FileMD5::GetFileMD5(assets / "r41.zip"));
    patch["MD5"] = update["MD5"];
    patch["SIZE"] = update["SIZE"];
    for (const char* folder : {"/r41", "/update2/r41/r41"})  // Who asks by number asks elsewhere.
        server.Answer(std::string(folder) + "/update.ini", announcement.ToText());
    server.Answer("/r41/patch.txt", patch.ToText());

    if (auto gateway = Engine::ReadFile(assets / "PubData/ktx/ktx.ini"))
        for (const char* name : {"/ktx/ktx.ini", "/ktx/ktx_oversea.ini"}) server.Answer(name, *gateway);
}

}  // namespace

void ServeUpdates(HttpServer& server, const Engine::Path& content) {
    std::filesystem::exists(content / "patch.txt") ? ServePatch(server, content)
                                                   : ServeContent(server, content);

    // A record of eleven fields that nobody reads, then country and continent.
    server.Answer("/ipinfo",
                  R"({"code": 0, "msg": "ok", "data": ["","","","","","","","","","","","CN","AP"]})");
}

UpdateServer::UpdateServer(const Engine::Path& lead, const Engine::Path& content)
    : named(authority_.Issue(Names())) {
    ServeUpdates(named, content);
    ServeUpdates(plain, content);
    LeadHost(lead, Leads(named, plain), authority_);
}

}  // namespace Tools
