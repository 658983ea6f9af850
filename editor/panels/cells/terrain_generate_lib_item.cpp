/*
 * Fills one row with a library's name and hands its three operations on to the
 * TerrainSettingManager by the library's id, so that the row itself never changes the cells.
 */
#include "editor/panels/cells/terrain_generate_lib_item.h"

#include "editor/panels/cells/terrain_setting_manager.h"

namespace LevelEditor {

void TerrainGenerateLibItem::Init(const std::shared_ptr<GenerateLibConfig>& config) {
    m_Config = config;
    Owner().Need<Engine::Label>("Title").SetText(config->name.value_or(""));
}

void TerrainGenerateLibItem::UpMove() { TerrainSettingManager::instance->UpMoveGenerateLib(m_Config->id); }
void TerrainGenerateLibItem::DownMove() {
    TerrainSettingManager::instance->DownMoveGenerateLib(m_Config->id);
}
void TerrainGenerateLibItem::Remove() { TerrainSettingManager::instance->RemoveGenerateLib(m_Config->id); }

}  // namespace LevelEditor
