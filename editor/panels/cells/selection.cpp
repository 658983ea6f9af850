/*
 * Lists the coordinates of selected cells and tests whether the cells fill a rectangle without
 * gaps.
 */
#include "editor/panels/cells/selection.h"

namespace LevelEditor {

std::vector<Coord> CoordsOf(const Selection& cells) {
    std::vector<Coord> coords;
    for (const auto& cell : cells) coords.push_back(cell->coord);
    return coords;
}

std::optional<SizeConfig> SortIntoRows(Selection& cells) {
    if (cells.empty()) return std::nullopt;
    std::ranges::sort(cells, {}, [](const auto& cell) { return std::pair(cell->coord.y, cell->coord.x); });
    const Coord first = cells.front()->coord;
    const Coord size = cells.back()->coord - first + Coord{1, 1};
    // Sorted, (1,1), (2,1), (2,2) span 2x2, but the third should be (1,2), so they fail. The width
    // is tested first, as it is the divisor.
    for (int i = 0; i < std::ssize(cells); ++i)
        if (size.x < 1 || cells[static_cast<std::size_t>(i)]->coord != first + Coord{i % size.x, i / size.x})
            return std::nullopt;
    return SizeConfig{size.x, size.y};
}

}  // namespace LevelEditor
