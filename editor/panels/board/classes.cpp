/*
 * Hands the board's component classes to the engine's registry in a single call, so one list
 * covers the manager, its surface and the items.
 */
#include "editor/panels/board/board_surface.h"
#include "editor/panels/board/level_editor_manager.h"

namespace LevelEditor {

void RegisterBoard() {
    Engine::ComponentClass::Register<LevelEditorManager, BoardSurface, TerrainItem, RailwayTransportSetting,
                                     WalkwayTransportSetting, CoverItem, BigBlockItem, SeparatorItem,
                                     BossChessBoardItem, ActivityChessItem>();
}

}  // namespace LevelEditor
