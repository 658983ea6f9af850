/*
 * Drives the whole editor through a stage that clicks, types and steps frames, then compares the
 * board, the tips and the level files with what a designer should find. The cases cover painting
 * and saving, the question about unsaved work, the order of input within a frame, and the way past
 * missing or broken files. Each test sets up its own stage, and the steps within a test build on
 * each other.
 */
#include "tests/support/editor_stage.h"

using namespace LevelEditor;
using Engine::Key;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

std::vector<Coord> SelectedCells() {
    std::vector<Coord> cells;
    for (const auto& cell : EditorStage::Board().GetSelectedTerrainItems()) cells.push_back(cell->coord);
    return cells;
}

}  // namespace

TEST(LevelEditor, PaintsSavesAndReopensALevel) {
    EditorStage stage;
    EXPECT_EQ(stage.TextOf("LevelEditorManager/TotalLevelCount"), "总:10+3");
    stage.Open("3_B");
    // Opening and drawing alone must not change the level; otherwise the changes expected below
    // would be mixed with others.
    EXPECT_THAT(stage.Save(), IsEmpty());

    stage.Click("LevelEditorManager/ShowTerrainSettingPanel");
    stage.SelectCells({{1, 1}, {2, 1}});
    stage.Choose("Panels/TerrainSettingManager/Content/ChipSelect", "红猫");
    stage.ClickCell({3, 7});
    stage.Click("Panels/TerrainSettingManager/Active");
    stage.Look("painted");
    const auto changes = stage.Save();
    // The first two entries are the painted cells. The third is the record of {3, 7}, which goes
    // when the cell is switched off: RefreshTerrain activates each cell that has a record, and the
    // reopened board finds this one inactive.
    EXPECT_THAT(changes, ElementsAre("gts[7].p.chip: 0 -> 101", "gts[15].p.chip: 0 -> 101",
                                     testing::StartsWith("gts[29]: {\"c\":{\"x\":3,\"y\":7}")));

    stage.Enter();
    EXPECT_EQ(stage.Level().bt, "B");
    EXPECT_EQ(stage.Board().GetTerrainItemByCoord({1, 1})->chipId(), 101);
    EXPECT_FALSE(stage.Board().GetTerrainItemByCoord({3, 7})->isActive());
    EXPECT_THAT(LevelEditorDataManager::EditedLevels(), IsEmpty());
}

TEST(LevelEditor, AsksBeforeEditsAreLost) {
    EditorStage stage;
    auto paint = [&](Coord cell) {
        stage.ClickCell(cell);
        stage.PressKey(Key::F2);
    };
    auto closeWindow = [&] {
        Engine::Application::Close();
        stage.Step();
    };
    paint({1, 1});
    stage.Open("3_B");
    paint({1, 1});
    closeWindow();
    stage.Look("question");
    // 3_B is on the board, yet level 1 is listed as well: edits outlive the change to another
    // level.
    EXPECT_EQ(stage.TextOf("Popups/UnsavedQuestion/Levels"), "普通关卡 1、普通关卡 3_B");
    stage.Click("Popups/UnsavedQuestion/Close");
    EXPECT_FALSE(Engine::Application::QuitWanted());

    // RunLevel asks the same question. Saving lets the run go on, which gets as far as the hook
    // and tells that the scripts lack it.
    stage.Click("LevelEditorManager/RunLevel");
    stage.Click("Popups/UnsavedQuestion/Save");
    EXPECT_THAT(LevelEditorDataManager::EditedLevels(), IsEmpty());
    EXPECT_EQ(stage.Tip(), "脚本里没有 SceneMgr.ChangeScene");
    stage.Click("Popups/TipsManager/Close");

    paint({1, 1});
    stage.screen.world.LoadScene("Match");  // A test run.
    stage.Step(2);
    // The window closes while another scene is loaded. OnStart brings the question up once the
    // editor is back, and it names only 3_B, which was edited again after both levels had been
    // saved.
    closeWindow();
    stage.Step(2);
    EXPECT_EQ(stage.TextOf("Popups/UnsavedQuestion/Levels"), "普通关卡 3_B");
    EXPECT_FALSE(Engine::Application::QuitWanted());
    stage.Click("Popups/UnsavedQuestion/GoOn");
    EXPECT_TRUE(Engine::Application::QuitWanted());
}

TEST(LevelEditor, KeepsUnsavedWorkOverATestRun) {
    EditorStage stage;
    stage.Open("3_B");
    stage.ClickCell({1, 1});
    stage.PressKey(Key::F2);
    // The second click falls within half a second of the first, so level 11 is made and no level
    // 12.
    for (int click = 0; click < 2; ++click) stage.Click("LevelEditorManager/NewLevel");  // One level.
    stage.ClickCell({2, 2});
    stage.PressKey(Key::F2);
    stage.Click("LevelEditorManager/RunLevel");
    stage.Click("Popups/UnsavedQuestion/GoOn");
    // A new level has no file until it is saved, so WriteLua returns false and the run ends with
    // this tip.
    EXPECT_EQ(stage.Tip(), "这个关卡还没有文件，保存以后才能试玩");

    stage.Enter();
    EXPECT_EQ(stage.Level().id, 11);
    EXPECT_FALSE(stage.Board().GetTerrainItemByCoord({2, 2})->isActive());
    stage.Open("3_B");
    EXPECT_FALSE(stage.Board().GetTerrainItemByCoord({1, 1})->isActive());
    EXPECT_EQ(LevelEditorDataManager::EditedLevels().size(), 2u);

    stage.screen.world.time.scale = 0;  // The game was paused when the test run ended.
    // Save waits in real time. In scaled time its wait would not end here, and the Processing tip
    // would stay open.
    EXPECT_THAT(stage.Save(), testing::Not(IsEmpty()));
    EXPECT_EQ(stage.Tip(), "");
}

TEST(LevelEditor, PutsALevelOverSomebodyElsesOnlyWhenTheDesignerKnows) {
    EditorStage stage;
    stage.Open("2");
    const auto theirs = *Engine::ReadFile(stage.FileOfLevel()) + '\n';
    Engine::ReplaceFile(stage.FileOfLevel(), theirs);
    stage.Level().limitCount += 5;
    // Only the first click gets through. m_Saving holds back the second, and the third too,
    // because it stays set while the tip about the failure is open. Another save that got through
    // could put the level over the changed file.
    for (int click = 0; click < 2; ++click) stage.Click("LevelEditorManager/SaveLevel");
    stage.Step(10);
    stage.Click("LevelEditorManager/SaveLevel");
    stage.Step(10);
    EXPECT_THAT(stage.Tip(), testing::HasSubstr("被别人改过"));
    EXPECT_EQ(Engine::ReadFile(stage.FileOfLevel()), theirs);
    stage.Click("Popups/TipsManager/Close");

    const Engine::Path file = stage.FileOfLevel();
    // Going to another level clears toldOf, so the warning about level 2 no longer counts.
    stage.Open("3");
    // The first round warns again, leaves the file alone and keeps the window open. The second
    // finds the warning given, writes level 2 and lets the program quit.
    for (bool knows : {false, true}) {  // At the end of the day he has forgotten it.
        Engine::Application::Close();
        stage.Step();
        stage.Click("Popups/UnsavedQuestion/Save");
        EXPECT_EQ(Engine::ReadFile(file) != theirs, knows);
        EXPECT_EQ(Engine::Application::QuitWanted(), knows);
        if (!knows) stage.Click("Popups/TipsManager/Close");
    }
}

TEST(LevelEditor, ShowsThePanelOfATabAboveEverything) {
    EditorStage stage;
    stage.Open("10");
    stage.Click("Panels/LevelBaseSettingManager/BossButtons/EditBoss");
    EXPECT_TRUE(stage.Board().isBlockInput());
    stage.Click("LevelEditorManager/ShowTerrainSettingPanel");
    EXPECT_FALSE(stage.Board().isBlockInput());
}

TEST(LevelEditor, SelectsCellsByMouseAndKeys) {
    EditorStage stage;
    const Coord a{1, 1}, b{2, 1}, c{3, 1};
    stage.SelectCells({a, b});
    EXPECT_THAT(SelectedCells(), ElementsAre(a, b));
    stage.AddCell(a);
    EXPECT_THAT(SelectedCells(), ElementsAre(b));
    // The press on a selects it alone. Then b and c are added, and on the way back b and a are
    // taken out.
    stage.DragOver({a, b, c, b, a});
    EXPECT_THAT(SelectedCells(), ElementsAre(c));
    stage.DragOver({a, {5, 1}});  // In one go.
    EXPECT_THAT(SelectedCells(), ElementsAre(a, b, c, Coord{4, 1}, Coord{5, 1}));
    stage.ClickCell(c);
    stage.PressKey(Key::F2);
    EXPECT_FALSE(stage.Board().GetTerrainItemByCoord(c)->isActive());
    stage.PressKey(Key::A, Key::Control);
    EXPECT_EQ(SelectedCells().size(), 35u);
}

TEST(LevelEditor, FollowsMouseAndKeysInTheirOrderInALongFrame) {
    EditorStage stage;
    const Coord a{1, 1}, b{2, 1}, c{3, 1};
    auto& pointer = stage.input.pointer;
    auto& keyboard = stage.input.keyboard;
    auto click = [&](Coord cell) {
        pointer.MoveTo(TestScreen::CenterOf(stage.Board().GetTerrainItemByCoord(cell)->Owner()));
        pointer.Press();
        pointer.Release();
    };
    // All input below falls into one frame. F2 has to reach a before b is clicked, and its repeat
    // must not flip a back. Control counts at the moment of the click on c; read at the frame's
    // end it would be up already, and c would replace b.
    click(a);
    keyboard.Press(Key::F2);
    keyboard.Press(Key::F2);  // It is still held.
    keyboard.Release(Key::F2);
    click(b);
    keyboard.Press(Key::Control);
    click(c);
    keyboard.Release(Key::Control);
    stage.Step(2);
    EXPECT_FALSE(stage.Board().GetTerrainItemByCoord(a)->isActive());
    EXPECT_TRUE(stage.Board().GetTerrainItemByCoord(b)->isActive());
    EXPECT_THAT(SelectedCells(), ElementsAre(b, c));
}

TEST(LevelEditor, KeepsOneRecordOfACellThatAFileHasTwice) {
    EditorStage stage;
    auto& cells = stage.Level().gts;
    const auto count = cells.size();
    cells.push_back(std::make_shared<GroundTerrainConfig>(*cells[3]));
    const auto last = cells.back();
    stage.Board().Refresh();
    EXPECT_EQ(cells.size(), count);
    EXPECT_EQ(stage.Board().GetTerrainItemByCoord(last->c)->config(), last);
}

TEST(LevelEditor, GoesFromLevelToLevel) {
    EditorStage stage;
    auto shown = [&] {
        return stage.Part("LevelEditorManager/LevelIndexInput").Need<Engine::InputField>("").Text();
    };
    struct Way {
        const char *from, *button, *to;
    };
    // The branches of a level come between it and the next number, and both ends hold: 1 has
    // nothing before it, 10 nothing behind.
    for (auto [from, button, to] :
         {Way{"3", "NextLevel", "3_B"}, Way{"3_C", "NextLevel", "4"}, Way{"4", "PrevLevel", "3_C"},
          Way{"5_B", "PrevLevel", "5"}, Way{"1", "PrevLevel", "1"}, Way{"2", "LastLevel", "10"},
          Way{"10", "NextLevel", "10"}, Way{"7", "FirstLevel", "1"}}) {
        stage.Open(from);
        stage.Click(std::string("LevelEditorManager/") + button);
        EXPECT_EQ(shown(), to) << from << ' ' << button;
    }
    stage.Open("99");
    EXPECT_EQ(shown(), "10");
    stage.Open("4_B");
    EXPECT_EQ(shown(), "10");
    EXPECT_EQ(stage.Tip(), "没有关卡 4_B");
    stage.Click("Popups/TipsManager/Close");
    // Only the type is chosen, so the number 10 is kept and then clamped to the last activity
    // level, 4.
    stage.OpenType("活动关卡");
    EXPECT_EQ(shown(), "4");
    EXPECT_EQ(stage.Level().t, LevelType::ActivityLevel);
}

TEST(LevelEditor, ReachesLevelsBehindFaultyOnes) {
    EditorStage stage;
    stage.Open("4");
    std::filesystem::remove(stage.FileOfLevel());
    stage.Open("3_C");
    stage.Enter();
    auto press = [&](const char* button) {
        stage.Click(std::string("LevelEditorManager/") + button);
        return stage.Level().id;
    };
    EXPECT_EQ(press("NextLevel"), 5);
    EXPECT_EQ(press("PrevLevel"), 3);
    EXPECT_EQ(press("LastLevel"), 10);
    EXPECT_EQ(press("NewLevel"), 10);
    EXPECT_EQ(stage.Tip(), "已有关卡 10，但缺少关卡 4");
    stage.Click("Popups/TipsManager/Close");

    stage.Open("8");
    Engine::ReplaceFile(stage.FileOfLevel(), "<<<<");
    stage.Open("7");
    stage.Enter();
    // Level 8 is known but can't be read: 7 stays on the board and 8 is kept as unreached.
    // PrevLevel then starts from 8 and comes to 7, so 6 takes a second press. NextLevel starts
    // from 8 as well and reaches 9.
    EXPECT_EQ(press("NextLevel"), 7);
    EXPECT_THAT(stage.Tip(), testing::HasSubstr("level_8.json"));
    stage.Click("Popups/TipsManager/Close");
    EXPECT_EQ(press("PrevLevel"), 7);
    EXPECT_EQ(press("PrevLevel"), 6);
    stage.Open("7");
    press("NextLevel");
    stage.Click("Popups/TipsManager/Close");
    EXPECT_EQ(press("NextLevel"), 9);

    std::filesystem::remove_all(stage.project.Path() / "Assets");  // And with none at all.
    LevelEditorDataManager::currentLevel = nullptr;
    stage.Enter();
    for (const char* button : {"FirstLevel", "PrevLevel", "NextLevel", "LastLevel", "NewLevel"}) {
        stage.Click("Popups/TipsManager/Close");
        stage.Click(std::string("LevelEditorManager/") + button);
        EXPECT_EQ(stage.Tip(), "没有可以复制的模板关卡 1");
    }
}

TEST(LevelEditor, WaitsForALevelThatCanBeRead) {
    EditorStage stage;
    Engine::ReplaceFile(stage.FileOfLevel(), "{");
    LevelEditorDataManager::currentLevel = nullptr;
    stage.Enter();
    EXPECT_THAT(stage.Tip(), testing::HasSubstr("level_1.json"));
    stage.Click("Popups/TipsManager/Close");
    // The tabs have to bear a click while no level is in hand, and SaveLevel returns without
    // starting a save.
    for (const char* button : {"ShowTerrainSettingPanel", "ShowBaseSettingPanel", "ShowBossSkillEditPanel"})
        stage.Click(std::string("LevelEditorManager/") + button);
    stage.Look("no level");
    stage.Click("LevelEditorManager/SaveLevel");
    stage.Open("2");
    EXPECT_EQ(stage.Board().TerrainItems().Count(), 56u);
}

TEST(LevelEditor, ShowsEveryLevelOfTheSampleAsItIs) {
    EditorStage stage;
    for (const auto& [type, displayName] : LevelEditorDataManager::levelTypeConfig) {
        const auto known = LevelEditorDataManager::TypeConfig(static_cast<LevelType>(type)).allLevelConfigs;
        for (const auto& [name, unread] : known) {
            auto [id, branch] = LevelBranchUtility::GetLevelIdAndBranchByFileName(name);
            stage.Board().TryLoadLevelAndSetValue(static_cast<LevelType>(type), id, branch);
            stage.Step();
            stage.Look(displayName + name);
            // The level is written out after it was drawn and must match its file exactly, so
            // drawing may neither drop nor reorder a record.
            EXPECT_EQ(stage.Level().Write(), *Engine::ReadFile(stage.FileOfLevel())) << displayName << name;
        }
    }
    EXPECT_THAT(stage.log.Texts(Engine::LogKind::Warning), IsEmpty());
}
