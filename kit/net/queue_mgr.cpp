/*
 * Connects NetQueue's three events to the manager: a place or a leave goes to the game's handler
 * if one is bound, else to the panel, and a ping is answered directly.
 */
#include "kit/net/queue_mgr.h"

#include "kit/ui/panel_manger.h"

namespace BKPublic::XB::Queue {

void QueueMgr::Init() {
    auto queue = NetQueue::Instance();
    queue->AddCallback(NetQueue::Place, {Instance(), &QueueMgr::RefreshQueueInfo});
    queue->AddCallback(NetQueue::Left, {Instance(), &QueueMgr::LeaveQueue});
    queue->AddCallback(NetQueue::Ping, {Instance(), &QueueMgr::PingBack});
}

// This only registers the prefab; the panel opens with the first place that no handler takes.
void QueueMgr::Init(bool bOtherUI) {
    if (!bOtherUI) UI::PanelManger::Instance()->AddPanelPrefab<QueuePanel>("prefab/QueuePanel", "");
}

void QueueMgr::RefreshQueueInfo(Engine::Json data) {
    if (GS2CQueueInfoCB) return GS2CQueueInfoCB(std::move(data));
    // Later places reuse the panel kept here and only change its numbers.
    if (!queuePanel) queuePanel = UI::PanelManger::Instance()->OpenPanel<QueuePanel>();
    auto number = [&](const char* name) { return static_cast<int>(data[name].ToInteger()); };
    if (queuePanel) queuePanel->RefreshInfo(number("iPos"), number("iSecond"));
}

void QueueMgr::LeaveQueue(Engine::Json data) {
    if (GS2CLeaveQueueCB) return GS2CLeaveQueueCB(std::move(data));
    UI::PanelManger::Instance()->ClosePanel<QueuePanel>();
}

}  // namespace BKPublic::XB::Queue
