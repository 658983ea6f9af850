#pragma once

#include "kit/ui/tabs/tab.h"

namespace BKPublic::UI {

// A row or a column of tabs. Unless it says otherwise, exactly one of them is on once one was turned on.
class TabGroup : public Engine::Widget {
public:
    bool IgnoreGroup = false;     // The tabs don't turn each other off.
    bool AllowSwitchOff = false;  // A click on the one that is on turns it off.
    std::vector<Engine::Ref<Tab>> TabList;
    Engine::Ref<Tab> TemplateTab;  // For tabs that are made by name; else the group's first child.
    Tab::TabChanged GroupSelectTabChanged;

    // Takes the tabs that it has, all off, and turns one on if told so.
    void Init(const Tab::TabChanged& listener, int selectIdx = -1);
    // Makes a tab for each name.
    void InitByTabNames(const std::vector<std::string>& names, const Tab::TabChanged& listener,
                        int selectIdx = -1);
    void Clear();

    // Throws when there is no such tab.
    void SetChk(int index, bool isOn);
    bool AnyTabsOn() const;
    void SetSpacing(float space);

    void Fields(auto& io) {
        io("IgnoreGroup", IgnoreGroup);
        io("AllowSwitchOff", AllowSwitchOff);
        io("TabList", TabList);
        io("TemplateTab", TemplateTab);
    }

protected:
    virtual void ShowTurned(int /*index*/, bool /*on*/) {}  // For what comes and goes with a tab.

private:
    friend class Tab;
    void Take(Tab& tab, int index);
    void NotifyTabOn(int index, bool on) { Follow(index, on, true); }
    void Follow(int index, bool on, bool tells);
    Tab& TabAt(int index) const;

    std::vector<Engine::Ref<Engine::SceneObject>> made_;  // The objects of tabs that were made by name.
};

}  // namespace BKPublic::UI
