#pragma once

#include "kit/ui/panel_controller.h"

namespace BKPublic::XB::Queue {

// Shows the player's place in the queue, and lets him leave it.
class QueuePanel : public UI::PanelController {
public:
    void RefreshInfo(int queuePos, int waitTime);

    void OnInitComponent() override;
    void OnOpen() override { Owner().SetActive(true); }
    void OnClose() override { Owner().SetActive(false); }

private:
    void OnExitQueue();
};

}  // namespace BKPublic::XB::Queue
