#include "kit/net/queue_panel.h"

#include "kit/net/queue_mgr.h"
#include "kit/ui/pub_button.h"
#include "kit/ui/pub_text.h"

namespace BKPublic::XB::Queue {

void QueuePanel::OnInitComponent() {
    Owner().Need<UI::PubButton>("ImageBg/ButtonExit").onClick.Add({this, &QueuePanel::OnExitQueue});
}

void QueuePanel::RefreshInfo(int queuePos, int waitTime) {
    Owner().Need<UI::PubText>("ImageBg/ImageTitleBg/TextTitle").SetKey("服务器已满");
    Owner()
        .Need<UI::PubText>("ImageBg/ImageTipsBg/TextDesc")
        .SetKey("你现在的排队位置是：{0}（预计等待{1}秒）",
                {{"{0}", std::to_string(queuePos)}, {"{1}", std::to_string(waitTime)}});
}

void QueuePanel::OnExitQueue() {
    OnClose();
    QueueMgr::Instance()->C2GSCancelQueue();
}

}  // namespace BKPublic::XB::Queue
