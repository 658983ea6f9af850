#pragma once

#include <chrono>
#include <functional>
#include <list>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <thread>

#include "native/network/frame.h"
#include "tools/game_server/socket.h"

namespace Tools {

// What a bad network does to the bytes on their way to a client.
struct Trouble {
    std::size_t piece = 0;               // They come in pieces of so many; 0 for all at once,
    std::chrono::milliseconds delay{0};  // each so much later,
    std::optional<std::size_t> cutAt;    // and after so many the connection breaks off.
};

// Carries packets to and from clients, on a free port and a thread of its own.
class PacketServer {
public:
    class Peer {
    public:
        void Send(std::string_view packet) { PNet::AppendFrame(unsent_, packet); }
        // From now on what the client scrambles can be read.
        void SetSeed(std::uint32_t seed) { arrived_.session.emplace(seed); }
        void Close() { closing_ = true; }  // Once all was sent.

    private:
        friend class PacketServer;
        Socket socket_;
        PNet::FrameReader arrived_{512 * 1024};
        std::string unsent_;
        std::size_t sent_ = 0;
        std::chrono::steady_clock::time_point nextPiece_{};
        bool closing_ = false, gone_ = false;
    };

    // Run on the server's thread, one at a time.
    struct Handlers {
        std::function<void(Peer&)> joined, left;
        std::function<void(Peer&, std::string_view packet)> received;
        std::function<void()> tick;  // About a hundred times a second.
    };

    explicit PacketServer(Handlers handlers, std::uint16_t port = 0);

    std::uint16_t Port() const { return port_; }

    // Runs something from another thread while no handler runs.
    auto Do(auto&& work) const {
        std::lock_guard guard(lock_);
        return work();
    }
    void SetTrouble(const Trouble& trouble) {
        Do([&] { trouble_ = trouble; });
    }
    // Whoever comes meanwhile is sent away.
    void CloseFor(std::chrono::seconds time) {
        Do([&] { closedUntil_ = std::chrono::steady_clock::now() + time; });
    }
    void ForEach(const std::function<void(Peer&)>& visit) {
        Do([&] {
            for (Peer& peer : peers_) visit(peer);
        });
    }

private:
    void Run(std::stop_token stop);
    void Wait() const;
    void Read(Peer& peer);
    void Write(Peer& peer);

    Handlers handlers_;
    Socket listener_;
    std::uint16_t port_;
    mutable std::recursive_mutex lock_;
    Trouble trouble_;
    std::chrono::steady_clock::time_point closedUntil_{};
    std::list<Peer> peers_;
    std::jthread thread_;
};

}  // namespace Tools
