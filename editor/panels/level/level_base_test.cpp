/*
 * Drives the level panel as a designer would, by typing, picking, clicking and dragging, then
 * checks the level, the board and the list of changes that Save returns. Save compares with the
 * state saved last, so a list that names just the edited fields also proves that merely showing a
 * level altered nothing else. Each test opens its levels on a stage of its own.
 */
#include "editor/panels/boss/boss_skill_edit_manager.h"
#include "engine/ui/slider.h"
#include "tests/support/editor_stage.h"

using testing::ElementsAre;
using testing::StartsWith;

namespace {

const std::string panel = "Panels/LevelBaseSettingManager/";
const std::string firstGoal = panel + "Targets/Viewport/Content/LevelTargetItem 0/";

}  // namespace

TEST(LevelBaseSetting, WritesEachFieldOfTheLevel) {
    EditorStage stage;
    stage.Open("2");
    stage.Pick(panel + "Limitation", "时间");
    stage.Type(panel + "LimitationCount", "-7");
    stage.Choose(panel + "Difficulty", "困难");
    stage.Pick(panel + "Background", "海滩");
    stage.Type(panel + "ChargeCoe", "0.35");
    stage.Type(panel + "WeightML", "-5");
    stage.Type(panel + "WeightTW", "40");
    // None of the four fields takes a word, so each has to keep the number typed before.
    for (const char* field : {"LimitationCount", "ChargeCoe", "WeightML", "WeightTW"})
        stage.Type(panel + field, "some");
    // Readable as a float but not finite, so the charge stays at 0.35.
    stage.Type(panel + "ChargeCoe", "infinity");
    auto shown = [](const std::string& field) {
        return EditorStage::Part(panel + field).Need<Engine::InputField>("").Text();
    };
    // The fields show what the level holds and not what was typed last.
    EXPECT_EQ(shown("ChargeCoe"), "0.35");
    EXPECT_EQ(shown("WeightML"), "0");
    // The weight of -5 was raised to 0, while the limit count has no lower bound and keeps its -7.
    EXPECT_THAT(stage.Save(),
                ElementsAre("wtML: 100 -> 0", "wtTW: 100 -> 40", "limit: 1 -> 2", "limitCount: 20 -> -7",
                            "difficulty: 1 -> 3", "chargeCoe: 1.0 -> 0.35", "bg: \"garden\" -> \"beach\""));
}

TEST(LevelBaseSetting, KeepsWhatTheCataloguesLack) {
    EditorStage stage;
    stage.Open("2");
    auto& level = stage.Level();
    level.limit = 7;
    level.bg = "moon";
    level.targets[0]->id = 99;
    level.targets[0]->display_name = "火箭";
    // Saved now, so that the second Save compares with these values. Opening another level in
    // between makes the panel fill itself anew.
    stage.Save();
    stage.Open("3");
    stage.Open("2");
    EXPECT_EQ(stage.TextOf(panel + "Limitation/Label"), "7");
    EXPECT_EQ(stage.TextOf(panel + "Background/Label"), "moon");
    EXPECT_EQ(stage.TextOf(firstGoal + "Object/Label"), "火箭");
    stage.Pick(panel + "Limitation", "步数");  // The first one.
    // No line for the background or the goal is expected, so showing them must have left both as
    // they were.
    EXPECT_THAT(stage.Save(), ElementsAre("limit: 7 -> 1"));
}

TEST(LevelBaseSetting, ResizesTheBoardWhenTheMouseLetsGo) {
    EditorStage stage;
    stage.Open("2");
    // The middle of the slider stands for 7 rows, as the end of the drag confirms.
    const auto middle = TestScreen::CenterOf(stage.Part(panel + "Rows"));
    auto& pointer = stage.input.pointer;
    pointer.MoveTo(middle);
    stage.Step();
    pointer.Press();
    stage.Step();
    pointer.MoveTo(middle - Engine::Vector2{80, 0});
    stage.Step(2);
    // The number beside the slider follows the drag at once, while the board keeps its 56 cells, 8
    // rows of 7, as long as the button is down.
    EXPECT_EQ(stage.TextOf(panel + "RowsCount"), "1");
    EXPECT_EQ(stage.Board().TerrainItems().Count(), 56u);
    // Back to the middle before letting go. Only the final size may count, not the single row
    // passed on the way.
    pointer.MoveTo(middle);
    stage.Step();
    pointer.Release();
    stage.Step(2);
    // 7 rows of 7 cells are left.
    EXPECT_EQ(stage.Board().TerrainItems().Count(), 49u);
    EXPECT_EQ(stage.Level().h, 7);

    stage.Open("10");  // A boss stands on its upper rows.
    pointer.MoveTo(middle);
    stage.Step();
    pointer.Press();
    stage.Step();
    pointer.Release();
    stage.Step(2);
    EXPECT_EQ(stage.Level().h, 7);
    // The level lost the rows on which the boss stood, and the boss went with them.
    EXPECT_EQ(stage.Part("LevelEditorManager/Board/Layers/Bosses").ChildCount(), 0u);

    stage.Level().h = 15;  // More than the slider offers.
    stage.Board().Refresh();
    stage.Step(2);
    // The slider's upper limit gave way to the level, and not the other way round.
    EXPECT_EQ(stage.Level().h, 15);
    EXPECT_EQ(stage.TextOf(panel + "RowsCount"), "15");
    stage.Open("3");
    // The limit widened to 15 for one level must not stay for the next.
    EXPECT_EQ(stage.Part(panel + "Rows").Need<Engine::Slider>("").Most(), 12);
}

TEST(LevelBaseSetting, EditsGoals) {
    EditorStage stage;
    stage.Open("4");
    // The new goal starts with object 1 and a count of 1, which the steps below replace.
    stage.Click(panel + "AddTarget");
    const std::string added = panel + "Targets/Viewport/Content/LevelTargetItem 1/";
    stage.Pick(added + "Object", "蓝猫");
    stage.Type(added + "Count", "30");
    stage.Click(added + "NoGenerate");
    // Picking another object has to replace its id, tags, resource and display name together, as
    // the added goal shows.
    EXPECT_THAT(stage.Save(),
                ElementsAre(R"(targets[1]: -> {"id":2,"type":1,"type_name":"收集","tags":{"type":"simple",)"
                            R"("color":"blue"},"resource":"tex_chip_simple_color_blue",)"
                            R"("display_name":"蓝猫","count":30,"arriveNoGenerate":true})"));
    // With the first goal gone, the added one moves up to place 0, which its count of 30 tells.
    stage.Click(firstGoal + "Delete");
    ASSERT_EQ(stage.Level().targets.size(), 1u);
    EXPECT_EQ(stage.Level().targets[0]->count, 30);
}

TEST(LevelBaseSetting, CountsWhatIsToBeCleanedUntilTheDesignerWantsLess) {
    EditorStage stage;
    stage.Open("3");
    auto count = [&] { return stage.Part(firstGoal + "Count").Need<Engine::InputField>("").Text(); };
    auto flip = [&](LevelEditor::Coord cell) {
        stage.ClickCell(cell);
        stage.PressKey(Engine::Key::F2);
    };
    EXPECT_EQ(count(), "7");
    // The goal's count equals that of the board, so it follows from 7 to 6.
    flip({1, 1});
    EXPECT_EQ(count(), "6");
    // A typed 3 differs from the 6 on the board, which ends the following.
    stage.Type(firstGoal + "Count", "3");
    flip({2, 1});
    EXPECT_EQ(count(), "3");
    stage.Open("2");
    stage.Open("3");
    // After reopening, 3 still differs from the board's count, so the row again leaves it alone.
    EXPECT_EQ(count(), "3");
    stage.Type(firstGoal + "Count", "many");
    EXPECT_EQ(count(), "3");
    // Another object starts a new count, which replaces the typed 3. The board holds none of this
    // one.
    stage.Pick(firstGoal + "Object", "地毯");
    EXPECT_EQ(count(), "0");
}

TEST(LevelBaseSetting, LosesNothingToAClickOnASlider) {
    EditorStage stage;
    stage.Open("3");
    stage.Type(firstGoal + "Count", "3");
    const auto& columns = stage.Part(panel + "Columns").Need<Engine::LayoutRect>("");
    // Clicks at a share of the slider's width, where 0 is its left end and 1 its right end.
    auto click = [&](float share) {
        const auto corners = columns.Corners();
        const float left = corners[0].x, right = corners[2].x;
        stage.ClickAt({left + (right - left) * share, TestScreen::CenterOf(columns.Owner()).y});
    };
    // Near the left end the level shrinks to one column. Growing it again must bring back what the
    // other columns held.
    click(0.01f);
    EXPECT_EQ(stage.Level().w, 1);
    click(0.99f);
    EXPECT_EQ(stage.Level().w, 12);
    // Had the cells of the hidden columns been lost, Save would list them too. The typed count of
    // 3 also outlives both changes of size.
    EXPECT_THAT(stage.Save(), ElementsAre("w: 7 -> 12", "targets[0].count: 7 -> 3"));
}

TEST(LevelBaseSetting, EmptiesTheBossesOfALevelThatHasNoneAnyMore) {
    EditorStage stage;
    stage.Open("10");
    stage.Look("boss level");
    stage.Click(panel + "BossButtons/EditSkill");
    EXPECT_TRUE(
        stage.Part("Panels/BossSkillEditManager").Need<LevelEditor::BossSkillEditManager>("").InFront());
    stage.Click("LevelEditorManager/ShowBaseSettingPanel");
    stage.Click(panel + "Boss");
    EXPECT_FALSE(stage.Part(panel + "BossButtons").ActiveSelf());
    EXPECT_EQ(stage.Part("LevelEditorManager/Board/Layers/Bosses").ChildCount(), 0u);
    // Switching off empties the saved lists as well as the flag: one placed boss, two skills and
    // one boss of the library.
    EXPECT_THAT(
        stage.Save(),
        ElementsAre("bossInfoConfig.hasBoss: true -> false", StartsWith("bossInfoConfig.bossList[0]"),
                    StartsWith("bossInfoConfig.skillLib[0]"), StartsWith("bossInfoConfig.skillLib[1]"),
                    StartsWith("bossInfoConfig.bossLib[0]")));
    stage.Click(panel + "Boss");
    // The boss returns although the level was saved without it, so the editor must have kept it
    // aside.
    EXPECT_EQ(stage.Part("LevelEditorManager/Board/Layers/Bosses").ChildCount(), 1u);
    // The same five entries differ again, this time from the emptied level saved just before.
    EXPECT_EQ(stage.Save().size(), 5u);
}
