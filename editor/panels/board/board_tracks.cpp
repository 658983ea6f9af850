#include "editor/panels/board/level_editor_manager.h"

namespace LevelEditor {

void LevelEditorManager::RefreshRailway() {}
void LevelEditorManager::RefreshPlatform() {}
void LevelEditorManager::RefreshTeleport() {}
void LevelEditorManager::ResetRailwayTerrain() {}

void LevelEditorManager::RefreshWalkway() {}
void LevelEditorManager::RefreshWalkwayPlatform() {}
void LevelEditorManager::RefreshWalkWayTeleport() {}
void LevelEditorManager::ResetWalkwayTerrain() {}

void LevelEditorManager::RefreshRailwayTerrain() {
    RefreshRailway();
    RefreshPlatform();
    RefreshTeleport();
}

void LevelEditorManager::RefreshWalkwayTerrain() {
    RefreshWalkway();
    RefreshWalkwayPlatform();
    RefreshWalkWayTeleport();
}

}  // namespace LevelEditor
