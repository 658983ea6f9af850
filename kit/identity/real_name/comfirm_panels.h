#pragma once

#include "engine/base/delegate.h"
#include "kit/identity/real_name/identity_panel.h"

namespace BKPublic::Verification {

// Base of the dialogs that ask whether what was typed is right, before it is sent.
class ConfirmIdentityPanel : public IdentityPanel {
public:
    Engine::Delegate<void()> actConfirm;

    void OnOpen() override { MoveToFront(); }
    void OnClose() override;

protected:
    void OnOk();
};

class VerificationComfirmPanel : public ConfirmIdentityPanel {
public:
    void OnInitComponent() override;
};

// A child also learns what the rules are for children.
class VerificationChildConfirmPanel : public ConfirmIdentityPanel {
public:
    void OnInitComponent() override;

private:
    void ShowTips(bool show) { childTips->SetActive(show); }

    Engine::Ref<Engine::SceneObject> childTips;
};

}  // namespace BKPublic::Verification
