/*
 * Fills and changes what the selected cells contain: blocks, surfaces and the libraries they
 * generate from. The adding methods collect choices and show them in a popup, and the level
 * changes only in the callback that gets the chosen key. Blocks inside cells and surfaces go on to
 * their part lists, big blocks straight into the level. Library changes all pass through
 * ChangeGenerateLibs(), which redraws each cell and then the rows.
 */
#include "editor/panels/cells/terrain_setting_manager.h"
#include "editor/panels/shared/type_select_manager.h"

namespace LevelEditor {

using Manager = LevelEditorDataManager;

// --- Blocks and surfaces ---

void TerrainSettingManager::AddBlock() {
    // Sorts the selection itself, so a big block laid afterwards gets its coordinates row by row.
    auto rectangle = SortIntoRows(SelectedTerrainItems());
    if (SelectedTerrainItems().size() < 2) rectangle.reset();
    TypeDic choices;
    for (const auto& block : Manager::blockInfos) {
        const auto [columns, rows] = block.sizeConfig;
        // Blocks of one cell fit any selection; larger ones must match it exactly, so a 2x2 block
        // isn't offered for 2x3 cells.
        if ((columns == 1 && rows == 1) || (rectangle && columns == rectangle->x && rows == rectangle->y))
            choices.Add(block.name, block.displayName);
    }
    TypeSelectManager::instance->Show(choices, {this, &TerrainSettingManager::OnAddBlockSelectedHandle});
}

// The name tells how it lies: "stone" inside each cell, "basket#1X1" over each, "windmill#2X2" over all
// together.
void TerrainSettingManager::OnAddBlockSelectedHandle(const std::string& name) {
    const UIInfoConfig& block = *Manager::GetUIInfoConfigByName(Manager::BLOCK_INFO_CONFIG, name);
    const auto parts = Engine::Split(name, "#");
    if (parts.size() == 1 && block.sizeConfig.x == 1 && block.sizeConfig.y == 1)
        return view->blocks.Add(block);
    if (parts.size() != 2) return;
    const auto coords = CoordsOf(SelectedTerrainItems());
    auto lay = [&](std::vector<Coord> cells) {
        auto& big = *Manager::currentLevel->bigBlocks.emplace_back(std::make_shared<BigBlockConfig>());
        block.Reset(big);
        big.coords = std::move(cells);
    };
    // "#1X1" makes one record for each cell, which can be removed on its own. Any other size makes
    // a single record over all cells.
    if (parts[1] == "1X1")
        for (Coord cell : coords) lay({cell});
    else
        lay(coords);
    LevelEditorManager::instance->RefreshBigBlock();
    RefreshBlockList();
}

void TerrainSettingManager::AddSurface() {
    TypeSelectManager::instance->Show(Manager::surfaceTypeDic, [this](const std::string& name) {
        view->surfaces.Add(*Manager::GetUIInfoConfigByName(Manager::SURFACE_INFO_CONFIG, name));
    });
}

// --- Generate libraries ---

void TerrainSettingManager::RefreshGenerateLib() {
    auto count = [](const auto& cell) { return cell->config()->gls.size(); };
    // Needs at least one selected cell. Where several have equally few, the first in the selection
    // gives the rows and their order.
    const auto& fewest = *std::ranges::min_element(SelectedTerrainItems(), {}, count);
    Records<GenerateLibConfig> libs;
    for (int id : fewest->config()->gls) {
        auto lib = std::ranges::find(Manager::currentLevel->gls, id, &GenerateLibConfig::id);
        // An id that the level has no library for gets no row, but stays in the cell.
        if (lib != Manager::currentLevel->gls.end()) libs.push_back(*lib);
    }
    view->generateLibs.Show(libs, [](TerrainGenerateLibItem& row, const auto& lib) { row.Init(lib); });
}

// Each cell keeps an order of its own.
void TerrainSettingManager::ChangeGenerateLibs(auto change) {
    for (const auto& cell : SelectedTerrainItems()) {
        change(cell->config()->gls);
        cell->OnGenerateLibUpdate();
    }
    RefreshGenerateLib();
}

void TerrainSettingManager::AddGenerateLib() {
    TypeDic choices;
    for (const auto& lib : Manager::currentLevel->gls)
        choices.Add(std::to_string(lib->id), lib->name.value_or(""));
    TypeSelectManager::instance->Show(choices, [this](const std::string& key) {
        const int id = Engine::ParseNumber<int>(key).value();
        ChangeGenerateLibs([id](std::vector<int>& libs) {
            // A cell has a library once at most, so cells that have it already keep their order.
            if (!std::ranges::count(libs, id)) libs.push_back(id);
        });
    });
}

void TerrainSettingManager::UpMoveGenerateLib(int id) {
    ChangeGenerateLibs([id](std::vector<int>& libs) {
        auto lib = std::ranges::find(libs, id);
        // The first one can't go higher, and a cell without the library stays as it is. From 501,
        // 502, moving 502 gives 502, 501.
        if (lib != libs.end() && lib != libs.begin()) std::iter_swap(lib, lib - 1);
    });
}

void TerrainSettingManager::DownMoveGenerateLib(int id) {
    ChangeGenerateLibs([id](std::vector<int>& libs) {
        auto lib = std::ranges::find(libs, id);
        if (lib != libs.end() && lib + 1 != libs.end()) std::iter_swap(lib, lib + 1);
    });
}

void TerrainSettingManager::RemoveGenerateLib(int id) {
    ChangeGenerateLibs([id](std::vector<int>& libs) { std::erase(libs, id); });
}

void TerrainSettingManager::ClearGenerateLib() {
    ChangeGenerateLibs([](std::vector<int>& libs) { libs.clear(); });
}

}  // namespace LevelEditor
