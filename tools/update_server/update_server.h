#pragma once

#include "engine/base/files.h"
#include "tools/http_server/http_server.h"

namespace Tools {

// Plays the servers that bring devices up to date and tell them their region. `content` is a packed content
// folder; whatever version a device has, it gets from here what it lacks.
void ServeUpdates(HttpServer& server, const Engine::Path& content);

}  // namespace Tools
