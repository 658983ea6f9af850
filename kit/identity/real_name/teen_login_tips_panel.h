#pragma once

#include "kit/identity/real_name/identity_panel.h"

namespace BKPublic::Verification {

// Tells a child at the login when and for how long it may play.
class TeenLoginTipsPanel : public IdentityPanel {
public:
    void OnInitComponent() override {
        Owner().Need<UI::PubButton>("NameVerificationTips/ButtonConfirm").onClick.Add([this] { Close(); });
    }
};

}  // namespace BKPublic::Verification
