#pragma once

#include "engine/base/files.h"
#include "tools/http_server/http_server.h"

namespace Tools {

// Plays the servers that bring devices up to date and tell them their region. `content` is a packed content
// folder: whatever version a device has, it gets from here what it lacks. Or it is a patch between two of
// them.
void ServeUpdates(HttpServer& server, const Engine::Path& content);

// All of them on this machine, those that the settings name and those that they know by number for when names
// can't be looked up. Adds to the settings file `lead` what leads the host here.
class UpdateServer {
public:
    UpdateServer(const Engine::Path& lead, const Engine::Path& content);

private:
    CertificateAuthority authority_;

public:
    HttpServer named, plain;  // One proves its names, the other is for who asks without TLS.
};

}  // namespace Tools
