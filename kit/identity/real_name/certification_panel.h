/*
 * Declares the panel shown while an identity is being checked. It has a part with the tips, which
 * stays visible, and a part with further choices, which opens and closes over it.
 */
#pragma once

#include "kit/identity/real_name/identity_panel.h"

namespace BKPublic::Verification {

// While the authority checks the identity, the player waits here and may ask again.
class CertificationPanel : public IdentityPanel {
public:
    void OnInitComponent() override;
    // Each opening starts without the further choices. The cooling and the count of presses are
    // not reset here.
    void OnOpen() override { ControlMorePanel(false); }

private:
    void ControlMorePanel(bool open);
    void RequestInfo();
    void ChangeAcct();

    struct Parts {
        Engine::SceneObject& panel;
        Engine::Ref<Engine::SceneObject> tips = panel.Need("CertificationTips");
        Engine::Ref<Engine::SceneObject> more = panel.Need("CertificationMore");
        Engine::Ref<UI::PubButton> again = panel.Need("CertificationTips/ButtonAgain");
        Engine::Ref<UI::PubText> againText = panel.Need("CertificationTips/ButtonAgain/TextComfirm");
        Engine::Ref<UI::PubButton> showMore = panel.Need("CertificationTips/ButtonMore");
        Engine::Ref<UI::PubButton> change = panel.Need("CertificationMore/ButtonChange");
        Engine::Ref<UI::PubButton> kefu = panel.Need("CertificationMore/ButtonKefu");
        Engine::Ref<UI::PubButton> close = panel.Need("CertificationMore/ButtonClose");
    };
    Engine::View<Parts> view{*this};
    // True from an accepted press until its three seconds are over.
    bool isButtonCooling = false;
    // Accepted presses since the last long rest, from 0 to 4 between two calls of RequestInfo.
    int clickButtonTime = 0;
};

}  // namespace BKPublic::Verification
