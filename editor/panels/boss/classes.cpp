/*
 * Registers the boss popup, the skill panel and their row types as engine components in one call.
 */
#include "editor/panels/boss/boss_lib_manager.h"
#include "editor/panels/boss/boss_skill_edit_manager.h"

namespace LevelEditor {

void RegisterBoss() {
    Engine::ComponentClass::Register<BossLibManager, BossLibObjectItem, BossSkillEventObjectItem,
                                     BossSkillEditManager, BossSkillObjectItem>();
}

}  // namespace LevelEditor
