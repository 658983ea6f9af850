/*
 * Races the addresses of a host and keeps the first socket that connects. Poll collects a finished
 * lookup, settles the running attempts and starts further addresses, so the caller must keep
 * calling it while it returns Waiting. The winner stays in socket_ until TakeSocket passes its
 * ownership on; the destructor closes whatever is left.
 */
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

constexpr std::chrono::milliseconds headStart{500};

std::vector<std::string> LookUp(const std::string& host, std::uint16_t port, int flags = 0) {
    addrinfo wanted{.ai_flags = AI_NUMERICSERV | flags, .ai_family = AF_UNSPEC, .ai_socktype = SOCK_STREAM};
    addrinfo* found = nullptr;
    std::vector<std::string> addresses;
    if (getaddrinfo(host.c_str(), std::to_string(port).c_str(), &wanted, &found) != 0) return addresses;
    for (addrinfo* entry = found; entry; entry = entry->ai_next)
        addresses.emplace_back(reinterpret_cast<const char*>(entry->ai_addr), entry->ai_addrlen);
    freeaddrinfo(found);
    // TryNext takes from the back, so the system's first choice has to lie there.
    std::ranges::reverse(addresses);
    return addresses;
}

}  // namespace

Dialer::Dialer(const std::string& host, std::uint16_t port, std::chrono::seconds patience, Instant now)
    : patience_(patience), addresses_(LookUp(host, port, AI_NUMERICHOST)) {
    // AI_NUMERICHOST rules out asking a name server, so this lookup is quick, and a literal
    // address starts connecting right here.
    if (!addresses_.empty()) {
        TryNext(now);
        return;
    }
    // Whoever loses interest need not wait for a slow name server.
    std::packaged_task<std::vector<std::string>()> task([=] { return LookUp(host, port); });
    lookup_ = task.get_future();
    // The task owns copies of host and port, and its future doesn't wait on destruction, so the
    // Dialer may go before the thread ends.
    std::thread(std::move(task)).detach();
}

Dialer::~Dialer() {
    for (const Attempt& attempt : attempts_) close(attempt.socket);
    if (socket_ >= 0) close(socket_);
}

Dialer::Outcome Dialer::Poll(Instant now) {
    if (lookup_.valid()) {
        if (lookup_.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return Outcome::Waiting;
        addresses_ = lookup_.get();
    }
    std::erase_if(attempts_, [&](const Attempt& attempt) { return IsOver(attempt, now); });
    if (socket_ >= 0) return Outcome::Connected;
    while (!addresses_.empty() && (attempts_.empty() || now >= nextAt_)) TryNext(now);
    return attempts_.empty() ? Outcome::Failed : Outcome::Waiting;
}

// The first one that is connected leaves its socket.
bool Dialer::IsOver(const Attempt& attempt, Instant now) {
    pollfd waiting{attempt.socket, POLLOUT, 0};
    // A refused connect also counts as answered; SO_ERROR below tells it from a success.
    const bool isAnswered = poll(&waiting, 1, 0) > 0;
    if (!isAnswered && now < attempt.giveUpAt) return false;
    int error = 0;
    socklen_t size = sizeof error;
    getsockopt(attempt.socket, SOL_SOCKET, SO_ERROR, &error, &size);
    // If two attempts succeed in the same Poll, the earlier one stays and the other is closed.
    if (isAnswered && error == 0 && socket_ < 0)
        socket_ = attempt.socket;
    else
        close(attempt.socket);
    return true;
}

void Dialer::TryNext(Instant now) {
    const std::string bytes = std::move(addresses_.back());
    addresses_.pop_back();
    auto* address = reinterpret_cast<const sockaddr*>(bytes.data());
    const int tried = socket(address->sa_family, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    // nextAt_ stays as it was, so the loop in Poll goes straight on to the next address.
    if (tried < 0) return;
    if (connect(tried, address, static_cast<socklen_t>(bytes.size())) != 0 && errno != EINPROGRESS) {
        close(tried);
        return;
    }
    attempts_.push_back({tried, now + patience_});
    nextAt_ = now + headStart;
}

int Dialer::TakeSocket() { return std::exchange(socket_, -1); }

}  // namespace PNet
