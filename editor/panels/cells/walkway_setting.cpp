#include "editor/panels/cells/walkway_setting.h"

namespace LevelEditor {

void WalkwaySetting::Refresh() {}

}  // namespace LevelEditor
