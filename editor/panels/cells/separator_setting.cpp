#include "editor/panels/cells/separator_setting.h"

namespace LevelEditor {

void SeparatorSetting::Add(int /*rotation*/, Side /*side*/) {}
void SeparatorSetting::Remove(Side /*side*/) {}

}  // namespace LevelEditor
