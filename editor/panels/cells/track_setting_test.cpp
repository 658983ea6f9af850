/*
 * Tests the railway and walkway settings through the whole editor, by selecting cells and clicking
 * controls as a designer would. Results are read in three places: what a cell shows on the board,
 * what the panel shows, and the changes that Save reports. Save reports only what has changed
 * since the save before, so a test can save between two steps to look at the second alone.
 */
#include "engine/ui/toggle.h"
#include "tests/support/editor_stage.h"

using namespace LevelEditor;
using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

const std::string content = "Panels/TerrainSettingManager/Content/";
const std::string rail = content + "RailwaySetting/", walk = content + "WalkwaySetting/";

// A designer with the cell panel beside one of the levels that have tracks.
struct TrackStage : EditorStage {
    explicit TrackStage(const std::string& showName) {
        OpenType("活动关卡");
        Open(showName);
        Click("LevelEditorManager/ShowTerrainSettingPanel");
    }
    static bool IsOn(const std::string& path) { return Part(path).Need<Engine::Toggle>("").IsOn(); }

    // What a cell shows of its track: "TerrainIcon PlatformIcon", the arrows of its links with their colours.
    static std::string Shown(Coord coord) {
        std::string shown;
        auto& cell = Board().GetTerrainItemByCoord(coord)->Owner().Need<Engine::SceneObject>("Content");
        // Each entry is followed by a space, so expected texts end in one, and a cell that shows
        // no track gives an empty text.
        for (const char* name : {"TerrainIcon", "PlatformIcon"})
            if (cell.Child(name)->Active()) shown += std::string(name) + ' ';
        for (const char* links : {"Transport", "WalkWayTransport"})
            for (const auto& arrow : cell.Child(links)->Children())
                if (arrow->Active())
                    shown += arrow->Name() + '=' + NameOf(arrow->Need<Engine::Image>("").Color()) + ' ';
        return shown;
    }
    // Goes back from the drawn colour to its configured name; a colour that matches none of them
    // reads "white".
    static std::string NameOf(Engine::Color color) {
        for (const auto& known : LevelEditorDataManager::GetUIInfoConfigs("color_info_config"))
            if (LevelEditorDataManager::GetColorByName(known.name) == color) return known.name;
        return "white";
    }
};

}  // namespace

TEST(TrackSetting, LaysRailways) {
    TrackStage stage("2");
    stage.SelectCells({{5, 1}, {5, 2}});
    stage.Pick(content + "TerrainType", "轨道");
    stage.Click(rail + "Up");
    // Both cells have been given Up. Now (5,2) alone gets Left, which is why its record is
    // expected with "dir":4.
    stage.ClickCell({5, 2});
    stage.Click(rail + "Left");
    stage.Click(rail + "Platform");
    stage.Choose(content + "ChipSelect", "红猫");
    stage.Look("railway");
    EXPECT_EQ(stage.Shown({5, 1}), "TerrainIcon ");
    EXPECT_EQ(stage.Shown({5, 2}), "TerrainIcon PlatformIcon ");
    const auto changes = stage.Save();
    EXPECT_THAT(changes,
                testing::Contains(AllOf(HasSubstr("rts[11]: -> "), HasSubstr(R"("dir":4)"),
                                        HasSubstr("railway_Top_Right"), HasSubstr(R"("chip":101)"))));

    stage.ClickCell({5, 1});  // The panel shows each cell's own platform, and changes none.
    EXPECT_FALSE(stage.IsOn(rail + "Platform"));
    stage.ClickCell({5, 2});
    EXPECT_TRUE(stage.IsOn(rail + "Platform"));
    EXPECT_THAT(stage.Save(), IsEmpty());
    // The second click takes the platform away again, and nothing else in the level may change
    // with it.
    stage.Click(rail + "Platform");
    EXPECT_THAT(stage.Save(), ElementsAre(AllOf(HasSubstr("rts[11].p: {"), HasSubstr("-> null"))));

    stage.PressKey(Engine::Key::F2);
    stage.PressKey(Engine::Key::F2);
    EXPECT_EQ(stage.Shown({5, 2}), "");
}

TEST(TrackSetting, LinksTwoPiecesOfTrack) {
    TrackStage stage("2");
    const Coord start{4, 1}, end{0, 4}, other{0, 1};
    EXPECT_EQ(stage.Shown(start), "TerrainIcon Right=blue ");
    EXPECT_EQ(stage.Shown(end), "TerrainIcon Left=blue ");

    stage.ClickCell(end);  // A link is changed at its start.
    EXPECT_EQ(stage.TextOf(rail + "JumpInfo"), "(4,1)-->(0,4)");
    // The link only arrives at (0,4), so neither the colour nor the clearing finds a start to work
    // on, and the save stays empty.
    stage.Pick(rail + "Color", "绿");
    stage.Click(rail + "ClearJump");
    EXPECT_THAT(stage.Save(), IsEmpty());
    stage.Click(rail + "Jump");
    EXPECT_EQ(stage.Tip(), "选俩");
    stage.Click("Popups/TipsManager/Close");

    // The cell where one link arrives now becomes the start of another. The panel then shows the
    // leaving link instead of the arriving one.
    stage.SelectCells({end, other});
    stage.Click(rail + "Jump");
    EXPECT_EQ(stage.TextOf(rail + "JumpInfo"), "(0,4)-->(0,1)");
    stage.Pick(rail + "Color", "红");  // The list shows it before.
    stage.Look("link");
    // One link makes changes in two records: rts[0], the cell (0,1), learns where it comes from,
    // and rts[1], the cell (0,4), where it leads.
    EXPECT_THAT(stage.Save(),
                ElementsAre("rts[0].rts.x: -1 -> 0", "rts[0].rts.y: -1 -> 4", R"(rts[0].tsc: "" -> "red")",
                            "rts[1].rt.x: -1 -> 0", "rts[1].rt.y: -1 -> 1", R"(rts[1].tc: "" -> "red")"));
    EXPECT_EQ(stage.Shown(end), "TerrainIcon Right=red Left=blue ");

    // These two are the starts of both links, so (0,1) loses its arriving link without being
    // selected.
    stage.SelectCells({start, end});
    stage.Click(rail + "ClearJump");
    EXPECT_EQ(stage.Shown(start) + stage.Shown(end) + stage.Shown(other),
              "TerrainIcon TerrainIcon TerrainIcon ");
    stage.Save();
    for (const auto& track : stage.Level().rts) {
        EXPECT_EQ(track->rt, noCell);
        EXPECT_EQ(track->rts, noCell);
        EXPECT_EQ(track->tc + track->tsc, "");
    }
}

// One that was overwritten leaves its start behind.
TEST(TrackSetting, ClearsOneLinkAndNotTheOtherThatTookItsEnd) {
    TrackStage stage("2");
    // The new link overwrites the origin stored in (0,4), while (4,1) still points there.
    stage.SelectCells({{4, 4}, {0, 4}});
    stage.Click(rail + "Jump");
    stage.Save();
    stage.ClickCell({4, 1});
    stage.Click(rail + "ClearJump");
    // Just the record of (4,1) changes. Its former end now names (4,4) as its origin and must keep
    // that link.
    EXPECT_THAT(stage.Save(),
                ElementsAre("rts[8].rt.x: 0 -> -1", "rts[8].rt.y: 4 -> -1", R"(rts[8].tc: "blue" -> "")"));
}

TEST(TrackSetting, HasOneStartAndOneChestOnTheBoard) {
    TrackStage stage("4");
    auto markers = [&](Coord cell) {
        return stage.Board().GetTerrainItemByCoord(cell)->Owner().GetAllInside<ActivityChessItem>().size();
    };
    const Coord start{1, 0}, chest{4, 5}, second{1, 2};
    // Written straight into the record and past the panel, so the board has to be refreshed by
    // hand before its markers can be counted.
    stage.Level().wts[2]->st = true;  // As a file may tell that nobody made here.
    stage.Board().RefreshWalkwayTerrain();
    EXPECT_EQ(markers(start) + markers(second), 2u);
    stage.SelectCells({start, chest});
    EXPECT_FALSE(stage.Part(walk + "StartPoint").ActiveSelf());
    auto green = [&](const std::string& button) {
        return stage.Part(walk + button + "/Text").Need<Engine::Label>("").Color() ==
               Engine::Color{0, 1, 0, 1};
    };
    EXPECT_TRUE(green("Up"));
    stage.ClickCell(chest);
    // Making the chest cell the start has to remove both earlier start markers and the chest on
    // the cell itself.
    stage.Click(walk + "StartPoint");
    stage.Look("walkway");
    EXPECT_TRUE(stage.IsOn(walk + "StartPoint"));
    EXPECT_FALSE(stage.IsOn(walk + "TreasureChess"));
    EXPECT_EQ(markers(start) + markers(second), 0u);
    EXPECT_EQ(markers(chest), 1u);
    // The cell marked by hand is missing from this list: its mark was set after loading and
    // cleared before the save, so it ends as it began.
    EXPECT_THAT(stage.Save(), ElementsAre("wts[0].st: true -> false", "wts[5].st: false -> true",
                                          "wts[5].ed: true -> false"));
    stage.AddCell(start);
    stage.ClickCell(start);
    stage.Click(walk + "Right");
    EXPECT_TRUE(green("Right"));
    // The start now leads right and the chest still up. With no direction in common, neither
    // button is green.
    stage.AddCell(chest);
    EXPECT_FALSE(green("Right") || green("Up"));
}

TEST(TrackSetting, DropsALinkWhoseOtherEndIsNoWalkwayAnyMore) {
    TrackStage stage("4");
    EXPECT_EQ(stage.Shown({1, 2}), "TerrainIcon Top=red ");
    EXPECT_EQ(stage.Shown({4, 3}), "TerrainIcon Bottom=red ");
    stage.ClickCell({4, 3});
    // Only the end of the link gets a new terrain type, yet the start at (1,2) must lose its arrow
    // and its record of the link.
    stage.Pick(content + "TerrainType", "地面");
    EXPECT_EQ(stage.Shown({4, 3}), "");
    EXPECT_EQ(stage.Shown({1, 2}), "TerrainIcon ");
    // A superset is enough, because the cell that changed its type adds changes of its own to the
    // save.
    EXPECT_THAT(stage.Save(), testing::IsSupersetOf({"wts[2].rt.x: 4 -> -1", "wts[2].rt.y: 3 -> -1",
                                                     R"(wts[2].tc: "red" -> "")"}));
}
