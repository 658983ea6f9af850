#pragma once

#include "tools/http_server/http_server.h"
#include "tools/kit_service/answers.h"

namespace Tools {

// Plays the web services that the kit talks to, at all addresses that the settings name for them, with and
// without TLS. It shares their keys with the host, by the settings. The settings file `lead` gets what leads
// the host here instead. What the services keep lies beside it.
class KitService {
public:
    explicit KitService(const Engine::Path& lead, Deliver deliver = {});

    std::string Address() const { return accountCentre_; }  // Of the account centre, for game servers.

private:
    CertificateAuthority authority_;
    std::vector<std::unique_ptr<HttpServer>> servers_;
    std::string accountCentre_;
};

// The same answers on a server of the caller's. Of services with the same path, the last one answers.
void ServeKit(HttpServer& server);

}  // namespace Tools
