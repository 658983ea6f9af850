/*
 * Opens, accepts and talks over TCP sockets of this machine, turning system results into values
 * that a caller can poll on. Listen makes the listener, Port tells where it ended up, and Accept
 * hands out connections that own their handles.
 */
#include "tools/game_server/socket.h"

#include <netinet/in.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <unistd.h>

#include "engine/base/error.h"

namespace Tools {
namespace {

// Reads errno, so it has to come right after the failed call, before another one changes it.
bool OnlyBusy() { return errno == EAGAIN || errno == EINTR; }

}  // namespace

Socket::~Socket() {
    if (handle_ >= 0) close(handle_);
}

Socket Socket::Listen(std::uint16_t port) {
    Socket socket(::socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0));
    int on = 1;
    setsockopt(socket.handle_, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);
    sockaddr_in address{.sin_family = AF_INET, .sin_port = htons(port), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    // A failed socket() ends here too, since bind refuses the handle -1.
    if (bind(socket.handle_, reinterpret_cast<sockaddr*>(&address), sizeof address) != 0 ||
        listen(socket.handle_, 64) != 0)
        throw Engine::Error("no free port for a local server");
    return socket;
}

Socket Socket::Accept() const {
    Socket accepted(accept4(handle_, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC));
    int on = 1;
    if (accepted) setsockopt(accepted.handle_, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
    return accepted;
}

std::uint16_t Socket::Port() const {
    sockaddr_in address{};
    socklen_t size = sizeof address;
    getsockname(handle_, reinterpret_cast<sockaddr*>(&address), &size);
    return ntohs(address.sin_port);
}

long Socket::Send(std::string_view bytes) const {
    long count = send(handle_, bytes.data(), bytes.size(), MSG_NOSIGNAL);
    return count < 0 && OnlyBusy() ? 0 : count;
}

long Socket::Receive(char* bytes, std::size_t most) const {
    long count = recv(handle_, bytes, most, 0);
    // recv gives 0 once the other side has closed. It does so for a buffer of no size as well, so
    // most has to be above 0.
    if (count == 0) return -1;
    return count < 0 && OnlyBusy() ? 0 : count;
}

}  // namespace Tools
