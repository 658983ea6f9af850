#include "tools/game_server/packet_server.h"

#include <poll.h>

#include <vector>

#include "native/network/library_message.h"

namespace Tools {

using std::chrono::steady_clock;

PacketServer::PacketServer(Handlers handlers, std::uint16_t port)
    : handlers_(std::move(handlers)),
      listener_(Socket::Listen(port)),
      port_(listener_.Port()),
      thread_([this](std::stop_token stop) { Run(stop); }) {}

void PacketServer::Run(std::stop_token stop) {
    while (!stop.stop_requested()) {
        Wait();
        std::lock_guard guard(lock_);
        while (Socket client = listener_.Accept()) {
            if (steady_clock::now() < closedUntil_) continue;
            peers_.emplace_back().socket_ = std::move(client);
            handlers_.joined(peers_.back());
        }
        handlers_.tick();
        for (auto peer = peers_.begin(); peer != peers_.end();) {
            Read(*peer);
            Write(*peer);
            if (peer->gone_) {
                handlers_.left(*peer);
                peer = peers_.erase(peer);
            } else {
                ++peer;
            }
        }
    }
}

void PacketServer::Wait() const {
    std::vector<pollfd> sockets{{listener_.Handle(), POLLIN, 0}};
    int patience = Do([&] {
        for (const Peer& peer : peers_) sockets.push_back({peer.socket_.Handle(), POLLIN, 0});
        return trouble_.delay.count() > 0 ? 1 : 10;
    });
    poll(sockets.data(), sockets.size(), patience);
}

void PacketServer::Read(Peer& peer) {
    auto room = peer.arrived_.Room();
    long count = peer.socket_.Receive(room.data(), room.size());
    if (count > 0) peer.arrived_.Filled(static_cast<std::size_t>(count));
    while (!peer.closing_) {
        auto packet = peer.arrived_.Next();
        if (!packet) break;
        PNet::PacketReader reader(*packet);
        if (reader.UnpackInt(2) != 0)
            handlers_.received(peer, *packet);
        else if (reader.UnpackInt(1) == PNet::Ping::kind)
            peer.Send(PNet::LibraryPacket(PNet::Pong{PNet::Read<PNet::Ping>(reader).stamp}));
    }
    if (count < 0 || peer.arrived_.Damaged()) peer.gone_ = true;
}

void PacketServer::Write(Peer& peer) {
    auto now = steady_clock::now();
    while (!peer.unsent_.empty() && !peer.gone_ && now >= peer.nextPiece_) {
        std::size_t size =
            trouble_.piece ? std::min(trouble_.piece, peer.unsent_.size()) : peer.unsent_.size();
        if (trouble_.cutAt) size = std::min(size, *trouble_.cutAt - std::min(*trouble_.cutAt, peer.sent_));
        long count = size ? peer.socket_.Send(std::string_view(peer.unsent_).substr(0, size)) : -1;
        if (count < 0) peer.gone_ = true;
        if (count <= 0) return;
        peer.sent_ += static_cast<std::size_t>(count);
        peer.unsent_.erase(0, static_cast<std::size_t>(count));
        peer.nextPiece_ = now + trouble_.delay;
    }
    if (peer.unsent_.empty() && peer.closing_) peer.gone_ = true;
}

}  // namespace Tools
