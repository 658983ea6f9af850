#include "tools/game_server/relay.h"

#include <poll.h>

#include <list>
#include <memory>
#include <string>
#include <vector>

#include "native/network/dialer.h"
#include "native/network/library_message.h"

namespace Tools {
namespace {

struct Link {
    Socket client, server;
    PNet::FrameReader greeting{1024};
    std::unique_ptr<PNet::Dialer> dialer;
    std::string toServer, toClient;

    // Both return false when the link is over.
    bool Open(const Relay::Goals& goals) {
        auto now = std::chrono::steady_clock::now();
        if (!dialer) {
            auto room = greeting.Room();
            long count = client.Receive(room.data(), room.size());
            if (count < 0) return false;
            greeting.Filled(static_cast<std::size_t>(count));
            auto packet = greeting.Next();
            if (!packet) return !greeting.Damaged();
            PNet::PacketReader reader(*packet);
            if (reader.UnpackInt(2) != 0 || reader.UnpackInt(1) != PNet::RelayGoal::kind) return false;
            auto goal = PNet::Read<PNet::RelayGoal>(reader);
            if (auto known = goals.find(goal.address + ':' + std::to_string(goal.port)); known != goals.end())
                goal = {known->second, "127.0.0.1"};
            toServer = greeting.Unread();
            dialer = std::make_unique<PNet::Dialer>(goal.address, goal.port, std::chrono::seconds(5), now);
        }
        auto outcome = dialer->Poll(now);
        if (outcome == PNet::Dialer::Outcome::Connected) server = Socket(dialer->TakeSocket());
        return outcome != PNet::Dialer::Outcome::Failed;
    }

    bool Pass() { return Pass(client, toServer, server) && Pass(server, toClient, client); }

    static bool Pass(const Socket& from, std::string& waiting, const Socket& to) {
        char bytes[65536];
        long count = waiting.empty() ? from.Receive(bytes, sizeof bytes) : 0;
        if (count > 0) waiting.append(bytes, static_cast<std::size_t>(count));
        long sent = waiting.empty() ? 0 : to.Send(waiting);
        if (sent > 0) waiting.erase(0, static_cast<std::size_t>(sent));
        return count >= 0 && sent >= 0;
    }
};

}  // namespace

Relay::Relay(Goals goals)
    : goals_(std::move(goals)),
      listener_(Socket::Listen()),
      port_(listener_.Port()),
      thread_([this](std::stop_token stop) { Run(stop); }) {}

void Relay::Run(std::stop_token stop) const {
    std::list<Link> links;
    while (!stop.stop_requested()) {
        std::vector<pollfd> sockets{{listener_.Handle(), POLLIN, 0}};
        for (const Link& link : links)
            for (const Socket* socket : {&link.client, &link.server})
                if (*socket) sockets.push_back({socket->Handle(), POLLIN, 0});
        poll(sockets.data(), sockets.size(), 10);

        while (Socket client = listener_.Accept()) links.emplace_back().client = std::move(client);
        links.remove_if([this](Link& link) { return !(link.server ? link.Pass() : link.Open(goals_)); });
    }
}

}  // namespace Tools
