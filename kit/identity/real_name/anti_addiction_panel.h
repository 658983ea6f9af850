/*
 * Declares the panel for a child's play time. It is opened first and filled by SetInitMsg
 * afterwards, which also chooses the buttons.
 */
#pragma once

#include "kit/foundation/text_map.h"
#include "kit/identity/real_name/identity_panel.h"

namespace BKPublic::Verification {

class AntiAddictionPanel : public IdentityPanel {
public:
    void SetInitMsg(const std::string& sMsg, const TextMap& dDict, bool bIsTimeRemain);

    void OnInitComponent() override;
    void OnOpen() override;

private:
    void OnChange();

    Engine::Ref<Engine::SceneObject> belowAccountDialogs;  // The canvas on which it was made.

    // The paths start at the panel's own object and must match the prefab. A renamed object there
    // has to be renamed here as well.
    struct Parts {
        Engine::SceneObject& panel;
        Engine::Ref<UI::PubText> m_oTextTimeLimit = panel.Need("TipsPanel/TextTimeLimit");
        Engine::Ref<UI::PubButton> m_oButtonExit = panel.Need("TipsPanel/ButtonExit");
        Engine::Ref<UI::PubButton> m_oButtonChange = panel.Need("TipsPanel/ButtonChange");
        Engine::Ref<UI::PubButton> m_oButtonComfirm = panel.Need("TipsPanel/ButtonComfirm");
    };
    Engine::View<Parts> view{*this};
};

}  // namespace BKPublic::Verification
