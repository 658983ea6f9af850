#include "editor/panels/cells/boss_setting.h"

namespace LevelEditor {

void BossSetting::Refresh() {}

}  // namespace LevelEditor
