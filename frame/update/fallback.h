#pragma once

#include <string>
#include <vector>

#include "engine/net/web_request.h"

namespace DAvevorizi {

// Servers' names can fail to be looked up. Then their files are asked for by the servers' numbers, over HTTP.

// The addresses for the server's update file, in the order of trying them.
std::vector<std::string> FallbackIniUrls(const std::string& url, int region);

// Asks for each in turn until one answers; that answer takes the place of the failed request. `asking` and
// `found` begin the lines in the log.
Engine::Routine AskFallbacks(Engine::WebRequest& failed, std::vector<std::string> urls, int timeout,
                             std::string asking, std::string found);

}  // namespace DAvevorizi
