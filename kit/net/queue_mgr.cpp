#include "kit/net/queue_mgr.h"

namespace BKPublic::XB::Queue {

void QueueMgr::Init(bool bOtherUI) {
    if (!bOtherUI && registerPanel) registerPanel();
    auto queue = NetQueue::Instance();
    queue->AddCallback(NetQueue::Place, {Instance(), &QueueMgr::RefreshQueueInfo});
    queue->AddCallback(NetQueue::Left, {Instance(), &QueueMgr::LeaveQueue});
    queue->AddCallback(NetQueue::Ping, {Instance(), &QueueMgr::PingBack});
}

void QueueMgr::RefreshQueueInfo(Engine::Json data) {
    if (GS2CQueueInfoCB) return GS2CQueueInfoCB(std::move(data));
    auto number = [&](const char* name) { return static_cast<int>(data[name].ToInteger()); };
    if (refreshPanel) refreshPanel(number("iPos"), number("iSecond"));
}

void QueueMgr::LeaveQueue(Engine::Json data) {
    if (GS2CLeaveQueueCB) return GS2CLeaveQueueCB(std::move(data));
    if (closePanel) closePanel();
}

}  // namespace BKPublic::XB::Queue
