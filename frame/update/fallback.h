#pragma once

#include <string>
#include <vector>

#include "engine/net/web_request.h"

namespace DAvevorizi {

// Names of servers can fail to be looked up. Then their files are asked for by the servers' numbers, and each
// server must prove its name all the same, because what it hands out is run. Where servers have nothing but
// plain HTTP behind their numbers, the setting "update.plainFallback" allows it.

// The address with each number, and the folder behind it, in place of the host's name.
std::vector<Engine::ServerAddress> AddressesByNumber(const std::string& url, const std::string& host,
                                                     const std::vector<std::string>& numbers,
                                                     const std::string& folder = "");
// Those for the server's update file.
std::vector<Engine::ServerAddress> FallbackIniAddresses(const std::string& url, int region);

// Asks for each in turn until one answers; its answer, or the last failure, takes the place of the failed
// request. `asking` and `success` begin the lines in the log.
Engine::Routine AskFallbacks(Engine::WebRequest& failed, std::vector<Engine::ServerAddress> addresses,
                             int timeout, std::string asking, std::string success);

}  // namespace DAvevorizi
