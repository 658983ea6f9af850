#pragma once

#include "kit/net/net_queue.h"
#include "kit/net/queue_panel.h"

namespace BKPublic::XB::Queue {

// Keeps the player's place in the queue and shows it: through the handlers that the game bound, else in the
// kit's panel.
class QueueMgr : public Singleton<QueueMgr> {
public:
    void Init() override;
    void Init(bool bOtherUI);  // With the kit's panel, unless another one shows the queue.

    void BindQueueInfoCB(NetQueue::Handler cb) { GS2CQueueInfoCB = std::move(cb); }
    void BindLeaveQueueCB(NetQueue::Handler cb) { GS2CLeaveQueueCB = std::move(cb); }
    void C2GSCancelQueue() { NetQueue::Instance()->C2GSCancelQueue(); }

    void RefreshQueueInfo(Engine::Json data);
    void LeaveQueue(Engine::Json data);
    void PingBack(Engine::Json) { NetQueue::Instance()->C2GSPing(); }

private:
    Engine::Ref<QueuePanel> queuePanel;  // From the first place on, shown or not.
    NetQueue::Handler GS2CQueueInfoCB, GS2CLeaveQueueCB;
};

}  // namespace BKPublic::XB::Queue
