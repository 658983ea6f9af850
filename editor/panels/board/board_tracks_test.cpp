/*
 * Checks which tiles the board picks for railways and walkways. Each case is a small drawing that
 * Lay turns into track records; ExpectTiles puts them into the level, refreshes the board and
 * compares both the `tex` in the record and the sprite on the cell. The expected names stand in
 * reading order, the order in which Lay creates the records.
 */
#include "editor/level/level_editor_content_manager.h"
#include "tests/support/editor_stage.h"

using namespace LevelEditor;

namespace {

using Railway = RailwayTerrainConfig;
using Walkway = WalkwayTerrainConfig;

// A piece of track for each sign, which tells its direction; the lines lie as on the board. Line by line
// follow the tiles for the game, each with ":" and the editor's picture where that is another.
struct TrackCase {
    std::vector<std::string> lines;
    std::string tiles;
    Coord jumpsFrom = noCell, jumpsTo = noCell;
};

template <class Track>
Records<Track> Lay(const TrackCase& trial) {
    Records<Track> tracks;
    for (std::size_t line = 0; line < trial.lines.size(); ++line)
        for (std::size_t x = 0; x < trial.lines[line].size(); ++x) {
            // The place of the sign is the number of the Side: '^' is 1, Top, and '<' is 4, Left.
            // A space is 0 and leaves the cell without track.
            const auto direction = std::string(" ^v><").find(trial.lines[line][x]);
            if (direction == 0) continue;
            auto& track = *tracks.emplace_back(std::make_shared<Track>());
            // Lines are written from the top but y grows upwards: of two lines, the first gets y =
            // 1 and the second y = 0.
            track.c = {static_cast<int>(x), static_cast<int>(trial.lines.size() - 1 - line)};
            track.dir = static_cast<int>(direction);
            if (track.c == trial.jumpsFrom) track.rt = trial.jumpsTo;
            if (track.c == trial.jumpsTo) track.rts = trial.jumpsFrom;
        }
    return tracks;
}

template <class Track>
void ExpectTiles(Records<Track> LevelConfig::* list, const std::string& prefix,
                 std::initializer_list<TrackCase> cases) {
    EditorStage stage;
    LevelConfig& level = stage.Level();
    // Without this, ground cells of the stage's level could share coordinates with the track.
    level.gts.clear();
    for (const TrackCase& trial : cases) {
        // Replaces the track of the case before, as all cases share one stage.
        level.*list = Lay<Track>(trial);
        stage.Board().RefreshTerrain();
        const auto tiles = Engine::Split(trial.tiles, " ");
        // Stops at a wrong count, so that the index below stays within the records.
        ASSERT_EQ(tiles.size(), (level.*list).size()) << trial.tiles;
        for (std::size_t i = 0; i < tiles.size(); ++i) {
            const Track& track = *(level.*list)[i];
            // "Left_u:Right" splits into the name for the game, in front, and the editor's, at the
            // back. Without ":" both are the same name.
            const auto names = Engine::Split(tiles[i], ":");
            EXPECT_EQ(track.tex, prefix + names.front()) << trial.tiles << track.c.ToString();
            auto& picture = *stage.Board().GetTerrainItemByCoord(track.c)->view->terrainIcon;
            EXPECT_EQ(picture.Sprite(), LevelEditorContentManager::GetSprite(prefix + names.back()))
                << trial.tiles << track.c.ToString();
        }
    }
}

}  // namespace

// The second and third case are rings run through in both directions, so that each corner is
// reached from either end. In ">v" over "^<" the upper left piece goes Right and is entered from
// below, coming Top: "Top_Left".
TEST(BoardTracks, JoinRailwaysToTheirNeighbours) {
    // Where a drawing is only two signs wide, `end` has no piece, which makes the jump lead
    // nowhere.
    const Coord start{0, 0}, end{2, 0};
    ExpectTiles<Railway>(&LevelConfig::rts, "tex_terrain_railway_",
                         {{{"^", "^", "^"}, "Top Top Top"},
                          {{">v", "^<"}, "Top_Left Top_Right Bottom_Left Bottom_Right"},
                          {{"v<", ">^"}, "Top_Left Top_Right Bottom_Left Bottom_Right"},
                          {{" ^", ">^", " ^"}, "Top Right Top Top"},  // From behind counts more.
                          {{">^<"}, "Right Bottom_Right Left"},       // The left one counts more.
                          // A jump leads to no neighbour, and the piece where it ends turns by its start.
                          {{">^^"}, "Right Top Bottom_Right", start, end},
                          {{"<^>"}, "Left Top Right", start, end},
                          {{"^ <"}, "Top Top_Right", start, end},
                          // One to nowhere is none.
                          {{">^"}, "Right Bottom_Right", start, end}});
}

// Covers round ends, single pieces, corners and walks side by side. In "^^" over "^^" each piece
// has a neighbour beside it, so none is round although each has one free end.
TEST(BoardTracks, JoinWalkwaysToTheirNeighbours) {
    ExpectTiles<Walkway>(&LevelConfig::wts, "tex_terrain_walkway_",
                         {{{">>>"}, "Left_u:Right left_right:Right Right_u:Right"},
                          {{"v", "v"}, "Top_u:Bottom Bottom_u:Bottom"},
                          {{"^"}, "top_bottom:Top"},
                          {{" ^", ">^"}, "Top_u:Top Left_u:Right Bottom_Right"},
                          {{" ^", ">^", " ^"}, "Top_u:Top Left_u:Right top_bottom:Top Bottom_u:Top"},
                          {{"^^", "^^"}, "top_bottom:Top top_bottom:Top top_bottom:Top top_bottom:Top"},
                          {{">^"}, "Left_u:Right Bottom_Right", {0, 0}, {1, 0}}});  // A jump changes nothing.
}
