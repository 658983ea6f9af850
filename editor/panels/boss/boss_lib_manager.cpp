#include "editor/panels/boss/boss_lib_manager.h"

namespace LevelEditor {

void BossLibManager::Show() { Open(); }
void BossLibManager::Hide() { Close(); }

}  // namespace LevelEditor
