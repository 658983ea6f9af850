#include "editor/panels/chips/generate_lib_setting_manager.h"

namespace LevelEditor {

void GenerateLibSettingManager::Refresh(bool /*ignoreToggleEvent*/) {}
void GenerateLibSettingManager::RefreshGenerateLib() {}

}  // namespace LevelEditor
