#include "editor/panels/chips/chip_object_lib_manager.h"

namespace LevelEditor {

void ChipObjectLibManager::Show(const Selected& /*selectedCallback*/) { Open(); }
void ChipObjectLibManager::Show(int /*chipId*/) { Open(); }
void ChipObjectLibManager::Hide() { Close(); }

}  // namespace LevelEditor
