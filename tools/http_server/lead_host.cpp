/*
 * Adds redirections to a JSON settings file by reading it whole, setting entries under "net" or
 * "device" and writing everything back, so that several callers can add to one file in turn.
 */
#include "tools/http_server/lead_host.h"

#include "engine/base/json.h"

namespace Tools {

using Engine::Json;

namespace {

// A missing file and one that isn't JSON both count as empty settings.
Json ReadLead(const Engine::Path& settings) {
    return Json::Parse(Engine::ReadFile(settings).value_or("")).value_or(Json());
}

}  // namespace

void LeadHost(const Engine::Path& settings, const std::map<std::string, std::string>& addresses,
              const CertificateAuthority& authority) {
    // "lead.json" gets "lead.pem" beside it. The path is absolute because the reader may run in
    // another folder.
    auto trusted = std::filesystem::absolute(settings).replace_extension(".pem");
    // Appended, so authorities from earlier calls stay trusted.
    Engine::ReplaceFile(trusted, Engine::ReadFile(trusted).value_or("") + authority.Own());

    Json all = ReadLead(settings);
    Json net = all["net"], hosts = net["hosts"];
    for (const auto& [told, real] : addresses) hosts.Set(told, real);
    net.Set("hosts", hosts).Set("authority", trusted.string());
    Engine::ReplaceFile(settings, all.Set("net", net).WriteIndented());
}

void LeadBrowser(const Engine::Path& settings, const std::map<std::string, std::string>& pages) {
    Json all = ReadLead(settings);
    Json device = all["device"], known = device["pages"];
    for (const auto& [told, real] : pages) known.Set(told, real);
    Engine::ReplaceFile(settings, all.Set("device", device.Set("pages", known)).WriteIndented());
}

}  // namespace Tools
