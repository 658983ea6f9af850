/*
 * Fills the panel's texts by key and turns a press of the exit button into a cancel through
 * QueueMgr.
 */
#include "kit/net/queue_panel.h"

#include "kit/net/queue_mgr.h"

namespace BKPublic::XB::Queue {

void QueuePanel::OnInitComponent() { view->exit->onClick.Add({this, &QueuePanel::OnExitQueue}); }

void QueuePanel::RefreshInfo(int queuePos, int waitTime) {
    view->title->SetKey("服务器已满");
    view->place->SetKey("你现在的排队位置是：{0}（预计等待{1}秒）",
                        {{"{0}", std::to_string(queuePos)}, {"{1}", std::to_string(waitTime)}});
}

void QueuePanel::OnExitQueue() {
    // Hides the panel at once, without waiting for the server's QueueLeft.
    OnClose();
    QueueMgr::Instance()->C2GSCancelQueue();
}

}  // namespace BKPublic::XB::Queue
