#pragma once

#include <map>
#include <string>

#include "engine/base/files.h"
#include "tools/http_server/certificate_authority.h"

namespace Tools {

// Where game servers find the account centre.
constexpr auto accountCentreForServers = "accounts.brasko.example:80";

// Adds to a settings file that the host finds the servers named here, "log.example:443", at other addresses,
// and that it trusts their certificates. Servers may share one file, one after the other.
void LeadHost(const Engine::Path& settings, const std::map<std::string, std::string>& addresses,
              const CertificateAuthority& authority);

// The same for pages that the host opens in the desktop's browser: "https://forum.example" to
// "http://127.0.0.1:4711".
void LeadBrowser(const Engine::Path& settings, const std::map<std::string, std::string>& pages);

}  // namespace Tools
