/*
 * Rebuilds the items that lie over the board's cells from the records of the current level. Each
 * refresh empties one container and clones a template for every record, so changes to a record
 * show up after the next refresh, and references to old items don't outlast it.
 */
#include "editor/panels/board/level_editor_manager.h"
#include "engine/assets/resources.h"

namespace LevelEditor {

template <class Item>
void LevelEditorManager::RefreshItems(Engine::LayoutRect& container, const auto& records) {
    while (container.Owner().ChildCount()) container.Owner().Child(0).DestroyNow();
    // The template is found by the name of the item's class, so renaming the class means renaming
    // the template too.
    const std::string name = "LevelEditor/" + std::string(Engine::TypeName<Item>());
    for (const auto& record : records)
        Engine::Resources::Load<Engine::Template>(name)
            ->Root()
            .Clone(&container.Owner())
            .Need<Item>("")
            .Init(*record);
}

void LevelEditorManager::RefreshBigBlock() {
    RefreshItems<BigBlockItem>(*view->bigBlockContainer, LevelEditorDataManager::currentLevel->bigBlocks);
}

void LevelEditorManager::RefreshCover() {
    RefreshItems<CoverItem>(*view->coverItemContainer, LevelEditorDataManager::currentLevel->covers);
    // The tips of the cells are updated after the covers are rebuilt.
    for (const auto& [coord, cell] : m_TerrainItems) cell->OnCoverTipUpdate();
}

void LevelEditorManager::RefreshSeparator() {
    RefreshItems<SeparatorItem>(*view->separatorItemContainer,
                                LevelEditorDataManager::currentLevel->separators);
}

void LevelEditorManager::RefreshBoss() {
    RefreshItems<BossChessBoardItem>(*view->bossItemContainer,
                                     LevelEditorDataManager::currentLevel->bossInfoConfig->bossList);
}

}  // namespace LevelEditor
