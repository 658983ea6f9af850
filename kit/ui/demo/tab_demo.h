/*
 * Gives a tab group three names and reacts to the choice by showing the panel at the chosen index
 * and hiding the others.
 */
#pragma once

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "kit/ui/tabs/tab_group.h"

namespace BKPublic::UI {

// Makes the tabs of a settings screen, each of which shows its panel.
class TabTest : public Engine::Component {
public:
    void OnStart() override {
        tabGroup_->InitByTabNames({"声音设置", "画面设置", "其他设置"}, {this, &TabTest::Choose}, 0);
    }
    void Fields(auto& io) {
        io("tabGroup", tabGroup_);
        io("panels", panels_);
    }

private:
    void Choose(int index, bool on) {
        // Calls for a tab that goes off are ignored, so only the one that goes on decides.
        if (!on) return;
        Engine::Log::Info(Engine::Format("现在选择了左侧栏的一个ToggleTab，位置为: {0}", index));
        // An index past the last panel hides them all.
        for (std::size_t i = 0; i < panels_.size(); ++i) panels_[i]->SetActive(static_cast<int>(i) == index);
    }

    Engine::Ref<TabGroup> tabGroup_;
    std::vector<Engine::Ref<Engine::SceneObject>> panels_;
};

}  // namespace BKPublic::UI
