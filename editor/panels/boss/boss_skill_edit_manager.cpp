/*
 * Lists the level's boss skills, adds blank ones and removes them, showing the whole list again
 * after each change to skillLib.
 */
#include "editor/panels/boss/boss_skill_edit_manager.h"

#include "editor/panels/shared/new_id.h"

namespace LevelEditor {

void BossSkillEditManager::Show() {
    ToFront();
    m_LevelConfig = LevelEditorDataManager::currentLevel;
    // Without a level the panel still comes to the front, but its rows aren't touched.
    if (m_LevelConfig) Refresh();
}

void BossSkillEditManager::Refresh() {
    view->m_SkillObjectList.Show(m_LevelConfig->bossInfoConfig->skillLib,
                                 [](BossSkillObjectItem& row, const auto& skill) { row.Init(skill); });
}

void BossSkillEditManager::OnBttnAddSkillClick() {
    auto& skills = m_LevelConfig->bossInfoConfig->skillLib;
    auto skill = std::make_shared<BossSkillConfig>();
    skill->id = NewIdFor(skills);
    skills.push_back(skill);
    Refresh();
}

void BossSkillEditManager::OnRemoveBossSkillObject(const BossSkillObjectItem& row) {
    // Compares pointers, so just this row's skill goes.
    std::erase(m_LevelConfig->bossInfoConfig->skillLib, row.skillConfig());
    Refresh();
}

}  // namespace LevelEditor
