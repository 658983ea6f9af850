#pragma once

#include "editor/panels/cells/selection.h"
#include "editor/panels/shared/property_list.h"
#include "editor/panels/shared/row_list.h"
#include "editor/panels/shared/type_item.h"

namespace LevelEditor {

// The blocks or the surfaces of the selected cells, with the properties of the one that is open. It lists
// those of the cell that has the fewest; what the designer does to the second stone happens to the second
// stone of every selected cell, or to the last where there are fewer. Blocks that lie over several cells
// stand before the others.
class CellPartList {
public:
    struct Kind {
        const char* catalogue;
        Records<CustomDataConfig> PlatformConfig::* records;
        void (TerrainItem::*draw)();
    };
    static constexpr Kind blocks{LevelEditorDataManager::BLOCK_INFO_CONFIG, &PlatformConfig::uppers,
                                 &TerrainItem::OnBlockUpdate};
    static constexpr Kind surfaces{LevelEditorDataManager::SURFACE_INFO_CONFIG, &PlatformConfig::lowers,
                                   &TerrainItem::OnSurfaceUpdate};

    CellPartList(const Engine::SceneObject& section, const Kind& kind);

    void Refresh();                      // Only shows; nothing is open then.
    void Add(const UIInfoConfig& info);  // One to each cell.
    void Clear();

private:
    Records<BigBlockConfig> BigBlocks() const;
    Records<CustomDataConfig> FewestParts() const;
    void ChangeCells(auto change);
    void ChangeSame(const TypeItem& row, auto change);

    void Open(TypeItem& row);
    void OnTypeChanged(TypeItem& row, const UIInfoConfig& type);
    void OnRemove(TypeItem& row);
    void OnPropertyUpdate(PropertyItem& property);

    Kind kind_;
    RowList<TypeItem> rows_;
    PropertyList properties_;
    Engine::Ref<TypeItem> open_;
};

}  // namespace LevelEditor
