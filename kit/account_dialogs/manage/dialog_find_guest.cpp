#include "kit/account_dialogs/manage/dialog_find_guest.h"

#include "kit/account_dialogs/base/ql_ui_manager.h"
#include "kit/ui/scroll/vertical_scroll_view.h"

namespace BKPublic::DaDed::Vessel::UI {

void DialogFindGuest::OnCreated() {
    for (const char* button : {"PanelFindGuest/ButtonBack", "PanelFindGuest/ButtonClose"})
        Rewire(Owner().Need<PubButton>(button).onClick, {this, &DialogFindGuest::Close});
}

void DialogFindGuest::Open() {
    DialogBase::Open();
    OpenPanel<PanelFind>();
}

void PanelFind::OnCreated() { Rewire(view->find->onClick, {this, &PanelFind::OnBtnFindClick}); }

void PanelFind::Open() {
    PanelBase::Open();
    ShowSearching(false);
}

void PanelFind::ShowSearching(bool searching) {
    view->find->Owner().SetActive(!searching);
    view->searching->Owner().SetActive(searching);
    if (searching) view->searching->Play("loading");
}

void PanelFind::OnBtnFindClick() {
    ShowSearching(true);
    if (!QLDelegate::FindGuestAccountHandler) return FindGuestAccountCallback({});
    QLDelegate::FindGuestAccountHandler([panel = Ref(this)](const std::vector<GuestAccountData>& roles) {
        if (panel && panel->Opening()) panel->FindGuestAccountCallback(roles);
    });
}

void PanelFind::FindGuestAccountCallback(const std::vector<GuestAccountData>& roleslist) {
    if (roleslist.empty())
        StartRoutine(DelayDisplay());
    else
        Owner().GetAbove<DialogFindGuest>()->GetPanel<PanelRoleInfo>().Open(roleslist);
}

Engine::Routine PanelFind::DelayDisplay() {
    co_await Engine::RealSeconds(0.5f);
    QLUIManager::PopMsg("没有找到游客角色");
    ShowSearching(false);
}

void PanelRoleInfo::Open(const std::vector<GuestAccountData>& rolesList) {
    Open();
    auto show = [rolesList](int index, const Ref<Engine::LayoutRect>& item) {
        const GuestAccountData& role = rolesList.at(static_cast<std::size_t>(index));
        SceneObject& row = item->Owner();
        row.Need<PubText>("RoleName").SetKey(role.RoleName.empty() ? "游客" : role.RoleName);
        row.Need<PubText>("RoleID").SetKey("编号 {0}", {{"{0}", role.RoleId}});
        row.Need<PubText>("RoleLevel").SetKey("等级 {0}", {{"{0}", role.RoleLevel}});
        Rewire(row.Need<PubButton>("").onClick,
               [role] { QLDelegate::Raise(QLDelegate::OnSelectGuestAccountDataHandler, role); });
    };
    Owner().Need<BKPublic::UI::VerticalScrollView>("List").InitScrollView(
        Owner().Need<SceneObject>("RoleItem"), static_cast<int>(rolesList.size()), show);
}

}  // namespace BKPublic::DaDed::Vessel::UI
