#pragma once

#include <map>
#include <memory>

#include "engine/base/json.h"
#include "kit/foundation/singleton.h"
#include "kit/net/net_interface.h"

namespace BKPublic::XB::Queue {

// Speaks with a full server, before which logins wait.
class NetQueue : public Singleton<NetQueue> {
public:
    // The message's facts by name, in its order: "iType", "iPos", "iSecond" and "sServerName" of a place in
    // the queue, "iErr" of its end, nothing of a ping.
    using Handler = Engine::Delegate<void(Engine::Json record)>;
    enum Message { Place = 1, Left = 2, Ping = 4 };

    void Init() override;
    void AddCallback(int handlerType, const Handler& handler) { QueueHandlers[handlerType] += handler; }

    void GS2CQueue(std::shared_ptr<NetInterface> netObj);
    void C2GSCancelQueue();
    void C2GSPing();  // Answers a ping.

private:
    std::map<int, Handler> QueueHandlers;
};

}  // namespace BKPublic::XB::Queue
