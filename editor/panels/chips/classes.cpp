/*
 * Registers the popup, the panel and their row types with the engine in one call, so a further
 * component for these panels belongs in this list too.
 */
#include "editor/panels/chips/chip_object_lib_manager.h"
#include "editor/panels/chips/generate_lib_setting_manager.h"

namespace LevelEditor {

void RegisterChips() {
    Engine::ComponentClass::Register<ChipObjectLibManager, ChipObjectItem, GenerateLibSettingManager,
                                     InitGenerateLibItem, GenerateLibItem, GenerateLibOjbectItem,
                                     SpecialGenerateLibItem, SpecialGenerateLibOjbectItem>();
}

}  // namespace LevelEditor
