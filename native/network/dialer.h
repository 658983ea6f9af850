#pragma once

#include <chrono>
#include <cstdint>
#include <future>
#include <string>
#include <vector>

namespace PNet {

using Instant = std::chrono::steady_clock::time_point;

// Connects to a host without ever blocking: looks a name up on another thread, then tries its addresses. One
// may be announced but dead, so each has only a short start before the next, and the first to answer wins.
class Dialer {
public:
    Dialer(const std::string& host, std::uint16_t port, std::chrono::seconds patience, Instant now);
    Dialer(const Dialer&) = delete;
    ~Dialer();

    enum class Outcome { Waiting, Connected, Failed };
    Outcome Poll(Instant now);
    int TakeSocket();

private:
    struct Attempt {
        int socket;
        Instant giveUpAt;
    };

    void TryNext(Instant now);
    bool IsOver(const Attempt& attempt, Instant now);

    std::chrono::seconds patience_;  // With each address.
    std::future<std::vector<std::string>> lookup_;
    std::vector<std::string> addresses_;  // Socket addresses as the system wants them, the next one last.
    std::vector<Attempt> attempts_;
    Instant nextAt_;
    int socket_ = -1;  // The one that is connected.
};

}  // namespace PNet
