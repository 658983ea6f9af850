#pragma once

#include "editor/panels/boss/boss_skill_object_item.h"
#include "editor/panels/shared/panel.h"
#include "editor/panels/shared/row_list.h"

namespace LevelEditor {

// Edits the skills of the level's bosses: what they bring onto the board, and where.
class BossSkillEditManager : public Panel<BossSkillEditManager> {
public:
    void Show();
    void OnRemoveBossSkillObject(const BossSkillObjectItem& row);

    static void Operations(auto& list) {
        list("OnBttnAddSkillClick", &BossSkillEditManager::OnBttnAddSkillClick);
    }

private:
    void Refresh();
    void OnBttnAddSkillClick();

    struct Parts {
        Engine::SceneObject& panel;
        RowList<BossSkillObjectItem> m_SkillObjectList{
            panel.Need<Engine::LayoutRect>("Skills/Viewport/Content"), {{0, -120}, {0, -240}, 240}};
    };
    Engine::View<Parts> view{*this};
    std::shared_ptr<LevelConfig> m_LevelConfig;
};

}  // namespace LevelEditor
