/*
 * Registers the components of the cell panel with the engine in a single call, including its
 * track, boss and separator sections.
 */
#include "editor/panels/cells/separator_setting.h"
#include "editor/panels/cells/terrain_generate_lib_item.h"
#include "editor/panels/cells/terrain_setting_manager.h"

namespace LevelEditor {

void RegisterCells() {
    Engine::ComponentClass::Register<TerrainSettingManager, RailwaySetting, WalkwaySetting, BossSetting,
                                     SeparatorSetting, TerrainGenerateLibItem>();
}

}  // namespace LevelEditor
