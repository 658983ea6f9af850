/*
 * Puts separators on one side of the selected cells or takes them from there. An edge is named by
 * the two cells beside it, and adding, removing and testing all build or compare that pair. Add()
 * only opens a choice of kinds; the level changes when the designer has chosen, and then the board
 * redraws its separators.
 */
#include "editor/panels/cells/separator_setting.h"

#include "editor/panels/cells/terrain_setting_manager.h"
#include "editor/panels/shared/type_select_manager.h"

namespace LevelEditor {

using Manager = LevelEditorDataManager;

namespace {

// The lower or left cell always comes first, so both neighbours name their edge alike: the top of
// (2,4) and the bottom of (2,5) are both (2,4)(2,5). The search compares pairs in order and relies
// on this.
std::array<Coord, 2> CellsBesideEdge(Coord cell, Side side) {
    switch (side) {
        case Side::Top:
            return {cell, cell + Coord{0, 1}};
        case Side::Bottom:
            return {cell - Coord{0, 1}, cell};
        case Side::Right:
            return {cell, cell + Coord{1, 0}};
        default:
            return {cell - Coord{1, 0}, cell};
    }
}

auto FindSeparator(const std::array<Coord, 2>& adjoinCoord) {
    return std::ranges::find(Manager::currentLevel->separators, adjoinCoord, &SeparatorConfig::adjoinCoord);
}

}  // namespace

void SeparatorSetting::OnCreated() {
    struct Edge {
        std::string name;
        int rotation;
        Side side;
    };
    for (const auto& [name, rotation, side] :
         {Edge{"Up", 0, Side::Top}, Edge{"Down", 0, Side::Bottom}, Edge{"Left", 90, Side::Left},
          Edge{"Right", 90, Side::Right}}) {
        // Captured by value, since the handlers outlive the loop and its list of edges.
        Owner().Need<Engine::Button>("Add" + name).onClick.Add([this, rotation, side] {
            Add(rotation, side);
        });
        Owner().Need<Engine::Button>("Remove" + name).onClick.Add([this, side] { Remove(side); });
    }
}

bool SeparatorSetting::ExistSeparator(const std::array<Coord, 2>& adjoinCoord) {
    return FindSeparator(adjoinCoord) != Manager::currentLevel->separators.end();
}

void SeparatorSetting::Add(int rotation, Side side) {
    if (TerrainSettingManager::instance->SelectedTerrainItems().empty()) return;
    TypeDic kinds;
    for (const auto& kind : Manager::separatorObjectConfigs)
        if (kind.rotation == rotation) kinds.Add(std::to_string(kind.id), kind.display_name);
    TypeSelectManager::instance->Show(kinds, [rotation, side](const std::string& key) {
        const auto& kind = *Manager::GetSeparatorObjectConfigById(Engine::ParseNumber<int>(key).value());
        for (const auto& cell : TerrainSettingManager::instance->SelectedTerrainItems()) {
            const auto edge = CellsBesideEdge(cell->coord, side);
            // An edge keeps the separator it has, of whatever kind, so no edge gets two.
            if (ExistSeparator(edge)) continue;
            auto& separator =
                *Manager::currentLevel->separators.emplace_back(std::make_shared<SeparatorConfig>());
            separator.id = kind.id;
            separator.type = kind.type;
            separator.adjoinCoord = edge;
            separator.rotation = rotation;
        }
        LevelEditorManager::instance->RefreshSeparator();
    });
}

void SeparatorSetting::Remove(Side side) {
    auto& separators = Manager::currentLevel->separators;
    // Edges without a separator are passed over. The end is asked for anew each time because
    // erasing moves it.
    for (const auto& cell : TerrainSettingManager::instance->SelectedTerrainItems())
        if (auto found = FindSeparator(CellsBesideEdge(cell->coord, side)); found != separators.end())
            separators.erase(found);
    LevelEditorManager::instance->RefreshSeparator();
}

}  // namespace LevelEditor
