#pragma once

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "kit/ui/tabs/tab_group.h"

namespace BKPublic::UI {

// A menu with a title and tabs, of which it logs the chosen one.
class TabSettingMenu : public Engine::Component {
public:
    void SetTabGroupChk(int index, bool isOn) {
        if (tabGroup_) tabGroup_->SetChk(index, isOn);
    }
    void SelectToggleTab(int index, bool on) {
        std::string title = textTitle_ ? textTitle_->Text() : "";
        if (on) Engine::Log::Info(Engine::Format("现在选择了{0}的一个ToggleTab，位置为:{1}", title, index));
    }

    void OnStart() override {
        if (!tabGroup_) return;
        tabGroup_->Init({this, &TabSettingMenu::SelectToggleTab});
        SetTabGroupChk(0, true);
    }
    void Fields(auto& io) {
        io("textTitle", textTitle_);
        io("tabGroup", tabGroup_);
    }

private:
    Engine::Ref<Engine::Label> textTitle_;
    Engine::Ref<TabGroup> tabGroup_;
};

}  // namespace BKPublic::UI
