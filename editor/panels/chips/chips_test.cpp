/*
 * Drives the generate library panel and the chip popup by the paths of their widgets, then checks
 * the level, the changes that Save reports and what the widgets show. Each test builds its own
 * stage and opens the same level through OpenLibraries, so the row numbers and ids in the
 * expectations belong to that level.
 */
#include "editor/panels/chips/chip_object_lib_manager.h"
#include "tests/support/editor_stage.h"

using namespace LevelEditor;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// The paths end in a slash or a space, so that a child or a row number can follow directly: lib +
// "0/Title" is the title of the first library. Later ones are built from earlier ones, so their
// order matters.
const std::string panel = "Panels/GenerateLibSettingManager/";
const std::string lib = panel + "Libs/Viewport/Content/GenerateLibItem ";
const std::string library = "Popups/ChipObjectLibManager/";
const std::string chip = library + "Chips/Viewport/Content/ChipObjectItem ";
const std::string setting = library + "Setting/";

// The level has two libraries and one for digletts.
void OpenLibraries(EditorStage& stage) {
    stage.OpenType("调试关卡");
    stage.Click("LevelEditorManager/ShowGenerateLibPanel");
}

}  // namespace

TEST(GenerateLibs, EditLibrariesAndTheirChips) {
    EditorStage stage;
    OpenLibraries(stage);
    stage.Look("libraries");
    const std::string object = lib + "0/Objects/Viewport/Content/GenerateLibOjbectItem ";
    stage.Pick(object + "0/Type", "代码");
    stage.Type(object + "0/Condition", "step > 3");
    stage.Type(object + "0/Condition2", "7");  // Lay below the first one before.
    // A lone minus is no number yet, so the count stays at -1 until 12 is typed.
    stage.Type(object + "1/Count", "-");
    stage.Type(object + "1/Count", "12");
    stage.Click(object + "2/Delete");
    stage.Type(lib + "0/Title", "");
    stage.Pick(lib + "0/Type", "顺序");
    EXPECT_THAT(
        stage.Save(),
        ElementsAre(R"(gls[0].name: "小猫" -> "")", "gls[0].type: 2 -> 1", "gls[0].objects[0].type: 0 -> 3",
                    R"(gls[0].objects[0].cond: "100" -> "step > 3")",
                    R"(gls[0].objects[0].cond2: "100" -> "7")", "gls[0].objects[1].count: -1 -> 12",
                    testing::StartsWith("gls[0].objects[2]: {\"id\":103")));
}

TEST(GenerateLibs, TakeChipsThatAreNotSimple) {
    EditorStage stage;
    OpenLibraries(stage);
    const auto& objects = stage.Level().gls[0]->objects;
    // Row 2 is a simple chip, which the library refuses with a tip, so it keeps its 3 objects. Row
    // 6 is chip 201, which is accepted as the fourth.
    stage.Click(lib + "0/AddItem");
    stage.Click(chip + "2/Select");
    EXPECT_EQ(objects.size(), 3u);
    EXPECT_NE(stage.Tip(), "");
    stage.Click("Popups/TipsManager/Close");
    stage.Click(lib + "0/AddItem");
    stage.Click(chip + "6/Select");
    ASSERT_EQ(objects.size(), 4u);
    EXPECT_EQ(objects[3]->id, 201);
    // With the tip and the popup both closed, nothing may go on blocking the board.
    EXPECT_FALSE(stage.Board().isBlockInput());
}

TEST(GenerateLibs, LeaveTheCellsThatUsedThem) {
    EditorStage stage;
    OpenLibraries(stage);
    // Two are added in a row to see that the second id takes the first new library into account.
    stage.Click(panel + "AddLib");
    stage.Click(panel + "AddLib");
    const auto& libs = stage.Level().gls;
    ASSERT_EQ(libs.size(), 4u);
    EXPECT_NE(libs[2]->id, libs[3]->id);
    stage.Click(lib + "0/DeleteLib");
    EXPECT_EQ(libs.size(), 3u);
    // Cells refer to libraries by id, so the id of the deleted one must vanish from each of them.
    for (const auto& cell : stage.Level().gts) EXPECT_THAT(cell->gls, testing::Not(testing::Contains(501)));
}

TEST(GenerateLibs, SwitchColors) {
    EditorStage stage;
    OpenLibraries(stage);
    // Row 3 stands for 4 and row 5 for 6. One click takes 4 out and the other puts 6 in its place,
    // so Save reports a single changed slot.
    stage.Click(panel + "Colors/Viewport/Content/InitGenerateLibItem 3");
    stage.Click(panel + "Colors/Viewport/Content/InitGenerateLibItem 5");
    EXPECT_THAT(stage.Save(), ElementsAre("initGL[3]: 4 -> 6"));
}

TEST(GenerateLibs, SayWhichDiglettsCome) {
    EditorStage stage;
    OpenLibraries(stage);
    const std::string special = panel + "SpecialLibs/Viewport/Content/SpecialGenerateLibItem 0/";
    stage.Type(special + "MaxCount", "8");
    stage.Type(special + "Color red/Weight", "70");
    // Blue goes off here and green comes on below, so the second object changes its colour and the
    // list does not grow.
    stage.Click(special + "Color blue/blue");
    stage.Type(special + "Color green/Weight", "30");  // It is off.
    stage.Click(special + "Color green/green");
    stage.Type(special + "Color green/LimitCount", "2");
    // The 30 typed while green was off leaves no trace: once on, green starts with a weight of
    // 100, in the field and in the level.
    EXPECT_EQ(stage.Part(special + "Color green/Weight").Need<Engine::InputField>("").Text(), "100");
    EXPECT_THAT(stage.Save(),
                ElementsAre("sgls[0].maxCount: 2 -> 8", "sgls[0].objects[0].weight: 100 -> 70",
                            R"(sgls[0].objects[1].color: "blue" -> "green")",
                            "sgls[0].objects[1].weight: 50 -> 100", "sgls[0].objects[1].limitCount: 3 -> 2"));

    // The first click takes the diglett library out of the level, the second makes a new one with
    // the same name.
    stage.Click(panel + "Diglett");
    EXPECT_THAT(stage.Level().sgls, IsEmpty());
    stage.Look("no diglett");
    stage.Click(panel + "Diglett");
    ASSERT_EQ(stage.Level().sgls.size(), 1u);
    EXPECT_EQ(stage.Level().sgls[0]->libName, "diglett");
}

TEST(ChipLib, DefinesAChip) {
    EditorStage stage;
    OpenLibraries(stage);
    stage.Click(lib + "0/AddItem");
    stage.Choose(library + "AddChip", "毛线球");
    EXPECT_TRUE(stage.Level().chips.back()->config->ps.Contains("color_id"));
    // The first kind brought a color_id. Changing the type replaces the properties, so the saved
    // text below has only speed and count.
    stage.Choose(setting + "Type", "牛奶");
    stage.Type(setting + "Name", "热牛奶");
    stage.Type(setting + "Properties/Viewport/Content/PropertyItem_Int count", "3");
    stage.Choose(setting + "AddBuff", "泡泡");
    stage.Choose(setting + "AddBuff", "丝带");
    // The second buff becomes a clock with 25 steps, then the first buff is deleted. The clock
    // must survive with its edited value as the only one left.
    stage.Click(setting + "Buffs/Viewport/Content/TypeItem 1/Edit");
    stage.Pick(setting + "Buffs/Viewport/Content/TypeItem 1/TypeDropdown", "闹钟");
    stage.Type(setting + "BuffsProperties/Viewport/Content/PropertyItem_Int steps", "25");
    stage.Click(setting + "Buffs/Viewport/Content/TypeItem 0/Delete");
    stage.Choose(setting + "AddContainer", "笼子");
    stage.Look("new chip");
    // The id was picked by the editor; a fixed one keeps the expected text from depending on it.
    stage.Level().chips.back()->id = 7;
    EXPECT_THAT(stage.Save(), ElementsAre(R"(chips[7]: -> {"id":7,"name":"热牛奶","config":{)"
                                          R"("attachs":[{"type":"clock","ps":{"steps":"25","then":"lose"}}],)"
                                          R"("containers":[{"type":"cage","ps":{"lv":"1"}}],)"
                                          R"("type":"milk","ps":{"speed":"1","count":"3"}}})"));

    // Turning the chip into the empty type drops its buff but keeps the cage, and no buff can be
    // added any more.
    stage.Choose(setting + "Type", "空");
    stage.Look("empty chip");
    const ChipConfig& config = *stage.Level().chips.back()->config;
    EXPECT_THAT(config.attachs, IsEmpty());
    EXPECT_EQ(config.containers.size(), 1u);
    EXPECT_FALSE(stage.Part(setting + "AddBuff").Need<Engine::Button>("").Interactable());
}

TEST(ChipLib, ShowsItsChangesOnTheBoardWhenItCloses) {
    EditorStage stage;
    OpenLibraries(stage);
    stage.Click(lib + "1/AddItem");
    stage.Click(chip + "6/Edit");
    stage.Type(setting + "Name", "线团");
    stage.Click(chip + "1/Remove");  // A red cat, which cells hold.
    // Another chip than the edited one was removed, yet the setting panel closes, because the
    // whole list was rebuilt.
    EXPECT_FALSE(stage.Part(library + "Setting").ActiveSelf());
    stage.Click(library + "Close");
    stage.Look("chip removed");
    EXPECT_EQ(stage.TextOf(lib + "1/Objects/Viewport/Content/GenerateLibOjbectItem 0/Title"), "线团");
    // The cell keeps the id 101 although its chip is gone, and counts as empty on the board.
    EXPECT_EQ(stage.Board().GetTerrainItemByCoord({0, 3})->GetChipType(), "Empty");
    EXPECT_EQ(stage.Board().GetTerrainItemByCoord({0, 3})->chipId(), 101);
}

TEST(ChipLib, KeepsTheEmptyChip) {
    EditorStage stage;
    OpenLibraries(stage);
    ChipObjectLibManager::instance->Show(0);
    EXPECT_FALSE(stage.Part(library + "Setting").ActiveSelf());
    ChipObjectLibManager::instance->Show(201);
    EXPECT_TRUE(stage.Part(library + "Setting").ActiveSelf());
    // The button is off for id 0, so the click must change nothing.
    stage.Click(chip + "0/Remove");
    EXPECT_EQ(stage.Level().chips[0]->id, 0);
}

TEST(ChipLib, ClosesWhenAnotherLevelOpens) {
    EditorStage stage;
    OpenLibraries(stage);
    stage.Click(lib + "0/AddItem");
    // Leaves the choice of a type open above the popup, so the change of level has to close both
    // to free the board.
    stage.Click(library + "AddChip");
    stage.Click("LevelEditorManager/NextLevel");
    EXPECT_FALSE(stage.Board().isBlockInput());
}
