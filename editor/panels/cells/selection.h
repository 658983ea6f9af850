#pragma once

#include "editor/panels/board/level_editor_manager.h"

// What the panels ask of the cells that are selected.
namespace LevelEditor {

using Selection = LevelEditorManager::Selection;

// The board's own list.
inline Selection& SelectedCells() { return LevelEditorManager::instance->GetSelectedTerrainItems(); }

std::vector<Coord> CoordsOf(const Selection& cells);

// Puts them in order, row by row from the lower left. Tells their columns and rows when they are a whole
// rectangle.
std::optional<SizeConfig> SortIntoRows(Selection& cells);

// Those of a level's big blocks, covers or bosses that lie on any of the cells.
template <class T>
Records<T> RecordsOn(const Selection& cells, const Records<T>& records) {
    Records<T> found;
    for (const auto& cell : cells)
        for (const auto& record : records)
            if (std::ranges::count(record->coords, cell->coord) && !std::ranges::count(found, record))
                found.push_back(record);
    return found;
}

// Each goes as a whole, also from cells that aren't selected.
template <class T>
void RemoveOn(const Selection& cells, Records<T>& records) {
    for (const auto& record : RecordsOn(cells, records)) std::erase(records, record);
}

}  // namespace LevelEditor
