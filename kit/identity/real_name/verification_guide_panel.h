#pragma once

#include "kit/identity/real_name/identity_panel.h"

namespace BKPublic::Verification {

// Leads a guest to an account of his own.
class VerificationGuidePanel : public IdentityPanel {
public:
    void InitInfo(int Bind_ForceFlag);  // Bind_Force shows the way into the account dialogs.
    void OnGuideClose() { Close(); }
    void OnForceBind();

    void OnInitComponent() override;
};

}  // namespace BKPublic::Verification
