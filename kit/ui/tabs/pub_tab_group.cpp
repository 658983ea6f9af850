#include "kit/ui/tabs/pub_tab_group.h"

#include <algorithm>

namespace BKPublic::UI {

int PubTabGroup::CurrentIdx() const {
    auto on = std::ranges::find_if(TabList, [](const auto& tab) { return tab && tab->IsOn(); });
    return on == TabList.end() ? 0 : static_cast<int>(on - TabList.begin());
}

bool PubTabGroup::InputCallback(std::string_view key, PressEvent type) {
    if (auto control = IUIControl::Of(selectObject_); control && control->InputCallback(key, type))
        return true;
    if (IsSelection() && stickController.IsRespondStick(key)) return stickController.Move(key, type);
    if (type != PressEvent::WasPressed || !Owner().Active()) return false;
    auto is = [&](BindBtn button) { return HandleBind::BtnToString(button) == key; };
    if (is(bindSwitchBtn)) {
        auto off = std::ranges::find_if(TabList, [](const auto& tab) { return tab && !tab->IsOn(); });
        if (off != TabList.end()) TurnTo(static_cast<int>(off - TabList.begin()));
    }
    int current = CurrentIdx(), target = current + (is(bindDownBtn) ? 1 : is(bindUpBtn) ? -1 : 0);
    if (target == current || target < 0 || target >= static_cast<int>(TabList.size())) return false;
    TurnTo(target);
    return true;
}

void PubTabGroup::TurnTo(int index) {
    int before = CurrentIdx();
    SetChk(index, true);
    if (TabList.empty()) return;
    index = CurrentIdx();  // A listener may have led elsewhere.
    ShowPage(before, false);
    ShowPage(index, true);
    // What was selected may have gone with its page.
    const auto& selected = Engine::EventSystem::Current().Selected();
    auto tab = selected ? selected->Get<Tab>() : nullptr;
    if (!selected || !selected->Active() || (tab && tab->Group() == Engine::Ref<TabGroup>(this)))
        TabList[static_cast<std::size_t>(index)]->Select();
}

Engine::Ref<Engine::SceneObject> PubTabGroup::PageOf(int index) const {
    auto place = static_cast<std::size_t>(index);
    return place < defaultSelectedUIList.size() ? defaultSelectedUIList[place] : nullptr;
}

void PubTabGroup::ShowTurned(int index, bool on) {
    auto page = PageOf(index);
    bool isShared = AnyTabsOn() && page == PageOf(CurrentIdx());
    if (page && (on || !isShared)) page->SetActive(on);
}

void PubTabGroup::ShowPage(int index, bool show) {
    auto page = PageOf(index);
    selectObject_ = show ? page : nullptr;
    if (!page) return;
    page->SetActive(show);
    if (auto control = IUIControl::Of(page)) control->SetSelect(show);
}

void PubTabGroup::SetSelect(bool select) {
    if (!select || !Owner().Active()) {
        ShowPage(CurrentIdx(), false);
        return SelectActive(false);
    }
    if (!TabList.empty()) {
        ShowPage(CurrentIdx(), true);
        TabList[static_cast<std::size_t>(CurrentIdx())]->Set(true);
    }
    // Without a page the tabs themselves are selected, so that the stick leads on from them.
    if (selectObject_)
        TellSelected(Itself());
    else if (!IsSelection())
        BecomeSelection();
}

bool PubTabGroup::ContainsUI(const Engine::Ref<Engine::SceneObject>& uiObject) {
    auto isLook = [&](const Engine::Ref<Tab>& tab) {
        auto control = tab ? IUIControl::Of(tab->Selected) : nullptr;
        return tab && (tab->Selected == uiObject || (control && control->ContainsUI(uiObject)));
    };
    return uiObject && Owner().Active() && (uiObject == Itself() || std::ranges::any_of(TabList, isLook));
}

void PubTabGroup::SetAttachShow(bool show) {
    for (const auto& hint : attachObjects)
        if (hint) hint->SetActive(show);
}

}  // namespace BKPublic::UI
