/*
 * Wires a panel that urges a guest to bind an account: one button opens the account dialogs, the
 * other closes the panel. InitInfo then decides whether the player may leave, and Bind_Force takes
 * the close button away.
 */
#include "kit/identity/real_name/verification_guide_panel.h"

#include "kit/account/account_ui.h"
#include "kit/foundation/log/pub_log.h"
#include "kit/identity/real_name/verification_mgr.h"

namespace BKPublic::Verification {

void VerificationGuidePanel::OnInitComponent() {
    Owner().Need<UI::PubButton>("ModuleEnforce/Button").onClick.Add([this] { OnForceBind(); });
    // A prefab may lack this button; then no handler is added.
    if (auto close = Owner().Child("ButtonClose"))
        close->Need<UI::PubButton>("").onClick.Add([this] { OnGuideClose(); });
}

void VerificationGuidePanel::InitInfo(int Bind_ForceFlag) {
    PubLog("verification").Info("guide, force flag {0}", Bind_ForceFlag);
    bool forced = Bind_ForceFlag == Bind_Force;
    if (forced) Owner().Need<Engine::SceneObject>("ModuleEnforce").SetActive(true);
    if (auto close = Owner().Child("ButtonClose")) close->SetActive(!forced);
}

void VerificationGuidePanel::OnForceBind() { DaDed::accountUI.OpenManageDialog(); }

}  // namespace BKPublic::Verification
