#pragma once

#include <chrono>
#include <cstdint>
#include <future>
#include <string>
#include <vector>

namespace PNet {

using Instant = std::chrono::steady_clock::time_point;

// Connects to a host without ever blocking: looks a name up on another thread, then tries its addresses one
// after the other.
class Dialer {
public:
    Dialer(const std::string& host, std::uint16_t port, std::chrono::seconds patience, Instant now);
    Dialer(const Dialer&) = delete;
    ~Dialer();

    enum class Outcome { Waiting, Connected, Failed };
    Outcome Poll(Instant now);
    int TakeSocket();

private:
    void TryNext(Instant now);

    std::chrono::seconds patience_;  // With each address.
    std::future<std::vector<std::string>> lookup_;
    std::vector<std::string> addresses_;  // Socket addresses as the system wants them, the next one last.
    int socket_ = -1;
    Instant giveUpAt_;
};

}  // namespace PNet
