#pragma once

#include "engine/ui/selectable.h"
#include "engine/ui/widget_event.h"

namespace Engine {

class ToggleGroup;

// A switch. In a group, turning it on turns the others off.
class Toggle : public Selectable, public ClickHandler, public KeyHandler {
public:
    WidgetEvent<bool> onValueChanged;

    bool IsOn() const { return isOn_; }
    void SetIsOn(bool on) { Set(on, true); }
    void SetIsOnSilently(bool on) { Set(on, false); }
    const Ref<ToggleGroup>& Group() const { return group_; }
    void SetGroup(Ref<ToggleGroup> group);

    void OnPointerClick(PointerEvent& event) override;
    void OnKey(const KeyPress& press) override;

    void Fields(auto& io) {
        Selectable::Fields(io);
        io("isOn", isOn_);
        io("mark", mark_);
        io("group", group_);
        io("onValueChanged", onValueChanged.bindings);
    }
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class ToggleGroup;
    void Set(bool on, bool tells);
    void ShowMark();

    bool isOn_ = false;
    Ref<Graphic> mark_;  // Shown while it is on.
    Ref<ToggleGroup> group_;
};

// At most one of its toggles is on; exactly one unless it may be switched off.
class ToggleGroup : public Component {
public:
    bool allowSwitchOff = false;

    Ref<Toggle> Chosen() const;
    void SwitchAllOff() { SwitchOff(nullptr, true); }

    void Fields(auto& io) { io("allowSwitchOff", allowSwitchOff); }

private:
    friend class Toggle;
    void Join(Toggle& toggle);
    void SwitchOff(const Toggle* exceptThis, bool tells);

    std::vector<Ref<Toggle>> toggles_;
};

}  // namespace Engine
