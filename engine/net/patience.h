#pragma once

#include <curl/curl.h>

#include <chrono>

namespace Engine {

// How long a server may take over a transfer. While the app rests, answers arrive that nobody reads. The
// library looks at the clock first and would give them up, so it gets that time on top.
class Patience {
public:
    using Milliseconds = std::chrono::milliseconds;

    explicit Patience(CURL* transfer) : transfer_(transfer) {}

    Milliseconds toConnect = std::chrono::seconds(30), silence = toConnect;
    // From the question to the answer's end; 0 for no limit. It also ends a transfer that has begun.
    void SetWhole(Milliseconds time);

    void Begin();
    void Poll();  // Each time before the transfer moves on.

private:
    using Clock = std::chrono::steady_clock;

    void Tell() const;

    CURL* transfer_;
    Milliseconds whole_{0};
    Clock::time_point polled_, renewed_;
    Milliseconds rest_{0};  // That the library still has to forgive.
};

}  // namespace Engine
