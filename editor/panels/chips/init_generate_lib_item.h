/*
 * Declares the row for one starting colour, which is given its colour through Init and handles its
 * own switch afterwards.
 */
#pragma once

#include "editor/level/catalogue_config.h"
#include "engine/scene/view.h"
#include "engine/ui/label.h"
#include "engine/ui/toggle.h"

namespace LevelEditor {

// Switches one of the colours that a level begins with.
class InitGenerateLibItem : public Engine::Component {
public:
    void Init(const ChipColorConfig& config);
    void OnCreated() override;

private:
    void OnToggleHandle(bool isOn);
    void ShowState();

    struct Parts {
        Engine::SceneObject& row;
        Engine::Ref<Engine::Toggle> m_toggle = row.Need("");
        Engine::Ref<Engine::Label> m_Text = row.Need("Text");
    };
    Engine::View<Parts> view{*this};
    // The row's own copy. Its id is what the switch adds to or takes from the level's list.
    ChipColorConfig m_Config;
};

}  // namespace LevelEditor
