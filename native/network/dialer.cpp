#include "native/network/dialer.h"

#include <netdb.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <thread>
#include <utility>

namespace PNet {
namespace {

std::vector<std::string> LookUp(const std::string& host, std::uint16_t port, int flags = 0) {
    addrinfo wanted{.ai_flags = AI_NUMERICSERV | flags, .ai_family = AF_UNSPEC, .ai_socktype = SOCK_STREAM};
    addrinfo* found = nullptr;
    std::vector<std::string> addresses;
    if (getaddrinfo(host.c_str(), std::to_string(port).c_str(), &wanted, &found) != 0) return addresses;
    for (addrinfo* entry = found; entry; entry = entry->ai_next)
        addresses.emplace_back(reinterpret_cast<const char*>(entry->ai_addr), entry->ai_addrlen);
    freeaddrinfo(found);
    std::ranges::reverse(addresses);
    return addresses;
}

}  // namespace

Dialer::Dialer(const std::string& host, std::uint16_t port, std::chrono::seconds patience, Instant now)
    : patience_(patience), addresses_(LookUp(host, port, AI_NUMERICHOST)) {
    if (!addresses_.empty()) {
        TryNext(now);
        return;
    }
    // Whoever loses interest need not wait for a slow name server.
    std::packaged_task<std::vector<std::string>()> task([=] { return LookUp(host, port); });
    lookup_ = task.get_future();
    std::thread(std::move(task)).detach();
}

Dialer::~Dialer() {
    if (socket_ >= 0) close(socket_);
}

Dialer::Outcome Dialer::Poll(Instant now) {
    if (lookup_.valid()) {
        if (lookup_.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return Outcome::Waiting;
        addresses_ = lookup_.get();
        TryNext(now);
    }
    while (socket_ >= 0) {
        pollfd waiting{socket_, POLLOUT, 0};
        if (poll(&waiting, 1, 0) > 0) {
            int error = 0;
            socklen_t size = sizeof error;
            getsockopt(socket_, SOL_SOCKET, SO_ERROR, &error, &size);
            if (error == 0) return Outcome::Connected;
        } else if (now < giveUpAt_) {
            return Outcome::Waiting;
        }
        TryNext(now);
    }
    return Outcome::Failed;
}

void Dialer::TryNext(Instant now) {
    if (socket_ >= 0) close(std::exchange(socket_, -1));
    while (socket_ < 0 && !addresses_.empty()) {
        std::string bytes = std::move(addresses_.back());
        addresses_.pop_back();
        auto* address = reinterpret_cast<const sockaddr*>(bytes.data());
        socket_ = socket(address->sa_family, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
        if (socket_ < 0) continue;
        giveUpAt_ = now + patience_;
        if (connect(socket_, address, static_cast<socklen_t>(bytes.size())) != 0 && errno != EINPROGRESS)
            close(std::exchange(socket_, -1));
    }
}

int Dialer::TakeSocket() { return std::exchange(socket_, -1); }

}  // namespace PNet
