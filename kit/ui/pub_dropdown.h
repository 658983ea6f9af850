#pragma once

#include "engine/ui/dropdown.h"
#include "kit/ui/gamepad/gamepad_widget.h"
#include "kit/ui/gamepad/stopwatch.h"

namespace BKPublic::UI {

// The kit's dropdown. A gamepad opens its list, walks through the options, and takes one with A.
class PubDropdown : public GamepadWidget<Engine::Dropdown> {
public:
    BindBtn bindExBtn = BindBtn::Null;
    bool respondA = true;  // Not bindExBtn but A opens the list.
    BindBtn bindCancelBtn = BindBtn::B;
    BindBtn bindUpBtn = BindBtn::LeftStickUp, bindDownBtn = BindBtn::LeftStickDown;

    bool InputCallback(std::string_view key, PressEvent type) override;
    void SetSelect(bool select) override;
    bool ContainsUI(const Engine::Ref<Engine::SceneObject>& uiObject) override;

    void Fields(auto& io) {
        GamepadWidget::Fields(io);
        io("bindExBtn", bindExBtn);
        io("respondA", respondA);
        io("bindCancelBtn", bindCancelBtn);
        io("bindUpBtn", bindUpBtn);
        io("bindDownBtn", bindDownBtn);
    }

private:
    bool WalkList(std::string_view key, PressEvent type);
    void SelectOption(int dir);  // -1 for the one above, 1 for the one below.
    void KeepInViewPort();
    Engine::Ref<Engine::SceneObject> OptionObject(int index) const;
    void Close();

    int selectedIdx_ = 0;  // The option that is highlighted.
    Stopwatch sinceMove_;
};

}  // namespace BKPublic::UI
