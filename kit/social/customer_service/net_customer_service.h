#pragma once

#include <memory>
#include <string>

#include "kit/foundation/singleton.h"
#include "kit/net/net_interface.h"

namespace BKPublic::Customer {

// Hears the game server's answers and hands them to CustomerServerAction.
class NetCustomerService : public Singleton<NetCustomerService> {
public:
    void Init() override;
    void ForgetReplies() { replies_.clear(); }  // Before they are asked for anew.

    // The game sends the log files of the last days, whatever scripts do.
    static inline Engine::Delegate<void(std::string ticket)> sendLogs;

private:
    void Receive(std::shared_ptr<XB::NetInterface> net);
    void Join(const std::string& bytes, bool last);

    std::string replies_;
};

}  // namespace BKPublic::Customer
