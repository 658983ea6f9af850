/*
 * Shows a child's time notice with the buttons that fit it. The panel notes its first parent when
 * it is made, moves before the account dialogs when it opens, and goes back to that parent when
 * the player wants another account, so that the account dialog isn't covered.
 */
#include "kit/identity/real_name/anti_addiction_panel.h"

#include "engine/device/application.h"
#include "kit/account/account_ui.h"
#include "kit/identity/real_name/anti_addiction_mgr.h"
#include "kit/identity/real_name/verification_panel.h"
#include "kit/ui/panel_manger.h"

namespace BKPublic::Verification {

void AntiAddictionPanel::OnInitComponent() {
    // Kept before OnOpen calls MoveToFront, which gives the panel another parent.
    belowAccountDialogs = Owner().Parent();
    view->m_oButtonExit->onClick.Add(&Engine::Application::Quit);
    view->m_oButtonChange->onClick.Add({this, &AntiAddictionPanel::OnChange});
    view->m_oButtonComfirm->onClick.Add([] { AntiAddictionMgr::Instance()->CloseAntiAddictionPanel(); });
}

void AntiAddictionPanel::OnOpen() {
    MoveToFront();
    if (AntiAddictionMgr::Instance()->OnChangeAction)
        view->m_oButtonChange->Owner().Need<UI::PubText>("Text").SetKey("退出帐号");
}

void AntiAddictionPanel::SetInitMsg(const std::string& sMsg, const TextMap& dDict, bool bIsTimeRemain) {
    // Quitting and changing show together, confirming shows alone.
    view->m_oButtonExit->Owner().SetActive(!bIsTimeRemain);
    view->m_oButtonChange->Owner().SetActive(!bIsTimeRemain);
    view->m_oButtonComfirm->Owner().SetActive(bIsTimeRemain);
    view->m_oTextTimeLimit->SetKey(sMsg, dDict);
}

void AntiAddictionPanel::OnChange() {
    // The game's own action replaces all that follows: no panel is closed or moved here, and no
    // account dialog opens.
    if (const auto& change = AntiAddictionMgr::Instance()->OnChangeAction) return change();
    // The account dialogs come before this panel, and before the form that would hide them.
    UI::PanelManger::Instance()->ClosePanel<VerificationPanel>();
    Owner().SetParent(belowAccountDialogs.Get(), Engine::KeepPlace::No);
    DaDed::accountUI.OpenSwitchDialog();
}

}  // namespace BKPublic::Verification
