#include "editor/panels/boss/boss_skill_edit_manager.h"

namespace LevelEditor {

void BossSkillEditManager::Show() { ToFront(); }

}  // namespace LevelEditor
