#include "editor/panels/cells/terrain_setting_manager.h"

namespace LevelEditor {

void TerrainSettingManager::RefreshGenerateLib() {}
void TerrainSettingManager::RefreshBlockList() {}
void TerrainSettingManager::RefreshSurfaceList() {}
void TerrainSettingManager::UpMoveGenerateLib(int /*id*/) {}
void TerrainSettingManager::DownMoveGenerateLib(int /*id*/) {}
void TerrainSettingManager::RemoveGenerateLib(int /*id*/) {}

}  // namespace LevelEditor
