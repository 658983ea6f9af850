#pragma once

#include "kit/ui/gamepad/gamepad_widget.h"
#include "kit/ui/tabs/tab_group.h"

namespace BKPublic::UI {

// Tabs among which two keys of a gamepad step, wherever the selection is. Each tab can bring a control of its
// page, which is shown and selected with it.
class PubTabGroup : public GamepadWidget<TabGroup> {
public:
    std::vector<Engine::Ref<Engine::SceneObject>> defaultSelectedUIList;  // For each tab, or none.
    std::vector<Engine::Ref<Engine::SceneObject>> attachObjects;     // Hints for the up key and the down key.
    BindBtn bindDownBtn = BindBtn::Null, bindUpBtn = BindBtn::Null;  // For the next and the previous tab.
    BindBtn bindSwitchBtn = BindBtn::Null;                           // To and fro between two tabs.

    bool InputCallback(std::string_view key, PressEvent type) override;
    void SetSelect(bool select) override;
    void SetAttachShow(bool show) override;
    bool WantsSelection() const override { return false; }
    bool ContainsUI(const Engine::Ref<Engine::SceneObject>& uiObject) override;

    void Fields(auto& io) {
        GamepadWidget::Fields(io);
        io("defaultSelectedUIList", defaultSelectedUIList);
        io("attachObjects", attachObjects);
        io("bindDownBtn", bindDownBtn);
        io("bindUpBtn", bindUpBtn);
        io("bindSwitchBtn", bindSwitchBtn);
    }

protected:
    void ShowTurned(int index, bool on) override;

private:
    Engine::Ref<Engine::SceneObject> PageOf(int index) const;
    int CurrentIdx() const;  // The first tab that is on.
    void TurnTo(int index);
    void ShowPage(int index, bool show);

    Engine::Ref<Engine::SceneObject> selectObject_;  // What is selected of the page.
};

}  // namespace BKPublic::UI
