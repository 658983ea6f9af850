#pragma once

#include "tools/http_server/http_server.h"
#include "tools/kit_service/account_centre.h"

namespace Tools {

// Plays the web services that the kit talks to: the log service, the account centre's answer to a device that
// wants an identifier, and the one that tells a device its network zone. It shares their keys with the host,
// by the settings "logService" and "accountCentre".
void ServeKit(HttpServer& server);

// The same, and the whole account centre, at all addresses that the settings name for these services, with
// and without TLS. The settings file `lead` gets what leads the host here instead. The accounts lie beside
// it.
class KitService {
public:
    explicit KitService(const Engine::Path& lead, AccountCentre::Deliver deliver = {});

    std::string Address() const { return plain_.Address(); }

private:
    CertificateAuthority authority_;
    AccountCentre accountCentre_;
    HttpServer plain_, secure_;
};

}  // namespace Tools
