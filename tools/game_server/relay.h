#pragma once

#include <cstdint>
#include <thread>

#include "tools/game_server/socket.h"

namespace Tools {

// Passes connections on, each to the address that its client names first.
class Relay {
public:
    Relay();
    std::uint16_t Port() const { return port_; }

private:
    void Run(std::stop_token stop) const;

    Socket listener_;
    std::uint16_t port_;
    std::jthread thread_;
};

}  // namespace Tools
