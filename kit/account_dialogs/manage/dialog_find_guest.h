#pragma once

#include "engine/scene/animator.h"
#include "kit/account/ql_delegate.h"
#include "kit/account_dialogs/base/dialog_base.h"

namespace BKPublic::DaDed::Vessel::UI {

// Finds the roles that somebody played as a guest. The game searches, and brings back the chosen one.
class DialogFindGuest : public DialogBase {
public:
    static constexpr auto prefab = "prefab/findguest";
    void OnCreated() override;
    void Open() override;
};

// Starts the search,
class PanelFind : public PanelBase {
public:
    void OnCreated() override;
    void Open() override;

private:
    void ShowSearching(bool searching);
    void OnBtnFindClick();
    void FindGuestAccountCallback(const std::vector<GuestAccountData>& roleslist);
    Engine::Routine DelayDisplay();

    struct Parts {
        SceneObject& panel;
        Ref<PubButton> find = panel.Need("ButtonFind");
        Ref<Engine::Animator> searching = panel.Need("ImageSearching");
    };
    Engine::View<Parts> view{*this};
};

// and shows what it found.
class PanelRoleInfo : public PanelBase {
public:
    using PanelBase::Open;
    void Open(const std::vector<GuestAccountData>& rolesList);
};

}  // namespace BKPublic::DaDed::Vessel::UI
