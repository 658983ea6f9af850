/*
 * Drives the cell panel as a designer would: a test opens a level, selects cells on the board,
 * works the controls by their scene paths and reads labels and toggles back. What reached the
 * level is checked through Save(), which lists the differences since the last save, so a second
 * Save() in a test shows only what was done in between. The order in which cells are selected
 * matters to several tests, because links take their direction from it and lists break ties by it.
 */
#include "engine/ui/toggle.h"
#include "tests/support/editor_stage.h"

using namespace LevelEditor;
using Engine::Key;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::StartsWith;

namespace {

// A designer with the cell panel before them.
struct CellPanel : testing::Test, EditorStage {
    // The panel's own Open() hides that of the stage and adds the click that shows the panel, so
    // the tests find its controls under At() from the start.
    void Open(const std::string& showName) {
        EditorStage::Open(showName);
        Click("LevelEditorManager/ShowTerrainSettingPanel");
    }
    static std::string At(const std::string& part) { return "Panels/TerrainSettingManager/Content/" + part; }
    static std::string Label(const std::string& button) { return TextOf(At(button) + "/Text"); }
    // Rows are numbered from 0 and their names depend on the section: Row("Blocks", 1, "/Edit")
    // ends in "TypeItem 1/Edit". The part has to bring its own slash.
    static std::string Row(const std::string& section, int number, const std::string& part = "") {
        const char* row = section == "GenerateLibs" ? "TerrainGenerateLibItem" : "TypeItem";
        return At(section + "/List/Viewport/Content/" + row + ' ' + std::to_string(number) + part);
    }
    // What the button lets the designer choose from.
    std::vector<std::string> Choices(const std::string& button) {
        // The list is read while the popup is open, and the popup is closed without a choice, so
        // asking changes nothing in the level.
        Click(button);
        std::vector<std::string> choices;
        for (const auto& choice : Part("Popups/TypeSelectManager/List/Viewport/Content").Children())
            choices.push_back(choice->Need<Engine::Label>("Text").Text());
        Click("Popups/TypeSelectManager/Close");
        return choices;
    }
    static bool IsOn(const std::string& toggle) { return Part(At(toggle)).Need<Engine::Toggle>("").IsOn(); }
};

}  // namespace

// Level 1 has the cells (0,0) to (5,5) with nothing on them; "gts" lists them column by column.

TEST_F(CellPanel, WritesASettingIntoAllSelectedCells) {
    Open("1");
    ClickCell({0, 0});
    Choose(At("GravitySelect"), "Left");
    for (const char* flag : {"PuddingToggle", "LadybirdToggle", "SkillSpawnToggle", "GlassWindowToggle",
                             "PropGeneOnLevelStartToggle"})
        Click(At(flag));
    // Only the first cell has been changed so far. With the second one added the two differ, so
    // the gravity reads "--" and the toggle reads off, although the first cell has its pudding.
    AddCell({1, 0});
    EXPECT_EQ(Label("GravitySelect"), "--");
    EXPECT_FALSE(IsOn("PuddingToggle"));
    // A click on a toggle that reads off turns the flag on in both cells, and the first cell keeps
    // what it had. "Top" then replaces the "Left" of the first cell, so the save shows 2 -> 1 for
    // both and no trace of the step between.
    Click(At("PuddingToggle"));
    Choose(At("GravitySelect"), "Top");
    EXPECT_THAT(Save(),
                ElementsAre("gts[0].g: 2 -> 1", R"(gts[0].ps.pudding: -> "")", R"(gts[0].ps.ladybird: -> "")",
                            R"(gts[0].ps.banSkillSpawn: -> "")", R"(gts[0].ps.setGlassWindow: -> "")",
                            R"(gts[0].ps.banPropGeneOnLevelStart: -> "")", "gts[6].g: 2 -> 1",
                            R"(gts[6].ps.pudding: -> "")"));
}

TEST_F(CellPanel, CountsTheStepsOfCansOnly) {
    Open("5");
    ClickCell({0, 0});
    EXPECT_FALSE(Part(At("StepCount")).ActiveSelf());
    Choose(At("ChipSelect"), "步数罐头");
    const std::string input = At("StepCount/Input");
    auto shown = [&] { return Part(input).Need<Engine::InputField>("").Text(); };
    Type(input, "7");
    // The first cell has a can with 7 steps and the new one has no can yet. Choosing the can for
    // both must leave the 7 alone, or the input would have one common value to show.
    AddCell({1, 0});
    Choose(At("ChipSelect"), "步数罐头");
    EXPECT_EQ(shown(), "");  // They differ.
    struct Case {
        const char *typed, *kept;
    };
    // What is typed is kept within 1 to 25, and an empty input counts as 1. The case of 12 comes
    // last because the save below expects it in both cells, of which gts[8] is (1,0) in columns of
    // eight.
    for (auto [typed, kept] :
         {Case{"30", "25"}, Case{"-3", "1"}, Case{"0", "1"}, Case{"", "1"}, Case{"12", "12"}}) {
        Type(input, typed);
        EXPECT_EQ(shown(), kept) << typed;
    }
    EXPECT_THAT(Save(), ElementsAre("gts[0].p.chip: 0 -> 203", R"(gts[0].p.ps.step_count: -> "12")",
                                    "gts[8].p.chip: 0 -> 203", R"(gts[8].p.ps.step_count: -> "12")"));
}

TEST_F(CellPanel, LeadsFromCellToCell) {
    Open("1");
    const auto text = [] { return TextOf(At("TransportText")); };
    // Returns the tip that the click raises and closes it again, so that the next step finds the
    // board without a popup over it.
    const auto refusal = [&] {
        Click(At("TransportSelect"));
        const std::string tip = Tip();
        Click("Popups/TipsManager/Close");
        return tip;
    };
    ClickCell({1, 1});
    EXPECT_EQ(refusal(), "请选择两个地形!");
    AddCell({4, 2});
    EXPECT_EQ(text(), "Set Teleport");
    // The link runs from the cell selected first to the one selected second. Trying the same pair
    // again is refused, since the two are no longer free.
    Click(At("TransportSelect"));
    EXPECT_EQ(text(), "(1,1)==>(4,2)");
    EXPECT_EQ(refusal(), "请选择两个空的传送地形!");
    // (4,2) is already the end of one link and may still be the start of another. Selecting the
    // pair the other way round afterwards shows the link in its stored direction, not in that of
    // the selection.
    SelectCells({{4, 2}, {5, 5}});
    Click(At("TransportSelect"));
    SelectCells({{5, 5}, {4, 2}});
    EXPECT_EQ(text(), "(4,2)==>(5,5)");
    // A single cell shows the link that arrives and the link that leaves, joined by "___".
    ClickCell({4, 2});
    EXPECT_EQ(text(), "(1,1)==>(4,2)___(4,2)==>(5,5)");

    ClickCell({5, 5});
    Click("Panels/TerrainSettingManager/Active");  // The other cell still leads there.
    ClickCell({4, 2});
    // Clearing (4,2) takes away both of its links, including the one that starts at (1,1). That is
    // why the save is left with a single entry, the cell (5,5) that was switched off: 5 * 6 + 5 =
    // 35.
    Click(At("ClearTransport"));
    EXPECT_EQ(text(), "");
    EXPECT_THAT(Save(), ElementsAre(StartsWith(R"(gts[35]: {"c":{"x":5,"y":5})")));
}

TEST_F(CellPanel, CoversTheSelection) {
    Open("1");
    // These three cells form an L, so only a cover of one cell fits. (1,2) completes the square
    // and brings in the 2x2 cover, whose coordinates are stored in the order of selection.
    SelectCells({{2, 2}, {1, 1}, {2, 1}});
    EXPECT_THAT(Choices(At("CoverSelect")), ElementsAre("冰层 1x1"));
    AddCell({1, 2});
    Choose(At("CoverSelect"), "冰层 2x2");
    EXPECT_EQ(Label("CoverSelect"), "冰层 2x2");
    EXPECT_THAT(Save(),
                ElementsAre(R"(covers[0]: -> {"id":2,"type":"ice","coords":[{"x":2,"y":2},{"x":1,"y":1},)"
                            R"({"x":2,"y":1},{"x":1,"y":2}],"rotation":0,"sizeX":2,"sizeY":2})"));
    // One cell of the cover is enough: it can't be covered a second time, and clearing there
    // removes the cover from all four cells.
    ClickCell({1, 2});
    EXPECT_FALSE(Part(At("CoverSelect")).Need<Engine::Button>("").Interactable());
    Click(At("ClearCover"));
    EXPECT_EQ(Label("CoverSelect"), "");
    EXPECT_THAT(Level().covers, IsEmpty());
}

TEST_F(CellPanel, LaysBlocksInCellsAndOverThem) {
    Open("1");
    SelectCells({{2, 2}, {1, 1}, {2, 1}});
    const std::string add = At("Blocks/Add");
    EXPECT_THAT(Choices(add), ElementsAre("石头", "蜂窝", "花盆", "风扇", "地鼠洞", "猫窝"));
    AddCell({1, 2});
    EXPECT_THAT(Choices(add), testing::IsSupersetOf({"汽水炸弹 2x2", "风车 2x2"}));
    // The cells were selected in the order (2,2), (1,1), (2,1), (1,2), yet the windmill's
    // coordinates are saved row by row, because opening the choice of blocks sorts the selection.
    Choose(add, "风车 2x2");
    ClickCell({1, 1});
    Choose(add, "猫窝");
    Choose(add, "石头");
    Look("blocks");
    EXPECT_THAT(
        Save(),
        ElementsAre(R"(gts[7].p.uppers[0]: -> {"type":"stone","ps":{"lv":"1"}})",
                    R"(bigBlocks[0]: -> {"coords":[{"x":1,"y":1},{"x":2,"y":1},{"x":1,"y":2},{"x":2,"y":2}],)"
                    R"("type":"windmill#2X2","ps":{"colors":"red,blue,green"}})",
                    R"(bigBlocks[1]: -> {"coords":[{"x":1,"y":1}],"type":"basket#1X1","ps":{"cats":"1"}})"));
    const std::string properties = At("Blocks/Properties/Viewport/Content/");
    // Big blocks come first, so on (1,1) row 0 is the windmill, row 1 the basket and row 2 the
    // stone that lies inside the cell.
    Click(Row("Blocks", 0, "/Edit"));
    const std::string colors = properties + "PropertyItem_Array_Bool colors/";
    Click(colors + "Edit");
    Click(TextInside(Part(colors + "List"), "黄"));
    Look("colors");
    Click(colors + "Blocker");
    EXPECT_THAT(Save(),
                ElementsAre(R"(bigBlocks[0].ps.colors: "red,blue,green" -> "red,blue,green,yellow")"));
    Click(Row("Blocks", 1, "/Edit"));
    Type(properties + "PropertyItem_Int cats/Input", "4");
    // The windmill goes as a whole, although only one of its four cells is selected. The basket
    // moves up to bigBlocks[0] and must still have the 4 just typed.
    Click(Row("Blocks", 0, "/Delete"));
    EXPECT_THAT(Level().bigBlocks, testing::SizeIs(1));
    EXPECT_EQ(*Level().bigBlocks[0]->ps.Find("cats"), "4");
    Click(At("Blocks/Clear"));
    EXPECT_EQ(Part(At("Blocks/List/Viewport/Content")).ChildCount(), 0u);
    EXPECT_THAT(Level().bigBlocks, IsEmpty());
    EXPECT_THAT(Level().gts[7]->p->uppers, IsEmpty());
}

// The rows are those of the cell with the fewest. A type change puts each cell's blocks in another order.
TEST_F(CellPanel, ChangesTheSameBlockInEachCell) {
    Open("1");
    ClickCell({3, 1});
    Pick(At("TerrainType"), "轨道");  // Nothing can lie there.
    // The railway cell has no platform and is passed over, both when blocks are added and when the
    // rows are chosen. The other two get a stone and a honeycomb each.
    SelectCells({{3, 1}, {1, 1}, {2, 1}});
    Choose(At("Blocks/Add"), "石头");
    Choose(At("Blocks/Add"), "蜂窝");
    ClickCell({2, 1});
    Choose(At("Blocks/Add"), "风扇");
    SelectCells({{2, 1}, {1, 1}});
    // The rows are those of (1,1), which has two blocks against three in (2,1). The changed block
    // comes to lie first, and its properties stay open, so the colour goes to it and row 1 is now
    // the other block.
    Pick(Row("Blocks", 1, "/TypeDropdown"), "地鼠洞");
    Pick(At("Blocks/Properties/Viewport/Content/PropertyItem_Enum color/Dropdown"), "蓝");
    Pick(Row("Blocks", 1, "/TypeDropdown"), "石头");
    Look("open");
    const std::string first =
        R"(.p.uppers[0]: -> {"type":"diglett_hole","ps":{"state":"full","color":"blue"}})";
    const std::string second = R"(.p.uppers[1]: -> {"type":"stone","ps":{"lv":"1"}})";
    EXPECT_THAT(Save(),
                ElementsAre("gts[7]" + first, "gts[7]" + second, "gts[13]" + first, "gts[13]" + second,
                            StartsWith("gts[13].p.uppers[2]"), StartsWith("gts[19]"),
                            testing::HasSubstr(R"("p":null,"type":"railway")")));
}

TEST_F(CellPanel, KeepsTheOtherBlocksWhenOneGetsAnotherType) {
    Open("1");
    SelectCells({{1, 1}, {2, 1}});
    Choose(At("Blocks/Add"), "石头");
    ClickCell({2, 1});
    Choose(At("Blocks/Add"), "蜂窝");  // It lies below the stone.
    // The only row is the stone of (1,1). In (2,1) the stone has to be found by its type, since
    // going by place would turn the honeycomb into the fan.
    AddCell({1, 1});
    Pick(Row("Blocks", 0, "/TypeDropdown"), "风扇");
    std::vector<std::string> types;
    for (const auto& block : Level().gts[13]->p->uppers) types.push_back(block->type);
    EXPECT_THAT(types, ElementsAre("honeycomb", "fan"));
}

TEST_F(CellPanel, TellsBlocksOfOneTypeApart) {
    Open("1");
    SelectCells({{1, 1}, {2, 1}});
    Choose(At("Blocks/Add"), "石头");
    ClickCell({1, 1});
    Choose(At("Blocks/Add"), "石头");
    Choose(At("Blocks/Add"), "石头");
    // (1,1) has three stones by now, and the row decides which one is meant: the second gets level
    // 2, the third is deleted. (2,1) isn't selected and keeps its stone as it was.
    Click(Row("Blocks", 1, "/Edit"));
    Type(At("Blocks/Properties/Viewport/Content/PropertyItem_Int lv/Input"), "2");
    Click(Row("Blocks", 2, "/Delete"));
    EXPECT_THAT(Save(), ElementsAre(R"(gts[7].p.uppers[0]: -> {"type":"stone","ps":{"lv":"1"}})",
                                    R"(gts[7].p.uppers[1]: -> {"type":"stone","ps":{"lv":"2"}})",
                                    R"(gts[13].p.uppers[0]: -> {"type":"stone","ps":{"lv":"1"}})"));
}

TEST_F(CellPanel, ChangesSurfacesLikeBlocks) {
    Open("1");
    SelectCells({{1, 1}, {2, 1}});
    Choose(At("Surfaces/Add"), "地毯");
    Choose(At("Surfaces/Add"), "草地");
    // Row 0 is the grass although it was added last, as drawing the surfaces reorders them.
    // Deleting row 1 therefore leaves the grass with its level 2.
    Click(Row("Surfaces", 0, "/Edit"));
    Type(At("Surfaces/Properties/Viewport/Content/PropertyItem_Int lv/Input"), "2");
    Click(Row("Surfaces", 1, "/Delete"));
    EXPECT_THAT(Save(), ElementsAre(R"(gts[7].p.lowers[0]: -> {"type":"grass","ps":{"lv":"2"}})",
                                    R"(gts[13].p.lowers[0]: -> {"type":"grass","ps":{"lv":"2"}})"));
    Click(At("Surfaces/Clear"));
    EXPECT_THAT(Save(), testing::SizeIs(2));
}

TEST_F(CellPanel, OrdersTheLibrariesOfEachCell) {
    OpenType("调试关卡");  // (0,9) has the libraries 501 and 502, (1,9) the first of them.
    Open("1");
    ClickCell({0, 9});
    Click(Row("GenerateLibs", 1, "/UpMove"));
    // (0,9) now has 502, 501 and (1,9) only 501. Adding 502 skips the first cell, which has it
    // already, and appends it to the second.
    AddCell({1, 9});
    Choose(At("GenerateLibs/Add"), "毛线");
    EXPECT_THAT(Save(), ElementsAre("gts[9].gls[0]: 501 -> 502", "gts[9].gls[1]: 502 -> 501",
                                    "gts[19].gls[1]: -> 502"));
    Click(Row("GenerateLibs", 0, "/DownMove"));  // 502, which is the last one of the other cell.
    EXPECT_THAT(Save(), ElementsAre("gts[9].gls[0]: 502 -> 501", "gts[9].gls[1]: 501 -> 502"));
    // Both cells have 501, 502 here, so row 0 is 501 in each. The delete goes by id and would also
    // find it at different places.
    Click(Row("GenerateLibs", 0, "/Delete"));
    EXPECT_THAT(Save(), ElementsAre("gts[9].gls[0]: 501 ->", "gts[19].gls[0]: 501 ->"));
    Click(At("GenerateLibs/Clear"));
    EXPECT_THAT(Save(), ElementsAre("gts[9].gls[0]: 502 ->", "gts[19].gls[0]: 502 ->"));
}

TEST_F(CellPanel, SetsOneSeparatorOnAnEdge) {
    Open("1");
    SelectCells({{2, 4}, {2, 5}});
    Choose(At("SeparatorSetting/AddUp"), "栅栏 横");
    // The lower edge of (2,5) is the upper edge of (2,4), which has a fence already, so the rope
    // goes only below (2,4). That makes five separators from three choices for two cells.
    Choose(At("SeparatorSetting/AddDown"), "绳子 横");
    Choose(At("SeparatorSetting/AddLeft"), "绳子 竖");
    std::vector<std::string> separators;
    for (const auto& one : Level().separators)
        separators.push_back(Engine::Format("{0} {1}{2} {3}", one->type.value(),
                                            one->adjoinCoord[0].ToString(), one->adjoinCoord[1].ToString(),
                                            one->rotation));
    EXPECT_THAT(separators, ElementsAre("fence (2,4)(2,5) 0", "fence (2,5)(2,6) 0", "rope (2,3)(2,4) 0",
                                        "rope (1,4)(2,4) 90", "rope (1,5)(2,5) 90"));
    // Saved so that the next comparison shows nothing but the removal. (2,5) has no separator on
    // its right, and removing there changes nothing.
    Save();
    ClickCell({2, 5});
    Click(At("SeparatorSetting/RemoveDown"));
    Click(At("SeparatorSetting/RemoveRight"));
    EXPECT_THAT(Save(), ElementsAre(StartsWith(R"(separators[0]: {"id":1)")));
}

TEST_F(CellPanel, PlacesABossWhereItFits) {
    Open("10");  // It has a raccoon on (3,7) to (4,8).
    const std::string select = At("BossSetting/Buttons/SelectBoss");
    // Three cells in an L fit no boss, so the click ends in a tip instead of a choice. (3,1) makes
    // them a square, and the coordinates are saved row by row.
    SelectCells({{4, 1}, {3, 0}, {4, 0}});
    Click(select);
    EXPECT_EQ(Tip(), "Invalid Choice!");
    Click("Popups/TipsManager/Close");
    AddCell({3, 1});
    Choose(select, "浣熊");
    EXPECT_EQ(TextOf(select + "/Text"), "浣熊");
    EXPECT_THAT(Save(), ElementsAre(R"(bossInfoConfig.bossList[1]: -> {"libId":301,"coords":[{"x":3,"y":0},)"
                                    R"({"x":4,"y":0},{"x":3,"y":1},{"x":4,"y":1}]})"));
    // Each of these cells belongs to another boss, which reads "--". Clearing removes both bosses
    // with all their cells.
    SelectCells({{3, 1}, {4, 8}});
    EXPECT_EQ(TextOf(select + "/Text"), "--");
    Click(At("BossSetting/Buttons/ClearBoss"));
    EXPECT_EQ(TextOf(select + "/Text"), "设置Boss");
    EXPECT_THAT(Level().bossInfoConfig->bossList, IsEmpty());
}

TEST_F(CellPanel, ChangesNothingByShowingIt) {
    for (const char* level : {"4", "5", "6", "8", "9", "10"}) {
        Open(level);
        ClickCell({0, 0});
        Click(At("TerrainType"));
        // The keys are pressed while the dropdown is open, and it has to be closed afterwards.
        PressKey(Key::A, Key::Control);
        EXPECT_FALSE(Part(At("TerrainType")).Need<Engine::Dropdown>("").IsOpen());
        // Every cell is shown once in turn. The level is then written out and compared with its
        // file character for character, so even a default filled in by the panel would fail here.
        for (const auto& [coord, cell] : Board().TerrainItems()) Board().PressCell(coord);
        EXPECT_EQ(Level().Write(), *Engine::ReadFile(FileOfLevel())) << level;
    }
}

TEST_F(CellPanel, ShowsALevelThatNamesUnknownThings) {
    Open("10");
    // The level is changed behind the editor's back: a gravity, a link, a library and a boss that
    // don't exist, and a block and a cover without a type. The board has to be refreshed before it
    // knows of them.
    TerrainConfig& cell = *Level().gts[0];
    cell.g = 7;
    cell.t = {70, 70};
    cell.gls = {999};
    cell.p->uppers.push_back(std::make_shared<CustomDataConfig>());
    Level().covers.push_back(std::make_shared<CoverConfig>());
    Level().covers[0]->coords = {cell.c};
    Level().bossInfoConfig->bossList[0]->coords = {cell.c};
    Level().bossInfoConfig->bossList[0]->libId = 999;
    Board().Refresh();
    Click("LevelEditorManager/ShowTerrainSettingPanel");
    ClickCell(cell.c);
    // An unknown gravity shows its bare number. Only the boss is reported in the log, and just
    // once.
    EXPECT_EQ(Label("GravitySelect"), "7");
    EXPECT_EQ(Label("CoverSelect"), "--");
    EXPECT_EQ(Label("BossSetting/Buttons/SelectBoss"), "");
    EXPECT_THAT(log.Texts(Engine::LogKind::Error), ElementsAre("No find Id in bosslib:999"));
    Click(Row("Blocks", 0, "/Edit"));
    for (const char* clear : {"ClearTransport", "ClearCover", "BossSetting/Buttons/ClearBoss", "Blocks/Clear",
                              "GenerateLibs/Clear"})
        Click(At(clear));
    // Clearing has to work on unknown things too. What was put in is gone again except for the
    // gravity, which nothing here clears, and the level's own boss is gone with its changed
    // record.
    EXPECT_THAT(Save(), ElementsAre("gts[0].g: 2 -> 7", StartsWith("bossInfoConfig.bossList[0]: {")));
}
