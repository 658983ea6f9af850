/*
 * Ties the buttons of the two dialogs that ask before an identity is sent. Whoever opens one sets
 * actConfirm; OnOk closes the dialog and then runs it, while cancelling only closes.
 */
#include "kit/identity/real_name/comfirm_panels.h"

namespace BKPublic::Verification {

using UI::PubButton;

void ConfirmIdentityPanel::OnClose() {
    IdentityPanel::OnClose();
    // A cancelled question must not leave its action for the next one.
    actConfirm = nullptr;
}

void ConfirmIdentityPanel::OnOk() {
    // Copied first, because closing leads to OnClose, which empties actConfirm.
    auto confirm = actConfirm;
    Close();
    if (confirm) confirm();
}

void VerificationComfirmPanel::OnInitComponent() {
    Owner().Need<PubButton>("PanelRemind/ButtonComfirm").onClick.Add([this] { OnOk(); });
    Owner().Need<PubButton>("PanelRemind/ButtonCancel").onClick.Add([this] { Close(); });
}

void VerificationChildConfirmPanel::OnInitComponent() {
    auto on = [this](const char* path, const Engine::Delegate<void()>& action) {
        Owner().Need<PubButton>(path).onClick.Add(action);
    };
    on("NameVerificationTips/ButtonConfirm", [this] { OnOk(); });
    on("NameVerificationTips/ButtonCancel", [this] { Close(); });
    on("NameVerificationTips/ButtonTips", [this] { ShowTips(true); });
    on("ChildTips/ButtonCancel", [this] { ShowTips(false); });
    on("ChildTips/ButtonConfirm", [this] { ShowTips(false); });
    childTips = Owner().Need("ChildTips");
    // The question and the rules are two parts of one prefab; the panel begins with the question
    // alone, whatever the prefab has switched on.
    Owner().Need<Engine::SceneObject>("NameVerificationTips").SetActive(true);
    ShowTips(false);
}

}  // namespace BKPublic::Verification
