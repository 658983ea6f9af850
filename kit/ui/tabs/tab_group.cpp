#include "kit/ui/tabs/tab_group.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/ui/layout_group.h"

namespace BKPublic::UI {

void TabGroup::Init(const Tab::TabChanged& listener, int selectIdx) {
    GroupSelectTabChanged = listener;
    for (std::size_t i = 0; i < TabList.size(); ++i) {
        TabList[i]->Set(false);
        Take(*TabList[i], static_cast<int>(i));
    }
    if (selectIdx >= 0) TabAt(selectIdx).SetChk(true);
}

void TabGroup::InitByTabNames(const std::vector<std::string>& names, const Tab::TabChanged& listener,
                              int selectIdx) {
    Clear();
    if (!TemplateTab && Owner().ChildCount() > 0) TemplateTab = Owner().Child(0).Get<Tab>();
    if (!TemplateTab) return Engine::Log::Error("not exist template tab, please check!");
    TemplateTab->Owner().SetActive(false);
    GroupSelectTabChanged = listener;
    for (const std::string& name : names) {
        Engine::SceneObject& object = TemplateTab->Owner().Clone(&Owner());
        made_.emplace_back(object);
        object.SetActive(true);  // Only now does it find its looks.
        Tab& tab = object.Need<Tab>("");
        tab.Set(false);
        tab.SetTabName(name);
        Take(tab, static_cast<int>(TabList.size()));
        TabList.emplace_back(tab);
    }
    if (selectIdx >= 0) TabAt(selectIdx).SetChk(true);
}

void TabGroup::Take(Tab& tab, int index) {
    tab.SetTabGroup(*this, index);
    tab.TabValueChanged = {this, &TabGroup::NotifyTabOn};
}

// Tabs that stood there before lose only their behaviour.
void TabGroup::Clear() {
    for (const auto& object : std::exchange(made_, {}))
        if (object) object->DestroyNow();
    for (const auto& tab : std::exchange(TabList, {}))
        if (tab) tab->Destroy();
    GroupSelectTabChanged = nullptr;
}

Tab& TabGroup::TabAt(int index) const {
    if (index < 0 || index >= static_cast<int>(TabList.size()) || !TabList[static_cast<std::size_t>(index)])
        throw Engine::ArgumentError(
            Engine::Format("Tab {0} is not part of TabGroup {1}", index, Owner().Name()));
    return *TabList[static_cast<std::size_t>(index)];
}

void TabGroup::Follow(int index, bool on, bool tells) {
    const Engine::Ref<Tab> turned = TabAt(index);
    ShowTurned(index, on);
    if (tells && GroupSelectTabChanged) GroupSelectTabChanged(index, on);
    if (!on || IgnoreGroup) return;
    // The listener may have made new tabs, or turned another one on.
    for (const auto& other : std::vector(TabList)) {
        if (!turned || !turned->IsOn() || std::ranges::count(TabList, turned) == 0) return;
        if (other && other != turned) other->Set(false, tells);
    }
}

void TabGroup::SetChk(int index, bool isOn) { TabAt(index).SetChk(isOn); }

bool TabGroup::AnyTabsOn() const {
    return std::ranges::any_of(TabList, [](const auto& tab) { return tab && tab->IsOn(); });
}

void TabGroup::SetSpacing(float space) {
    auto line = Owner().Get<Engine::LineLayout>();
    (line ? *line : Owner().Add<Engine::ColumnLayout>()).SetSpacing(space);
}

}  // namespace BKPublic::UI
