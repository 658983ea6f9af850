/*
 * Drives the boss popup and the skill panel through a staged editor, by clicking, typing and
 * choosing as a user would. The edit tests compare the exact list of differences that saving
 * reports, so an unwanted change fails them as much as a missing one. The others look at the live
 * level, the visible parts or the icons on the board. The two Open helpers load the same level,
 * whose contents the expected old values rely on.
 */
#include "editor/panels/boss/boss_lib_manager.h"
#include "tests/support/editor_stage.h"

using namespace LevelEditor;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Ends in a space because the row's index is appended: boss + "0/Edit" is the edit button of the
// first row.
const std::string boss = "Popups/BossLibManager/Bosses/Viewport/Content/BossLibObjectItem ";
const std::string setting = "Popups/BossLibManager/Setting/";
const std::string event = setting + "Events/Viewport/Content/BossSkillEventObjectItem ";
const std::string skill = "Panels/BossSkillEditManager/Skills/Viewport/Content/BossSkillObjectItem ";

void OpenLibrary(EditorStage& stage) {
    stage.Open("10");
    stage.Click("Panels/LevelBaseSettingManager/BossButtons/EditBoss");
}

void OpenSkills(EditorStage& stage) {
    stage.Open("10");
    stage.Click("LevelEditorManager/ShowBossSkillEditPanel");
}

}  // namespace

TEST(BossLib, EditsABossAndItsEvents) {
    EditorStage stage;
    OpenLibrary(stage);
    stage.Click(boss + "0/Edit");
    stage.Look("boss library");
    stage.Type(setting + "Name", "小熊");
    EXPECT_EQ(stage.TextOf(boss + "0/Select/Text"), "小熊");
    stage.Type(setting + "Life", "90");
    // Not a number, so the 90 typed before must survive; the save below reports life as 60 -> 90.
    stage.Type(setting + "Life", "many");
    stage.Type(event + "0/Condition", "4");
    // The event added next takes the removed one's index. The save therefore compares the two and
    // reports changed fields, such as condition 30 -> 0, and not a removal with an addition.
    stage.Click(event + "1/Remove");
    stage.Click(setting + "AddEvent");  // Its type is the catalogue's first one.
    stage.Choose(event + "1/Skill", "扔石头");
    stage.Click("Popups/BossLibManager/Close");
    const std::string changed = "bossInfoConfig.bossLib[0].";
    EXPECT_THAT(stage.Save(), ElementsAre(changed + "name: \"浣熊\" -> \"小熊\"", changed + "life: 60 -> 90",
                                          changed + "skillEventList[0].eventCondition: 3 -> 4",
                                          changed + "skillEventList[1].eventTypeId: 2 -> 1",
                                          changed + "skillEventList[1].eventCondition: 30 -> 0",
                                          changed + "skillEventList[1].skillId: 402 -> 401"));
}

TEST(BossLib, AddsABossAndRemovesOneWithItsPlaces) {
    EditorStage stage;
    OpenLibrary(stage);
    stage.Choose("Popups/BossLibManager/AddBoss", "大熊");
    // A reference into the live level, so the checks after the removal see the new state without
    // fetching it again.
    const auto& bosses = *stage.Level().bossInfoConfig;
    ASSERT_EQ(bosses.bossLib.size(), 2u);
    EXPECT_EQ(bosses.bossLib[1]->type, "bear");
    // Adding a boss also chooses it, so the name field must already hold the new name.
    EXPECT_EQ(stage.Part(setting + "Name").Need<Engine::InputField>("").Text(), "大熊");
    stage.Click(boss + "0/Remove");
    stage.Look("boss removed");
    // Removing a library entry must also remove the places on the board that used it.
    EXPECT_THAT(bosses.bossList, IsEmpty());
    EXPECT_EQ(bosses.bossLib.size(), 1u);
    EXPECT_FALSE(stage.Part("Popups/BossLibManager/Setting").ActiveSelf());
    stage.Click("Popups/BossLibManager/Close");
    // The board catches up when the popup closes, which is why this is checked after the click.
    EXPECT_EQ(stage.Part("LevelEditorManager/Board/Layers/Bosses").ChildCount(), 0u);
}

TEST(BossSkills, SayWhatAndWhere) {
    EditorStage stage;
    OpenSkills(stage);
    stage.Look("skills");
    // Changing the entity type drops the old "stone" and its lv property, hence the prompt in the
    // next check and the vanished ps.lv in the save.
    stage.Pick(skill + "0/EntityType", "棋子");
    EXPECT_EQ(stage.TextOf(skill + "0/Entity/Text"), "选择物体");
    stage.Choose(skill + "0/Entity", "牛奶");
    stage.Type(skill + "0/Properties/Viewport/Content/PropertyItem_Int count", "4");
    stage.Type(skill + "0/Name", "倒牛奶");
    // Typed before the fixed location is picked, since that hides the count. The save still lists
    // 3 -> 2: hiding the field doesn't discard its value.
    stage.Type(skill + "0/Random/Count", "2");
    stage.Click(skill + "0/AvoidProp");
    stage.Pick(skill + "0/LocationType", "固定");
    // The order matters: these cells are saved as coords[0] and coords[1] just as they are listed
    // here.
    stage.SelectCells({{3, 3}, {1, 1}});
    stage.Click(skill + "0/SelectLocation");
    EXPECT_FALSE(stage.Part(skill + "0/Random").ActiveSelf());
    const std::string what = "bossInfoConfig.skillLib[0].entityConfig.";
    const std::string where = "bossInfoConfig.skillLib[0].locationConfig.";
    EXPECT_THAT(stage.Save(),
                ElementsAre("bossInfoConfig.skillLib[0].displayName: \"扔石头\" -> \"倒牛奶\"",
                            where + "locationTypeId: 1 -> 2", where + R"(coords[0]: -> {"x":3,"y":3})",
                            where + R"(coords[1]: -> {"x":1,"y":1})", where + "randomCount: 3 -> 2",
                            where + "avoidProp: true -> false", what + "entityTypeId: 4 -> 3",
                            what + R"(type: "stone" -> "milk")", what + R"(ps.lv: "1" ->)",
                            what + R"(ps.speed: -> "1")", what + R"(ps.count: -> "4")"));
}

TEST(BossSkills, AreAddedAndRemoved) {
    EditorStage stage;
    OpenSkills(stage);
    stage.Click("Panels/BossSkillEditManager/AddSkill");
    stage.Click("Panels/BossSkillEditManager/AddSkill");
    const auto& skills = stage.Level().bossInfoConfig->skillLib;
    // The level brings two skills and two were added. This is an ASSERT because the next check
    // reads index 3.
    ASSERT_EQ(skills.size(), 4u);
    // Two skills added in a row must not share an id, since events refer to skills by it.
    EXPECT_NE(skills[2]->id, skills[3]->id);
    // After the first removal the second skill moves up to row 0, so clicking the same path twice
    // removes both old ones and leaves the new.
    stage.Click(skill + "0/Remove");
    stage.Click(skill + "0/Remove");
    stage.Look("new skills");
    // The name is still unset after several redraws: showing a skill must not write an empty name
    // into it.
    EXPECT_THAT(skills[0]->displayName, testing::Eq(std::nullopt));
}

TEST(BossSkills, ShowTheirCellsWhileTheMouseIsDown) {
    EditorStage stage;
    OpenSkills(stage);
    // Collects the cells whose icon is on at the time of the call, so it can be asked both during
    // the press and after it.
    auto shown = [&] {
        std::vector<Coord> cells;
        for (const auto& [coord, cell] : stage.Board().TerrainItems())
            if (cell->view->SkillTargetIcon->Enabled()) cells.push_back(coord);
        return cells;
    };
    // The pointer gets a step of its own over the button before it is pressed.
    stage.input.pointer.MoveTo(TestScreen::CenterOf(stage.Part(skill + "1/ShowLocation")));
    stage.Step();
    stage.input.pointer.Press();
    stage.Step(2);
    EXPECT_THAT(shown(), ElementsAre(Coord{0, 0}, Coord{7, 0}));
    stage.input.pointer.Release();
    stage.Step(2);
    EXPECT_THAT(shown(), IsEmpty());
}
