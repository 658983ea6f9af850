/*
 * Registers the level panel and its goal row as component classes.
 */
#include "editor/panels/level/level_base_setting_manager.h"

namespace LevelEditor {

void RegisterLevel() { Engine::ComponentClass::Register<LevelBaseSettingManager, LevelTargetItem>(); }

}  // namespace LevelEditor
