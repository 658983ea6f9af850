#pragma once

#include <span>
#include <vector>

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "kit/net/net_interface.h"
#include "kit/net/public_message.h"

namespace BKPublic::XB {

// Finds out which of a module's messages came. The public channel has read the first byte of its path.
//
//     ReceivedMessage message(*netObj);
//     message.On<GS2C::Hello>([&](const GS2C::Hello& hello) { ... });
class ReceivedMessage {
public:
    explicit ReceivedMessage(NetInterface& net) : net_(net), steps_{net.UnpackInt(1)} {}

    int SubCommand() const { return steps_[0]; }
    bool Taken() const { return taken_; }  // It was one of those asked for.

    template <class Message>
    void On(const auto& handler) {
        if (taken_ || !Fits(std::span(Message::path).subspan(1))) return;
        taken_ = true;
        auto message = PNet::Read<Message>(net_);
        if (net_.Overrun())  // What is missing would read as zeros.
            Engine::Log::Error(Engine::Format("the server's message {0}/{1} ends too early and is dropped",
                                              Message::path[0], SubCommand()));
        else
            handler(message);
    }

private:
    bool Fits(std::span<const int> path) {
        for (std::size_t i = 0; i < path.size(); ++i) {
            if (i == steps_.size()) steps_.push_back(net_.UnpackInt(1));
            if (steps_[i] != path[i]) return false;
        }
        return true;
    }

    NetInterface& net_;
    std::vector<int> steps_;
    bool taken_ = false;
};

}  // namespace BKPublic::XB
