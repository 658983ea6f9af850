/*
 * Times opening a level and clicking a cell against drawing a full board, and listing 2,000 levels
 * against a bare walk through their folder. Each timed action on the board ends with a step of the
 * stage, so that frame counts as part of its cost. The two parts build a stage each and meet only
 * in the manager's static state.
 */
#include "benchmarks/ratio.h"
#include "editor/panels/cells/terrain_setting_manager.h"
#include "tests/support/editor_stage.h"

using namespace LevelEditor;
using Manager = LevelEditorDataManager;

namespace {

// Level 9 of the sample has a full board of 9 x 10 cells.
void Levels() {
    EditorStage stage;
    auto open = [&] {
        Manager::TypeConfig(LevelType::NormalLevel).allLevelConfigs.clear();
        Manager::currentLevel = nullptr;
        stage.Board().TryLoadLevelAndSetValue(LevelType::NormalLevel, 9, "");
        stage.Step();
    };
    auto drawBoard = [&] {
        stage.Board().RefreshTerrain();
        stage.Step();
    };
    // Ratio runs the known side first, so a level must be open before drawBoard has its first
    // turn.
    open();
    Bench::Ratio("opening a level from its file", "drawing a full board", 1.5, open, drawBoard);

    TerrainSettingManager::instance->Show();
    int clicks = 0;
    auto click = [&] {
        // The columns go 1, 2 and so on to 8, then 0, so no click hits the same cell as the one
        // before.
        stage.Board().PressCell({++clicks % 9, 4});
        stage.Step();
    };
    Bench::Ratio("a click until the panel shows it", "drawing a full board", 0.3, click, drawBoard);
}

void Folders() {
    EditorStage stage;
    const std::string folder = Manager::TypeConfig(LevelType::NormalLevel).jsonFullPath;
    for (int id = 1; id <= 2000; ++id)
        Engine::ReplaceFile(folder + "level_" + std::to_string(id) + ".json", "{}");
    Bench::Ratio(
        "listing 2,000 levels", "a plain walk through their folder", 5,
        [] { Manager::LoadAllLevelId(LevelType::NormalLevel); },
        [&] {
            std::size_t letters = 0;
            for (const auto& file : std::filesystem::directory_iterator(folder))
                letters += file.path().native().size();
            if (letters == 0) std::puts("the folder is empty");
        });
}

}  // namespace

int main() {
    Levels();
    Folders();
}
