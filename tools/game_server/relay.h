#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <thread>

#include "tools/game_server/socket.h"

namespace Tools {

// Passes connections on, each to the address that its client names first.
class Relay {
public:
    // Servers of this machine by the address that clients name, "game.example:9000".
    using Goals = std::map<std::string, std::uint16_t>;

    explicit Relay(Goals goals = {});
    std::uint16_t Port() const { return port_; }

private:
    void Run(std::stop_token stop) const;

    Goals goals_;
    Socket listener_;
    std::uint16_t port_;
    std::jthread thread_;
};

}  // namespace Tools
