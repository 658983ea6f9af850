/*
 * Keeps libcurl's three time limits up to date, adding the time in which nobody polled the
 * transfer. Begin starts the clock, and Poll has to run before each step of the transfer.
 */
#include "engine/net/patience.h"

#include <algorithm>
#include <utility>

#include "engine/base/rest.h"

namespace Engine {

void Patience::SetWhole(Milliseconds time) {
    whole_ = time;
    Tell();
}

void Patience::Begin() {
    polled_ = Clock::now();
    Tell();
}

void Patience::Poll() {
    const auto now = Clock::now();
    const auto rest =
        std::chrono::duration_cast<Milliseconds>(now - std::exchange(polled_, now)) - longestFrame;
    if (rest > Milliseconds(0)) {
        // For libcurl 0 means no limit, so adding to it would create one.
        if (whole_ > Milliseconds(0)) whole_ += rest;
        rest_ += rest;
        renewed_ = now;
    } else if (rest_ > Milliseconds(0) && now - renewed_ > std::max(toConnect, silence)) {
        rest_ = {};  // A silence that began before it has ended by now.
    } else {
        return;
    }
    Tell();
}

void Patience::Tell() const {
    auto tell = [this](CURLoption limit, auto time) {
        curl_easy_setopt(transfer_, limit, static_cast<long>(time.count()));
    };
    tell(CURLOPT_TIMEOUT_MS, whole_);
    tell(CURLOPT_CONNECTTIMEOUT_MS, toConnect + rest_);  // Until then no speed is measured.
    // This option takes whole seconds; rounded up, 31.2 become 32 and nothing is cut off.
    tell(CURLOPT_LOW_SPEED_TIME, std::chrono::ceil<std::chrono::seconds>(silence + rest_));
}

}  // namespace Engine
