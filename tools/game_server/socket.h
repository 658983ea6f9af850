#pragma once

#include <cstdint>
#include <string>
#include <utility>

namespace Tools {

// A TCP socket that closes itself. Its calls never block.
class Socket {
public:
    Socket() = default;
    explicit Socket(int handle) : handle_(handle) {}
    Socket(Socket&& other) noexcept : handle_(std::exchange(other.handle_, -1)) {}
    Socket& operator=(Socket&& other) noexcept {
        std::swap(handle_, other.handle_);
        return *this;
    }
    ~Socket();

    static Socket Listen(
        std::uint16_t port = 0);  // On this machine alone; on a free port unless one is told.
    Socket Accept() const;        // Empty when nobody waits.

    explicit operator bool() const { return handle_ >= 0; }
    int Handle() const { return handle_; }
    std::uint16_t Port() const;

    // How many bytes went through; 0 when none could now, -1 when the connection is over.
    long Send(std::string_view bytes) const;
    long Receive(char* bytes, std::size_t most) const;

private:
    int handle_ = -1;
};

}  // namespace Tools
