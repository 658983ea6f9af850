#include "editor/panels/level/level_base_setting_manager.h"

namespace LevelEditor {

void LevelBaseSettingManager::Refresh() {}

}  // namespace LevelEditor
