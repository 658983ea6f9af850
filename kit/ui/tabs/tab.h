#pragma once

#include "engine/ui/selectable.h"

namespace BKPublic::UI {

class TabGroup;

// One tab of a TabGroup. A click turns it on; its children "Selected" and "UnSelected" are how it looks on
// and off.
class Tab : public Engine::Selectable, public Engine::ClickHandler {
public:
    using TabChanged = Engine::Delegate<void(int index, bool on), struct TabChangedName>;
    using TabSwitched = Engine::Delegate<void(bool on), struct TabSwitchedName>;

    TabChanged TabValueChanged;
    TabSwitched TabValueChangedWithoutIdx;
    Engine::Ref<Engine::SceneObject> Selected, UnSelected;

    bool IsOn() const { return isOn_; }
    void Set(bool value) { Set(value, true); }
    void SetSilently(bool value) { Set(value, false); }
    void SetChk(bool isOn);  // As by a click: a group may keep it on.
    int GroupIndex() const { return groupIndex_; }
    const Engine::Ref<TabGroup>& Group() const { return group_; }
    void SetTabGroup(Engine::Ref<TabGroup> group, int index);

    void SetTabName(const std::string& name) { SetTabName(name, name); }
    void SetTabName(const std::string& whileOn, const std::string& whileOff);
    void AddListener(const TabChanged& listener) { TabValueChanged = listener; }
    void AddListener(const TabSwitched& listener) { TabValueChangedWithoutIdx = listener; }

    void OnPointerClick(Engine::PointerEvent& event) override;
    void OnCreated() override;
    void Fields(auto& io) {
        Selectable::Fields(io);
        io("isOn", isOn_);
        io("Selected", Selected);
        io("UnSelected", UnSelected);
    }

private:
    friend class TabGroup;
    void Set(bool value, bool tells);
    void ShowLook();

    bool isOn_ = true;
    int groupIndex_ = 0;
    Engine::Ref<TabGroup> group_;
};

}  // namespace BKPublic::UI
