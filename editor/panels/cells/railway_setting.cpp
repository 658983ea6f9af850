#include "editor/panels/cells/railway_setting.h"

namespace LevelEditor {

void RailwaySetting::Refresh() {}

}  // namespace LevelEditor
