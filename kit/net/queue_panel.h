/*
 * Declares a panel that opening and closing merely switch on and off, so its object and texts
 * outlast a close. Its parts are found by their paths in the prefab, which must therefore keep
 * these names.
 */
#pragma once

#include "engine/scene/view.h"
#include "kit/ui/panel_controller.h"
#include "kit/ui/pub_button.h"
#include "kit/ui/pub_text.h"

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

    struct Parts {
        // Must stay first: the members below use it in their initializers, which run in order of
        // declaration.
        Engine::SceneObject& panel;
        Engine::Ref<UI::PubText> title = panel.Need("ImageBg/ImageTitleBg/TextTitle");
        Engine::Ref<UI::PubText> place = panel.Need("ImageBg/ImageTipsBg/TextDesc");
        Engine::Ref<UI::PubButton> exit = panel.Need("ImageBg/ButtonExit");
    };
    Engine::View<Parts> view{*this};
};

}  // namespace BKPublic::XB::Queue
