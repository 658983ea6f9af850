#pragma once

#include <mutex>
#include <set>
#include <string>
#include <vector>

#include "tools/game_server/relay.h"
#include "tools/http_server/http_server.h"

namespace Tools {

// Stands before a game server: gives tokens, which the server asks it about, and names the lines to reach it.
class Gateway {
public:
    explicit Gateway(const Certificate& certificate, const Relay::Goals& goals = {});

    std::string Address() const { return server_.Address(); }
    bool Gave(const std::string& token) const;
    std::vector<std::string> Reports() const;  // How connections went, as clients told.

private:
    HttpAnswer GiveToken(const HttpCall& call);

    Relay relays_[2];
    mutable std::mutex lock_;
    std::set<std::string> tokens_;
    std::vector<std::string> reports_;
    HttpServer server_;  // Last: its threads use all the others.
};

}  // namespace Tools
