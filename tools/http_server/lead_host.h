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

}  // namespace Tools
